namespace Saltwing.Game;

/// <summary>A lost plane is not yet a lost mission: the player may come back for gold.</summary>
public abstract partial class MapModeBasicCtl
{
    /// <summary>Long enough to see what happened.</summary>
    const float ShockSeconds = 3f;

    protected virtual IEnumerator<Wait> Revive()
    {
        bool battleGoesOn = gameMode is GameModes.Map_Ship or GameModes.Map_Survival;
        if (battleGoesOn)
            yield return ShockSeconds;
        TimeEx.PauseGame();
        if (!battleGoesOn)
            yield return Wait.Real(ShockSeconds);
        if (!GoldComsumeMgr.GetInst().CanAfford(reviveCount))
        {
            TimeEx.ResumeGame();
            OnMissionFail();
            yield break;
        }
        UIWindowManager.Instance.OpenWindow<FighterReviveWindow>().Revive(reviveCount, DoRevive, OnMissionFail);
    }

    void DoRevive()
    {
        if (FightMainPageLogic.Exist)
        {
            FightMainPageLogic.inst.ResetAllBtnState();
            FightMainPageLogic.inst.PlayerDead(false);
        }
        TimeEx.ResumeGame();
        SpawnPlayer();
        reviveCount++;
    }
}

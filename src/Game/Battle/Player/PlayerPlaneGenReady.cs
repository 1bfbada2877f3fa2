/*
 * Raises IsFinished, which the command and flight components check, once the level is ready and
 * the opening film has ended.
 */
namespace Saltwing.Game;

/// <summary>Holds the player's plane still until the battle is loaded and its opening scene is over.</summary>
public sealed class PlayerPlaneGenReady : MonoSingleton<PlayerPlaneGenReady>
{
    public bool IsFinished { get; private set; }

    public static bool isExisted => Exist;

    public override void Release() { }

    protected override void OnStarted() => Run(WaitForLevelFullReady());

    IEnumerator<Wait> WaitForLevelFullReady()
    {
        // Outside a fight scene the flag stays false, so whatever waits for it remains blocked.
        if (!SceneMgr.isFightScene)
            yield break;
        yield return Wait.Until(() => FightScene.Exist && FightScene.inst.LevelFullReady);
        // A missing FightMgr ends this wait too.
        yield return Wait.While(() => FightMgr.Inst is { playEnterVideo: true });
        yield return Wait.Frame;
        UIWindowManager.Instance.OpenWindow<FighterFadeWindow>().FadeIn(1f);
        IsFinished = true;
        Gyroscope.ClearInputState();
        MyDebug.Debug.Log("the controls are the player's");
    }
}

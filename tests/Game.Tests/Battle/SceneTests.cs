/*
 * Plays a real mission until the curtain of its scene closes, then interrupts the scene. The
 * player either loses the plane and gives up, or goes straight to the lobby. In both cases the
 * curtain must be open again at the end.
 */
using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

/// <summary>Some missions show a scene between two waves. The screen must not stay dark when the player loses the plane or leaves during it.</summary>
public sealed class SceneTests : IDisposable
{
    readonly GameStage stage = new();

    public void Dispose() => stage.Dispose();

    [Theory]
    [InlineData(30002, true)]
    [InlineData(40005, true)]
    [InlineData(30002, false)]
    [InlineData(40005, false)]
    public void NothingOfItStaysBehind(int mission, bool givesUp)
    {
        BasicPlaneProxy.Instance.curEquipedPlaneData = new MSG_QX_PLANE_CFG_DATA_R { nPlaneId = 1012 };
        Assert.True(PreFightInfo.Instance.SetGameData($"{mission}"));
        SceneMgr.EnterFightScene();
        stage.Until(static () => FightScene.Exist && FightScene.Instance.LevelFullReady && PlayerPlaneGenReady.Instance.IsFinished);
        int shots = 0;
        stage.Until(() =>
        {
            // Destroys the first enemy in the list at every 20th call, so that the wave ends
            // without a pilot. An empty list between waves is skipped.
            if (shots++ % 20 == 0 && FightUnitsInfo.Instance.enemyUnitMangerList is [var enemy, ..])
                enemy.Damage("", 1e6f, DamageSource.Missile, true);
            return GameStage.Showing<FighterFadeWindow>();
        }, 120f);
        stage.Run(0.5f);
        if (givesUp)
        {
            // The crash must still lead to the question about revival, and giving up to the
            // defeat, although the scene is running.
            FightUnitsInfo.Instance.Player!.Get<UnitWrap>()!.Damage("", 1e6f, DamageSource.Crash, false);
            stage.Until(GameStage.Showing<FighterReviveWindow>, 6f);
            UIWindowManager.Instance.GetWindow<FighterReviveWindow>().ContentPane!.FindDeep("giveUpButton")!.OnClick.Fire();
            stage.Until(GameStage.Showing<FighterMissionFailWindow>, 1f);
            stage.Run(1f);
            Assert.False(FightMgr.Inst!.isInMovie);
        }
        else
        {
            SceneMgr.EnterMainScene();
            stage.Run(3f);
        }
        Assert.False(GameStage.Showing<FighterFadeWindow>(), "the curtain is still closed");
    }
}

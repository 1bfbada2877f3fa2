using Saltwing.Engine.Ui;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The lobby: loads the hangar in the background, then opens the screen to which the player returns.</summary>
public sealed class MainScene : MonoSingleton<MainScene>
{
    Loading? hangarLoad;

    /// <summary>Window to open after a battle: the team's room, or else the screen from which the battle was started.</summary>
    public static (string Window, object?[] Parameters) FirstWindow(RoomMatchType team, PreFightInfo battle) => team switch
    {
        RoomMatchType.CUSTOM_TYPE or RoomMatchType.TEAM_TYPE => (nameof(RoomMainView), [team]),
        RoomMatchType.RANK_TYPE => (nameof(QualifyingRoomView), []),
        _ when battle.jumpToHangerView => ("HangarMainView", []),
        _ when battle.jumpToSingleModesView => (nameof(SurvivalModeView), []),
        _ when battle.jumpToSignalModeView => (nameof(SingleModeView), battle.lostStage is > 0 and int lost ? [StageRules.ChapterFromStage(lost), lost] : []),
        _ => (nameof(MainMenuView), []),
    };

    public override void Release()
    {
        SceneMgr.isMainScene = false;
        if (QualitySettingMgr.Exist)
            QualitySettingMgr.Instance.AntiAliasing(false);
    }

    protected override void Created()
    {
        SceneMgr.isMainScene = true;
        Run(CreateScene());
    }

    protected override void OnUpdate()
    {
        if (hangarLoad is { Done: false })
            UIWindowManager.Instance.GetWindow<LoadingWindow>().SetProgressPercent((int)(hangarLoad.Progress * 100f));
    }

    IEnumerator<Wait> CreateScene()
    {
        UIWindowManager windows = UIWindowManager.Instance;
        hangarLoad = SceneMgr.LoadSceneAdditive();
        while (!hangarLoad.Done)
            yield return Wait.Frame;
        windows.GetWindow<LoadingWindow>().SetProgressPercent(100);
        yield return Wait.Real(0.1f);
        windows.CloseWindow<LoadingWindow>();
        World.Scenes.SetActive(SceneNames.Hangar);
        QualitySettingMgr.Instance.AntiAliasing(true);
        FlyCtrlOutput.ShowGameFrame(FlyCtrlOutput.gameFrame);
        windows.OpenWindow<NoticeMainView>();
        var (window, parameters) = FirstWindow(GameDataManager.teamType, PreFightInfo.Instance);
        windows.OpenWindow(window, null, parameters);
        // the last of several quick presses on Escape, which were meant for a result, would leave the room or the campaign
        UiObject.Root.StayOn(windows.CurrentWindow());
        Celebrations.ShowNext();
        InviteData.ShowWaiting();
        BattleCall.Instance.Follow();
        // the slow work waits until the window has asked for its pictures; in its first frame it is still invisible
        yield return Wait.Frame;
        yield return Wait.Frame;
        Maps.WorldChart.Show(World.View);
        BattleAhead.Prepare(PreFightInfo.Instance.TerrainName);
        if (!World.View.Watched)
            yield break;
        PlaneModels.Prepare(Fleet.Plans.Keys);
        FirstBattle.Rehearse();
    }
}

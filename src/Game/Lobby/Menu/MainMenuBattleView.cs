/*
 * Binds the buttons for the battle modes and the tutorial, and shows which modes are locked and a
 * picture for each place. OnInit does the binding and sets locks and pictures, while OnShown only
 * brings up the plane, the state of a running search and the focus. The campaign opens directly.
 * Custom room, ranked and survival go through GameDataManager.OpenFunction with Close as a
 * callback, and the quick match goes through QuickMatch.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Maps;

namespace Saltwing.Game;

/// <summary>Choice of the battle modes.</summary>
public sealed class MainMenuBattleView : SimpleWindow<MainMenu.MainMenuBattleFrame>
{
    const int Locked = 0, Unlocked = 1;

    protected override void OnInit()
    {
        base.OnInit();
        BasicGameProxy.Instance.SendLogEvent(LogType.GoBattleBtn, "");
        StatisticsTools.SendEvent("ChooseBattle");
        BindButtons();
        ShowLocks();
        ShowPlaces();
    }

    protected override void OnShown()
    {
        base.OnShown();
        EquippedPlane.Show();
        Pane.roomMatchPart.Refresh();
        Root.Focus(Pane.mainBattleCom.btnCampain);
    }

    void BindButtons()
    {
        MainMenu.MainBattleCom modes = Pane.mainBattleCom;
        Pane.closeBtn.OnClick.Add(GoBack);
        Pane.schoolBtn.OnClick.Add(GoToSchool);
        modes.btnCampain.OnClick.Add(OpenCampaign);
        // StartQuickMatch is only handed to Ask as a callback here. It tests the lock of PVPMODE
        // itself, so this handler needs no check of its own.
        modes.btnMatch.OnClick.Add(() => modes.btnMatch.Ask(() => QuickMatch.StartQuickMatch(Rows.FreeFight)));
        modes.btnRoom.OnClick.Add(OpenCustomRoom);
        modes.btnQualifying.OnClick.Add(OpenRanked);
        modes.btnEndless.OnClick.Add(OpenSurvival);
    }

    /// <summary>
    /// The campaign has no entry because OpenCampaign opens it without asking for a lock.
    /// </summary>
    void ShowLocks()
    {
        MainMenu.MainBattleCom modes = Pane.mainBattleCom;
        ShowLock(modes.btnMatch.isLock, modes.btnMatch.txtNote, FunctionOpenType.PVPMODE);
        ShowLock(modes.btnRoom.isLock, modes.btnRoom.txtNote, FunctionOpenType.ROOMMODE);
        ShowLock(modes.btnQualifying.isLock, modes.btnQualifying.txtNote, FunctionOpenType.RANKMODE);
        ShowLock(modes.btnEndless.isLock, modes.btnEndless.txtNote, FunctionOpenType.SURVIVAL);
    }

    void ShowPlaces()
    {
        MainMenu.MainBattleCom modes = Pane.mainBattleCom;
        View view = World.Current.View;
        // If the table has no entry for the next stage, the campaign button keeps the picture it
        // had.
        if (GamestageMgr.Instance.tableData.Find(StageRules.Next(GameDataManager.curSingleModeId)) is { } stage)
            modes.btnCampain.place.Url = ResPaths.PictureChapter + PlacePicture.Show(view, stage);
        foreach (var (place, terrain) in new[]
        {
            (modes.btnMatch.place, TerrainNames.Map_Islanddusk), (modes.btnQualifying.place, TerrainNames.Map_Coast),
            (modes.btnRoom.place, TerrainNames.Map_Gobi), (modes.btnEndless.place, TerrainNames.Map_Islandnight),
        })
            place.Url = ResPaths.PictureChapter + PlacePicture.Show(view, terrain.ToString());
    }

    /// <summary>Shows a mode as locked, with the level that unlocks it.</summary>
    static void ShowLock(UiController page, UiText note, FunctionOpenType function)
    {
        // The note is written only for a locked mode. For an open one the page changes to Unlocked
        // and the text stays untouched.
        bool open = !FunctionMgr.Instance.IsLocked((int)function);
        page.SelectedIndex = open ? Unlocked : Locked;
        if (!open)
            note.Text = FunctionMgr.Instance.GetUnlockText((int)function);
    }

    void GoBack()
    {
        UIWindowManager.Instance.GoBack();
        Close();
    }

    void OpenCampaign()
    {
        Close();
        BasicGameProxy.Instance.SendLogEvent(LogType.StroyMode, "");
        StatisticsTools.SendEvent("Campaign");
        UIWindowManager.Instance.OpenWindow<SingleModeView>();
    }

    void OpenCustomRoom() => GameDataManager.OpenFunction(FunctionOpenType.ROOMMODE, Close);

    void OpenRanked() => GameDataManager.OpenFunction(FunctionOpenType.RANKMODE, Close);

    void OpenSurvival() => GameDataManager.OpenFunction(FunctionOpenType.SURVIVAL, Close);

    /// <summary>Starts the tutorial. It can be repeated as often as the player likes.</summary>
    static void GoToSchool()
    {
        // The fight scene is entered only if SetGameData returns true.
        if (PreFightInfo.Instance.SetGameData(Digits.Of(Rows.FlightSchool)))
            SceneMgr.EnterFightScene();
    }
}

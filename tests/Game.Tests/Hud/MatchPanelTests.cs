using Saltwing.Engine.Ui;
using Saltwing.Rooms;

namespace Saltwing.Game.Tests;

/// <summary>Panels that only battles between players have: news, kills, and a plate for each pilot.</summary>
public sealed class MatchPanelTests : IDisposable
{
    readonly DisplayStage display = new();
    readonly PlayerConfigure ben = new("1012", default, Quaternion.Identity, "") { NickName = "Ben" };

    public MatchPanelTests() => Page.GetOrAdd<PvpInfoCom>().Init(Page);

    FightPage.FighterMainFrame Page => display.Page;

    public void Dispose() => display.Dispose();

    /// <summary>In multiplayer battles, the ring covers the place of news and kills.</summary>
    [Fact]
    public void NewsCanBeReadOnceTheManoeuvreIsChosen()
    {
        display.Input.Set(Key.Q, true);
        display.Battle.Run(0.1f);
        Messenger.BroadcastEvent(Constant.WAVE_BANNER, "Ann has left", 0);
        Messenger.BroadcastEvent(Constant.FightKillInfo, true, ben, ben, 0, false, false, false);
        display.Battle.Run(5f);
        Assert.False(Page.bigInfoGroup.IsShown || Page.suicideLine.IsShown);
        display.Input.Set(Key.Q, false);
        display.Battle.Run(1.8f);
        Assert.True(Page.bigInfoGroup is { IsShown: true, Alpha: 1f } && Page.suicideLine.IsShown);
        display.Battle.Run(2f);
        Assert.False(Page.bigInfoGroup.IsShown || Page.suicideLine.IsShown);
    }

    /// <summary>The message about a broken connection covers the place of news about kills.</summary>
    [Fact]
    public void KillsCanBeReadOnceTheConnectionIsBack()
    {
        Messenger.BroadcastEvent(Constant.FightKillInfo, true, ben, ben, 0, false, false, false);
        PvpInfoCom.Instance.ShowLine(broken: true);
        display.Battle.Run(5f);
        Assert.Equal((true, false), (Page.lineBroken.IsShown, Page.suicideLine.IsShown));
        PvpInfoCom.Instance.ShowLine(broken: false);
        display.Battle.Run(1f);
        Assert.Equal((false, true), (Page.lineBroken.IsShown, Page.suicideLine.IsShown));
    }

    /// <summary>What the room has said during a break of the line arrives some seconds late.</summary>
    [Fact]
    public void ALateMessageDoesNotSetTheBattlesClockBack()
    {
        Messenger.BroadcastEvent(Constant.FightLeftTimeUpdate, 100.9f);
        Messenger.BroadcastEvent(Constant.FightLeftTimeUpdate, 104.9f);
        Assert.Equal("1:40", Page.pvpTimeText.Text);
    }

    /// <summary>The battle stands still while the server's machine sleeps. The players lose the connection and return.</summary>
    [Fact]
    public void TheBattlesClockIsRightAfterTheServersMachineHasSlept()
    {
        Messenger.BroadcastEvent(Constant.FightLeftTimeUpdate, 100.9f);
        Messenger.Tell(new RoomReturned());
        Messenger.BroadcastEvent(Constant.FightLeftTimeUpdate, 130.9f);
        Assert.Equal("2:10", Page.pvpTimeText.Text);
    }

    /// <summary>The result comes after some seconds. The pause view would lie on it, and say that the battle goes on.</summary>
    [Fact]
    public void NothingCanBeOpenedBetweenTheEndAndTheResult()
    {
        Vector2[] buttons = [.. new UiButton[] { Page.quitBtn, Page.scoreboardBtn }.Select(static button => button.LocalToRoot(button.Size / 2f))];
        _ = RoomServiceLobby.Instance;
        Messenger.Tell(new RoomBattleEnded(new PvpResult { players = [] }, RoomOutcome.Draw));
        display.Battle.Run(0.1f);
        foreach (Vector2 place in buttons)
        {
            display.Input.MovePointer(place * DisplayStage.Root.PixelScale);
            display.Input.Set(MouseButton.Left, true);
            display.Battle.Run(0.1f);
            display.Input.Set(MouseButton.Left, false);
            display.Battle.Run(0.1f);
            Assert.IsType<PvpResultWindow>(DisplayStage.Root.TopWindow);
        }
    }

    /// <summary>Until all have loaded the battle, the screen is black. In a duel with a slow machine that can take more than a minute.</summary>
    [Fact]
    public void APlayerWhoWaitsForTheOthersReadsThat()
    {
        PreFightInfo.Instance.SetRoomGameData(Rows.FreeFight, Rows.FirstMap);
        new SceneObject("battle").Add<FightScene>();
        var curtain = (FightPage.FadeFrame)UIWindowManager.Instance.GetWindow<FighterFadeWindow>().ContentPane!;
        Assert.Equal(I18n.Translate("pvp/waiting"), curtain.waitText.Text);
        Messenger.Tell(new RoomBattleEnded(new PvpResult { players = [] }, RoomOutcome.Draw));
        Assert.Empty(curtain.waitText.Text);
    }

    /// <summary>A player who waits for the next plane reads the score table.</summary>
    [Fact]
    public void TheNextPlaneDoesNotDarkenTheScoreTable()
    {
        display.Battle.Plane.MyDestroy();
        UIWindowManager.Instance.OpenWindow<PvpFighterInfoWindow>().SetData(0, 0, []);
        display.Battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        display.Battle.Run(0.5f);
        Assert.Equal([typeof(FighterMainWindow), typeof(FighterFadeWindow), typeof(PvpFighterInfoWindow)],
            DisplayStage.Root.Windows.Where(static window => window.IsShowing).Select(static window => window.GetType()));
    }

    /// <summary>The second text of a kill has no pause before its sound, and so less time.</summary>
    [Fact]
    public void TheEndOfAKillTextCanBeRead()
    {
        Messenger.BroadcastEvent(Constant.FightKillInfo, false, ben, ben, 2, true, false, false);
        int whole = 0;
        display.Battle.Run(5f, () =>
        {
            whole += Page.announceText is { IsShown: true, VisibleCharacters: < 0 } news && news.Text == I18n.Translate("pvp/endStreak") ? 1 : 0;
            return true;
        });
        Assert.InRange(whole * BattleStage.Frame, 0.4f, 1f);
    }

    /// <summary>A player who rejoins a battle must see the current damage of planes. A new plane must not show a team buff from before it came.</summary>
    [Fact]
    public void APlateShowsThePlaneThatItsPilotHasNow()
    {
        const int Pilot = 100002;
        const string More = "1";
        RoomServiceRoomData.Instance.OnPlayerInfoUpdate(new()
        {
            players = [new() { userId = Pilot, nickName = "Ida", camp = (int)Camps.Red, planeId = "1012" }],
        });
        Come(view: 2001, hp: 50f);
        var plate = (FightPage.PvpPlate)Assert.Single(Page.redPlateList.Children);
        Assert.Equal((0.5f, 0), (plate.hpBar.FillAmount, plate.buffList.ItemCount));
        RoomServiceStrongHold.OnTeamBuff(new() { buffId = More, team = HoldWords.RedTeam, userId = $"{Pilot}", on = true, level = 1 });
        Assert.Equal(1, plate.buffList.ItemCount);
        RoomServiceCustomEvent.OnPlaneExplode(new() { viewId = 2001, killerId = Pilot });
        Come(view: 2002, hp: 100f);
        Assert.Equal((1f, 0), (plate.hpBar.FillAmount, plate.buffList.ItemCount));

        static void Come(int view, float hp) => RoomServiceCustomEvent.OnCreatePlane(new()
        {
            planes = [new() { viewId = view, userId = Pilot, position = new(0f, 1500f, 3000f), hp = hp, maxHp = 100f }],
        });
    }

    /// <summary>A player who joins or returns has missed the fall. The plate belongs to a pilot who gets a new plane in a moment.</summary>
    [Fact]
    public void APilotWhoIsDownWhenThePlayerComesHasAPlate()
    {
        const int Down = 100002, Waits = 100003;
        RoomServiceRoomData.Instance.OnPlayerInfoUpdate(new()
        {
            players = [.. new[] { Down, Waits }.Select(static user => new PlayerInfo { userId = user, camp = (int)Camps.Red, planeId = "1012" })],
        });
        RoomServiceCustomEvent.OnRoomState(new() { players = [new() { userId = Down, deadNum = 1 }, new() { userId = Waits }] });
        Assert.Equal(0f, ((FightPage.PvpPlate)Assert.Single(Page.redPlateList.Children)).hpBar.FillAmount);
    }

    /// <summary>The score table can be opened while the player waits for the others, before the room has sent a score.</summary>
    [Fact]
    public void TheScoreTableForgetsTheLastBattle()
    {
        RoomServiceCustomEvent.OnRoomState(new() { blueScore = 7, redScore = 5 });
        RoomServiceRoomData.Instance.ClearRoomData();
        Pvp.PvpFightInfoDetail table = OpenScores();
        Assert.Equal(("0", "0"), (table.blueScore.Text, table.redScore.Text));
    }

    /// <summary>A robot has flown the player's plane meanwhile. The room sends the next score only after the next change.</summary>
    [Fact]
    public void TheScoreTableShowsAPlayerWhoHasJustReturned()
    {
        const int Seat = 100002;
        Sit("☼ Ida", "1021");
        RoomServiceCustomEvent.OnRoomState(new() { players = [new() { userId = Seat, killNum = 3 }] });
        Sit("Ida", "1012");
        var row = (Pvp.PvpPlayerTopItem)Assert.Single(OpenScores().redList.Children);
        Assert.Equal(("Ida", PlaneConfigureMgr.Instance.GetPlaneName("1012"), "3"), (row.nickNameTxt.Text, row.planeNameTxt.Text, row.killNumTxt.Text));

        static void Sit(string name, string plane) => RoomServiceRoomData.Instance.OnPlayerInfoUpdate(new()
        {
            players = [new() { userId = Seat, nickName = name, camp = (int)Camps.Red, planeId = plane }],
        });
    }

    Pvp.PvpFightInfoDetail OpenScores()
    {
        Page.scoreboardBtn.Click();
        return (Pvp.PvpFightInfoDetail)UIWindowManager.Instance.GetWindow<PvpFighterInfoWindow>().ContentPane!;
    }
}

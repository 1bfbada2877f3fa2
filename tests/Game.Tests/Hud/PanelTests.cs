using Saltwing.Engine.Ui;
using Saltwing.Rooms;

namespace Saltwing.Game.Tests;

/// <summary>Texts and messages of the battle page.</summary>
public sealed class PanelTests : IDisposable
{
    readonly DisplayStage display = new();

    FightPage.FighterMainFrame Page => display.Page;

    public void Dispose() => display.Dispose();

    [Fact]
    public void NoticesComeOneAfterTheOtherUntilThePlaneIsLost()
    {
        var seen = new List<string>();
        void Listen(float seconds) => display.Battle.Run(seconds, () =>
        {
            string now = Page.smallInfoGroup.Visible ? Page.smallInfoText.Text : "";
            if (seen.Count == 0 || seen[^1] != now)
                seen.Add(now);
            return true;
        });

        foreach (string text in (string[])["one", "two", "one", "three", "two"])
            Messenger.BroadcastEvent(Constant.BATTLE_TIP, text, 1f);
        Listen(8f);
        Assert.Equal(["one", "two", "three", ""], seen.Where((text, i) => text != "" || i == seen.Count - 1));

        Messenger.BroadcastEvent(Constant.BATTLE_TIP, "four", 1f);
        Messenger.BroadcastEvent(Constant.BATTLE_TIP, "five", 1f);
        display.Battle.Plane.Damage("", 1e6f, DamageSource.Crash, false);
        seen.Clear();
        Listen(2f);
        Assert.Equal([""], seen);
    }

    /// <summary>Each hit adds a crack beside the aim, as long as there is room. A second later the view is clear again.</summary>
    [Fact]
    public void HitsCrackTheGlassBesideTheAimForAMoment()
    {
        IReadOnlyList<UiObject> holes = Page.bulletHoles.Children;
        for (int hit = 1; hit <= holes.Count + 2; hit++)
        {
            Messenger.BroadcastEvent(FightConst.PLAYER_CANNON_HIT);
            Assert.Equal(Math.Min(hit, holes.Count), holes.Count(static hole => hole.Visible));
        }
        display.Battle.Run(0.1f);
        Vector2 aim = display.Logic.aimCtrl!.ReticlePos;
        Assert.All(holes, hole =>
            Assert.True(Vector2.Distance(hole.LocalToRoot(hole.Size / 2f), aim) > hole.Width * 1.5f, $"a hole at {hole.Position} hides the aim"));
        display.Battle.Run(1f);
        Assert.DoesNotContain(holes, static hole => hole.Visible);
    }

    /// <summary>Warnings, kills, hits and the progress of taking a place can be visible at the same time.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void NoMessageCoversAnother(int company)
    {
        Page.company.SelectedIndex = company;
        UiObject[] among = company == 0 ? [Page.bigInfoGroup, Page.occupyGroup] : [Page.pvpKillInfo];
        Rect[] places = [.. among.Concat([Page.missileWarning, Page.areaWarning, Page.smallInfoGroup, Page.hitBanner]).Select(static one =>
            one.Bounds).OrderBy(static place => place.Y)];
        Assert.All(places.Zip(places[1..]),
            static pair => Assert.True(pair.First.Y + pair.First.Height <= pair.Second.Y, $"{pair.Second} begins in {pair.First}"));
    }

    /// <summary>The warning about a missile asks for a manoeuvre, so it must stay visible while the player chooses one.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void NoMessageCoversTheRingOfManoeuvres(int company)
    {
        Page.company.SelectedIndex = company;
        display.Logic.saCtrl!.ShowRing(true);
        UiObject[] told = [Page.missileWarning, Page.areaWarning, Page.bigInfoGroup, company == 0 ? Page.occupyGroup : Page.pvpKillInfo];
        Array.ForEach(told, static one => one.Visible = true);
        (string, float Top, float Foot)[] places = [.. told.Append(Page.aeroRing).Where(static one => one.IsShown).Select(static one =>
            (one.Name, one.LocalToRoot(default).Y, one.LocalToRoot(one.Size).Y)).OrderBy(static place => place.Item2)];
        Assert.Equal(company == 0 ? 4 : 3, places.Length);
        Assert.All(places.Zip(places[1..]), static pair => Assert.True(pair.First.Foot <= pair.Second.Top, $"{pair.Second} begins in {pair.First}"));
    }

    [Theory]
    [InlineData(-25f, 200f, true)]
    [InlineData(-25f, 2500f, false)]
    [InlineData(0f, 60f, false)]
    public void ADiveIntoTheSeaIsWarnedOf(float climb, float height, bool warned)
    {
        SceneObject player = display.Battle.Player;
        player.Position = new Vector3(0f, height, -5000f);
        player.EulerAngles = new Vector3(-climb, 0f, 0f);
        display.Battle.Run(0.1f);
        Assert.Equal(warned, Page.areaWarning.Visible && Page.areaText.Text == I18n.Translate("battle/ground"));
    }

    sealed class Talk(bool won) : MapModeBasicCtl
    {
        public override bool IsDecided => won;

        protected override void LoadMissionData() { }

        protected override void OnUpdate() { }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AWinnerMayLeaveTheArea(bool won)
    {
        FightMgr.Inst!.Object.Add(new Talk(won));
        TerrainFlyRange.SetPlayerFlyRange(new Vector3(0f, 1500f, 0f), new Vector2(2000f), 0f, 4500f);
        display.Battle.Player.SetPose(new Vector3(0f, 1500f, 1600f), Quaternion.Identity);
        display.Battle.Run(0.2f);
        Assert.Equal(!won, Page.areaWarning.Visible);
        display.Battle.Player.Position = new Vector3(0f, 1500f, 2100f);
        display.Battle.Run(0.2f);
        Assert.Equal(!won, Page.smallInfoGroup.Visible);
    }

    /// <summary>The radar shows no border above the plane.</summary>
    [Fact]
    public void WhoClimbsTooHighIsToldToFlyLower()
    {
        TerrainFlyRange.SetPlayerFlyRange(new Vector3(0f, 1500f, 0f), new Vector2(8000f), 0f, 4500f);
        display.Battle.Player.Position = new Vector3(0f, 4300f, 0f);
        display.Battle.Player.EulerAngles = new Vector3(-25f, 0f, 0f);
        display.Battle.Run(0.1f);
        Assert.Equal((true, I18n.Translate("battle/area/tooHigh")), (Page.areaWarning.Visible, Page.areaText.Text));
    }

    [Fact]
    public void NobodyIsToldToPullUpAWreck()
    {
        SceneObject player = display.Battle.Player;
        player.Position = new Vector3(-1200f, 500f, -3200f);
        player.EulerAngles = new Vector3(40f, 0f, 0f);
        bool lost = false;
        display.Page.Listen(FightConst.PLAYER_DEAD, () => lost = true);
        display.Battle.Run(6f, () => !lost);
        Assert.True(lost);
        display.Battle.Run(2f, () => !Page.areaWarning.Visible);
        Assert.False(Page.areaWarning.Visible);
    }

    [Fact]
    public void OneLineOfADialogueFollowsTheOther()
    {
        bool answered = false;
        IEnumerator<Wait> Answer()
        {
            answered = true;
            yield break;
        }

        Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new() { speakerName = "Tower", lineText = "Who is there?", duration = 2 }, Answer());
        // the line stays visible after a pause
        TimeEx.PauseGame();
        display.Battle.Run(1.9f);
        Assert.Equal(("Tower", "Who is there?", true), (Page.speakerField.Text, Page.lineField.Text, Page.lineField.Visible));
        display.Battle.Run(0.4f);
        Assert.Equal((false, false), (Page.lineField.Visible, answered));
        display.Battle.Run(0.4f);
        Assert.True(answered);
    }

    [Fact]
    public void ALineIsHeardToItsEnd()
    {
        void Say(string text) => Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new() { speakerName = "Tower", lineText = text, voiceId = 1031301 }, null);
        Say("first");
        Say("second");
        display.Battle.Run(0.5f);
        Assert.Equal("first", Page.lineField.Text);
        display.Battle.Run(6f, () => Page.lineField.Text == "first");
        Assert.Equal("second", Page.lineField.Text);
    }

    /// <summary>"Keep your speed up." is spoken in 1.5 seconds, which is too short to read it.</summary>
    [Fact]
    public void AShortLineCanBeReadBeforeTheNext()
    {
        foreach (string line in (string[])["m1-first-kill-2", "m1-wave2-3"])
            display.Battle.World.Run(MissionFilm.Say(line));
        display.Battle.Run(2.9f);
        Assert.Equal(I18n.Translate("mission1/m1-first-kill-2/text"), Page.lineField.Text);
        display.Battle.Run(0.3f);
        Assert.Equal(I18n.Translate("mission1/m1-wave2-3/text"), Page.lineField.Text);
    }

    /// <summary>A line without a voice appears at once and may end before the spoken one. The radio must go on afterwards.</summary>
    [Fact]
    public void AShortTextDuringASpokenLineSilencesNobody()
    {
        void Say(string text, int voice) => Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new() { lineText = text, voiceId = voice, duration = 1 }, null);
        Say("spoken", 1031301);
        Say("short", 0);
        Assert.Equal("short", Page.lineField.Text);
        display.Battle.Run(8f);
        Say("next", 1031301);
        Assert.Equal("next", Page.lineField.Text);
    }

    /// <summary>The lines that are left are about a battle that is over.</summary>
    [Fact]
    public void TheRadioIsSilentAfterTheEndOfABattle()
    {
        for (int line = 0; line < 3; line++)
        {
            Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new() { speakerName = "Tower", lineText = "Who is there?", voiceId = 1031301 }, null);
        }
        display.Battle.Run(0.5f);
        Assert.True(Page.lineField.Visible);
        Messenger.BroadcastEvent(FightConst.BATTLE_OVER);
        bool silent = true;
        display.Battle.Run(8f, () => silent &= !Page.lineField.Visible && !GameVoiceCtrl.Instance.IsSpeaking);
        Assert.True(silent);
    }

    /// <summary>Jokes wait while the player has something to read.</summary>
    [Fact]
    public void ATipIsUrgentWhileItStands()
    {
        IShow show = new MissionShow();
        Assert.False(show.IsUrgent);
        Messenger.BroadcastEvent(Constant.BATTLE_TIP, "Pull up", 1f);
        Assert.True(show.IsUrgent);
        display.Battle.Run(2f);
        Assert.False(show.IsUrgent);
    }

    [Fact]
    public void SideTasksStandApartFromTheMainOnes()
    {
        List<MissionInfoData> goals = [new("Guns", 1, 4, 1), new("Radar", 0, 1, 0), new("Ships", 2, 3, 1)];
        Messenger.BroadcastEvent(Constant.OBJECTIVE_LIST_UPDATE, goals);
        Assert.Equal(["Guns", "Ships"], MainLines().Select(line => line.lineText.Text.Split(' ')[0]));
        Assert.Contains("Radar", ((FightPage.WavePassInfoCom)Page.wavePassInfoList.Children.Single()).lineText.Text);
        Messenger.BroadcastEvent(Constant.OBJECTIVE_UPDATE, "Planes", 3, 5);
        string text = Assert.Single(MainLines()).lineText.Text;
        Assert.True(text.Contains('3') && text.Contains('5'), text);
    }

    [Theory]
    [InlineData(91.5f, true, false, "01:31.50")]
    [InlineData(30f, true, true, "00:30.00")]
    [InlineData(9.5f, true, true, "00:09.50")]
    [InlineData(0f, true, true, "00:00.00")]
    [InlineData(-1f, false, false, null)]
    public void TheCountdownWarnsBeforeItsEnd(float seconds, bool shown, bool red, string? text)
    {
        Messenger.BroadcastEvent(Constant.WAVE_TIMER, seconds);
        Assert.Equal(text ?? Page.countdownText.Text, Page.countdownText.Text);
        Assert.Equal((shown, red), (Page.countdownGroup.Visible, Page.countdownText.Colour == Palette.Warning));
    }

    /// <summary>Several rockets hit and miss within a short time. The banner shows all results in their order, and must soon be up to date again.</summary>
    [Fact]
    public void EachHitHasItsBanner()
    {
        int[] volley = [HitPage.Hit, HitPage.Missed, HitPage.Hit, HitPage.Kill, HitPage.Missed, HitPage.DronesLaunched, HitPage.Kill, HitPage.Missed];
        var seen = new List<int>();
        float begun = display.Battle.Time, over = begun;
        foreach (int page in volley)
            Messenger.BroadcastEvent(Constant.BATTLE_INFO, page);
        display.Battle.Run(4f, () =>
        {
            if (Page.hitBanner.Visible && (seen.Count == 0 || seen[^1] != Page.hitBanner.hitType.SelectedIndex))
            {
                seen.Add(Page.hitBanner.hitType.SelectedIndex);
                over = display.Battle.Time;
            }
            return true;
        });
        Assert.Equal(volley, seen);
        Assert.InRange(over - begun, 0.5f, 2f);
        Assert.False(Page.hitBanner.Visible);
    }

    /// <summary>First the hit that the ring interrupted, and then the one that came meanwhile.</summary>
    [Fact]
    public void HitsAreToldOnceTheManoeuvreIsChosen()
    {
        Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.Kill);
        display.Battle.Run(0.1f);
        Assert.True(Page.hitBanner.Visible);
        display.Input.Set(Key.Q, true);
        display.Battle.Run(0.1f);
        Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.Hit);
        display.Battle.Run(0.1f);
        Assert.Equal((true, false), (Page.aeroRing.Visible, Page.hitBanner.Visible));
        display.Input.Set(Key.Q, false);
        display.Battle.Run(0.1f);
        Assert.Equal((true, HitPage.Kill), (Page.hitBanner.Visible, Page.hitBanner.hitType.SelectedIndex));
        display.Battle.Run(0.6f);
        Assert.Equal((true, HitPage.Hit), (Page.hitBanner.Visible, Page.hitBanner.hitType.SelectedIndex));
    }

    /// <summary>In multiplayer battles, the ring covers the place of news and kills.</summary>
    [Fact]
    public void NewsCanBeReadOnceTheManoeuvreIsChosen()
    {
        Page.GetOrAdd<PvpInfoCom>().Init(Page);
        display.Input.Set(Key.Q, true);
        display.Battle.Run(0.1f);
        Messenger.BroadcastEvent(Constant.WAVE_BANNER, "Ann has left", 0);
        var ben = new PlayerConfigure("1012", default, Quaternion.Identity, "") { NickName = "Ben" };
        Messenger.BroadcastEvent(Constant.FightKillInfo, true, ben, ben, 0, false, false, false);
        display.Battle.Run(5f);
        Assert.False(Page.bigInfoGroup.IsShown || Page.suicideLine.IsShown);
        display.Input.Set(Key.Q, false);
        display.Battle.Run(1.8f);
        Assert.True(Page.bigInfoGroup is { IsShown: true, Alpha: 1f } && Page.suicideLine.IsShown);
        display.Battle.Run(2f);
        Assert.False(Page.bigInfoGroup.IsShown || Page.suicideLine.IsShown);
    }

    /// <summary>The second text of a kill has no pause before its sound, and so less time.</summary>
    [Fact]
    public void TheEndOfAKillTextCanBeRead()
    {
        Page.GetOrAdd<PvpInfoCom>().Init(Page);
        var ben = new PlayerConfigure("1012", default, Quaternion.Identity, "") { NickName = "Ben" };
        Messenger.BroadcastEvent(Constant.FightKillInfo, false, ben, ben, 2, true, false, false);
        int whole = 0;
        display.Battle.Run(5f, () =>
        {
            whole += Page.announceText is { IsShown: true, VisibleCharacters: < 0 } news && news.Text == I18n.Translate("pvp/endStreak") ? 1 : 0;
            return true;
        });
        Assert.InRange(whole * BattleStage.Frame, 0.4f, 1f);
    }

    [Fact]
    public void AnUnlimitedStockAndAnEmptyPlaceSaySo()
    {
        display.Battle.Plane.Damage("", 1e6f, DamageSource.Clear, false);
        display.Battle.Run(0.5f);
        SceneObject plane = UnitsCreator.CreateRoomPlane(new PlayerConfigure("1012", new Vector3(0f, 1500f, 0f), Quaternion.Identity, "")
        {
            SpecialWeapon0 = 5000001,
        }, true)!;
        display.Battle.Run(1f);
        display.Tap(Key.Digit3);
        FightPage.WeaponSlotBtn empty = Page.speWeaponSwitchBtn2;
        Assert.Equal((true, false, "Empty"), (empty.IsShown, empty.Touchable, empty.stateText.Text));
        Assert.Equal(("∞", "2/∞"), (Page.cannonSlotBtn.stateText.Text, Page.misSwitchBtn.stateText.Text));
        PlaneArms arms = plane.Get<PlaneArms>()!;
        Assert.Same(arms.Missiles, arms.InHand);
    }

    /// <summary>
    /// Only one instruction is shown at a time, with its keys: first the flares, and in the last moment a manoeuvre that the plane has. There is none while a
    /// pulse blocks the manoeuvres.
    /// </summary>
    [Theory]
    [InlineData(0, false, "Side Roll: Q + ←")]
    [InlineData(1, false, "Side Roll: Q + →")]
    [InlineData(2, false, "Side Roll: Q + ↑")]
    [InlineData(2, true, "Side Roll: Q + ↓")]
    [InlineData(0, false, null)]
    public void AMissileIsAnsweredByOneOrder(int place, bool turned, string? last)
    {
        FlyCtrlOutput.SetYReversal(turned);
        int[] manoeuvres = new int[4];
        manoeuvres[place] = 4001;
        display.Battle.Plane.Damage("", 1e6f, DamageSource.Clear, false);
        display.Battle.Run(0.5f);
        UnitsCreator.CreateRoomPlane(new PlayerConfigure("1012", new Vector3(0f, 1500f, 0f), Quaternion.Identity, "")
        {
            Manoeuvres = manoeuvres, SpecialWeapon0 = 5000001,
        }, true);
        display.Battle.Run(1f);
        SceneObject plane = display.Battle.Player;
        UnitWrap chaser = display.Battle.AddStill(3, Camps.Red, plane.Position - Vector3.UnitZ * 1000f);
        chaser.Get<AIPlaneBehaviour>()!.FireMissileFromPose(plane, chaser.Object.Position, chaser.Object.Rotation, 400f);
        if (last is null)
            FightUnitsInfo.Instance.ApplyElectromagneticPulse(15f);
        var orders = new List<string>();
        display.Battle.Run(15f, () =>
        {
            string[] said = Page.missileWarning.Visible ? Page.missileText.Text.Split('·') : [];
            if (said.Length > 1 && (orders.Count == 0 || orders[^1] != said[1].Trim()))
                orders.Add(said[1].Trim());
            return plane.Exists();
        });
        Assert.Equal(last is null ? ["Press 2 for flares"] : ["Press 2 for flares", last], orders);
    }

    /// <summary>The player would continue to turn away from missiles that have already missed.</summary>
    [Fact]
    public void AMissileThatHasPassedAsksForNothing()
    {
        SceneObject plane = display.Battle.Player;
        UnitWrap chaser = display.Battle.AddStill(3, Camps.Red, plane.Position - Vector3.UnitZ * 1000f);
        void Launch(float heading) =>
            chaser.Get<AIPlaneBehaviour>()!.FireMissileFromPose(plane, plane.Position + Vector3.UnitX * 400f, Space.Euler(0f, heading, 0f), 400f);
        Launch(heading: 30f);
        display.Battle.Run(0.1f);
        Assert.Equal((1, false), (RadarMap.Instance.Missiles.Count, Page.missileWarning.Visible));
        Launch(heading: -90f);
        display.Battle.Run(0.1f);
        Assert.True(Page.missileWarning.Visible);
    }

    /// <summary>A hit on an enemy is shown in gold. A hit on a friend is shown as a call for help, long enough to be read, and not for each round.</summary>
    [Fact]
    public void AFriendsShipCallsForHelpByName()
    {
        int Hit(Camps camp, string name, UiObject said)
        {
            UnitBehaviour unit = UnitsCreator.CreateUnit(new UnitCreateInfo
            {
                specificType = UnitSpecificType.Ship, grade = 3, camp = camp, position = new Vector3(0f, 0f, 3000f),
            })!.Get<UnitWrap>()!.unitAction;
            unit.unitAlias = name;
            int frames = 0;
            display.Battle.Run(6f, () =>
            {
                unit.Damage("", 1f, DamageSource.Cannon, false);
                frames += said.Visible ? 1 : 0;
                return frames == 0 || camp == Camps.Blue;
            });
            return frames;
        }
        Assert.InRange(Hit(Camps.Blue, "Patience", Page.smallInfoGroup) * BattleStage.Frame, 2f, 3f);
        Assert.Contains("Patience", Page.smallInfoText.Text);
        Hit(Camps.Red, "Carp", Page.hitBanner);
        Assert.Equal((I18n.Translate("battle/page/shipDamaged"), Palette.Gold), (Page.hitBanner.label.Text, Page.hitBanner.label.Colour));
    }

    /// <summary>The mission removes the mark when the player has reached the place.</summary>
    [Fact]
    public void APlaceThatWasReachedDoesNotCallForHelp()
    {
        UnitWrap mark = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Waymark, camp = Camps.Blue, position = new Vector3(0f, 900f, 3000f),
        })!.Get<UnitWrap>()!;
        mark.Clear();
        display.Battle.Run(1f, () =>
        {
            Assert.False(Page.smallInfoGroup.Visible);
            return true;
        });
    }

    /// <summary>A player who rejoins a battle must see the current damage of planes. A new plane must not show a team buff from before it came.</summary>
    [Fact]
    public void APlateShowsThePlaneThatItsPilotHasNow()
    {
        const int Pilot = 100002;
        const string More = "1";
        Page.GetOrAdd<PvpInfoCom>().Init(Page);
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
        Page.GetOrAdd<PvpInfoCom>().Init(Page);
        RoomServiceRoomData.Instance.OnPlayerInfoUpdate(new()
        {
            players = [.. new[] { Down, Waits }.Select(static user => new PlayerInfo { userId = user, camp = (int)Camps.Red, planeId = "1012" })],
        });
        RoomServiceCustomEvent.OnRoomState(new() { players = [new() { userId = Down, deadNum = 1 }, new() { userId = Waits }] });
        Assert.Equal(0f, ((FightPage.PvpPlate)Assert.Single(Page.redPlateList.Children)).hpBar.FillAmount);
    }

    IEnumerable<FightPage.WavePassInfoCom> MainLines() => Page.Children.OfType<FightPage.WavePassInfoCom>().Where(line => line.Visible);
}

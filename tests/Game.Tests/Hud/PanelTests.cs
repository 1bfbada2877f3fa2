/*
 * Drives a battle on a stage and reads from the battle page what a player would see. A test sends
 * an event through Messenger, or acts on a plane, a unit or a key, lets display.Battle.Run pass
 * some seconds, and then compares visibility, text, place or colour of objects on Page. Where
 * order or duration matters, Run gets a callback that looks at the page frame by frame and returns
 * true to go on. xUnit makes a new instance for each test case, so a case starts with its own
 * stage, and Dispose ends that stage afterwards.
 */
using Saltwing.Engine.Ui;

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
        // Notes a text only when it differs from the one before, so the list holds the order of
        // notices and not the number of frames.
        void Listen(float seconds) => display.Battle.Run(seconds, () =>
        {
            // A hidden group counts as an empty text, whatever its text object still holds.
            string now = Page.smallInfoGroup.Visible ? Page.smallInfoText.Text : "";
            if (seen.Count == 0 || seen[^1] != now)
                seen.Add(now);
            return true;
        });

        // The second "one" and "two" are sent before any frame has run, so their first copies are
        // not yet done. They must be dropped and not shown again later.
        foreach (string text in (string[])["one", "two", "one", "three", "two"])
            Messenger.BroadcastEvent(Constant.BATTLE_TIP, text, 1f);
        Listen(8f);
        // Gaps between notices are left out, but a gap at the very end is kept, to prove that the
        // last notice goes away. For example "", "one", "", "two", "three", "" becomes "one",
        // "two", "three", "".
        Assert.Equal(["one", "two", "three", ""], seen.Where((text, i) => text != "" || i == seen.Count - 1));

        Messenger.BroadcastEvent(Constant.BATTLE_TIP, "four", 1f);
        Messenger.BroadcastEvent(Constant.BATTLE_TIP, "five", 1f);
        // The plane is lost while both notices are still pending. The list is cleared only after
        // that, so a single empty entry means that neither was seen in any of the following
        // frames.
        display.Battle.Plane.Damage("", 1e6f, DamageSource.Crash, false);
        seen.Clear();
        Listen(2f);
        Assert.Equal([""], seen);
    }

    /// <summary>A plane that crashes in a battle among people is lost without any damage to its shield.</summary>
    [Fact]
    public void NoShieldIsShownForALostPlane()
    {
        // The shield is filled first, so that the zero below cannot be just the value from the
        // start. No frame runs before the check, so the loss itself must empty the bar.
        Messenger.BroadcastEvent(FightConst.PLAYER_SHIELD, 1f);
        display.Battle.Plane.MyDestroy();
        Assert.Equal(0f, Page.shieldFill.FillAmount);
    }

    /// <summary>Each hit adds a crack beside the aim, as long as there is room. A second later the view is clear again.</summary>
    [Fact]
    public void HitsCrackTheGlassBesideTheAimForAMoment()
    {
        IReadOnlyList<UiObject> holes = Page.bulletHoles.Children;
        // Goes two hits beyond the number of holes: the count must grow by one with each hit, then
        // stay at its maximum without an error.
        for (int hit = 1; hit <= holes.Count + 2; hit++)
        {
            Messenger.BroadcastEvent(FightConst.PLAYER_CANNON_HIT);
            Assert.Equal(Math.Min(hit, holes.Count), holes.Count(static hole => hole.Visible));
        }
        display.Battle.Run(0.1f);
        Vector2 aim = display.Logic.aimCtrl!.ReticlePos;
        // Both points are in root coordinates. The centre of a hole must be more than one and a
        // half widths from the aim: with a width of 20, more than 30 away.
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
        // The chosen page of the controller decides which messages can appear together: news and
        // the progress of taking a place on page 0, kills on the others.
        UiObject[] among = company == 0 ? [Page.bigInfoGroup, Page.occupyGroup] : [Page.pvpKillInfo];
        // Sorted from top to bottom, so comparing neighbours is enough: if each ends before the
        // next begins, no two can overlap. A place at 100 with a height of 40 allows the next one
        // from 140 on.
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
        // Sets the messages visible by force. One that IsShown still leaves out below is held back
        // by something other than its own flag, and needs no room.
        Array.ForEach(told, static one => one.Visible = true);
        (string, float Top, float Foot)[] places = [.. told.Append(Page.aeroRing).Where(static one => one.IsShown).Select(static one =>
            (one.Name, one.LocalToRoot(default).Y, one.LocalToRoot(one.Size).Y)).OrderBy(static place => place.Item2)];
        // The ring is among these places. Without this count, the comparison below would also pass
        // if the messages or the ring were missing.
        Assert.Equal(company == 0 ? 4 : 3, places.Length);
        Assert.All(places.Zip(places[1..]), static pair => Assert.True(pair.First.Foot <= pair.Second.Top, $"{pair.Second} begins in {pair.First}"));
    }

    /// <summary>Jokes wait while the player has something to read.</summary>
    [Fact]
    public void ATipIsUrgentWhileItStands()
    {
        IShow show = new MissionShow();
        // Makes sure that the urgency seen next comes from the tip.
        Assert.False(show.IsUrgent);
        Messenger.BroadcastEvent(Constant.BATTLE_TIP, "Pull up", 1f);
        Assert.True(show.IsUrgent);
        display.Battle.Run(2f);
        Assert.False(show.IsUrgent);
    }

    [Fact]
    public void SideTasksStandApartFromTheMainOnes()
    {
        // The last number sorts the goals: those with 1 stand on the page itself, the one with 0
        // goes to the separate list.
        List<MissionInfoData> goals = [new("Guns", 1, 4, 1), new("Radar", 0, 1, 0), new("Ships", 2, 3, 1)];
        Messenger.BroadcastEvent(Constant.OBJECTIVE_LIST_UPDATE, goals);
        // The line also holds the numbers, so only its first word is compared.
        Assert.Equal(["Guns", "Ships"], MainLines().Select(line => line.lineText.Text.Split(' ')[0]));
        Assert.Contains("Radar", ((FightPage.WavePassInfoCom)Page.wavePassInfoList.Children.Single()).lineText.Text);
        // A message about a single task replaces the list: of the two main lines, only one may
        // remain visible.
        Messenger.BroadcastEvent(Constant.OBJECTIVE_UPDATE, "Planes", 3, 5);
        string text = Assert.Single(MainLines()).lineText.Text;
        Assert.True(text.Contains('3') && text.Contains('5'), text);
    }

    /// <summary>Enemies that are left can be shot down after the last one that the task needs.</summary>
    [Fact]
    public void ATaskNeverCountsBeyondItsTotal()
    {
        Messenger.BroadcastEvent(Constant.OBJECTIVE_UPDATE, "Planes", 5, 4);
        Assert.DoesNotContain('5', Assert.Single(MainLines()).lineText.Text);
    }

    /// <summary>
    /// 91.5 seconds are 1 minute and 31.5 seconds. At exactly 30 the text is already red, zero is
    /// still shown, and a negative time hides the countdown.
    /// </summary>
    [Theory]
    [InlineData(91.5f, true, false, "01:31.50")]
    [InlineData(30f, true, true, "00:30.00")]
    [InlineData(9.5f, true, true, "00:09.50")]
    [InlineData(0f, true, true, "00:00.00")]
    [InlineData(-1f, false, false, null)]
    public void TheCountdownWarnsBeforeItsEnd(float seconds, bool shown, bool red, string? text)
    {
        Messenger.BroadcastEvent(Constant.WAVE_TIMER, seconds);
        // Without an expected text, the text is compared with itself and passes, because it does
        // not matter while the group is hidden.
        Assert.Equal(text ?? Page.countdownText.Text, Page.countdownText.Text);
        Assert.Equal((shown, red), (Page.countdownGroup.Visible, Page.countdownText.Colour == Palette.Warning));
    }

    /// <summary>Several rockets hit and miss within a short time. The banner shows all results in their order, and must soon be up to date again.</summary>
    [Fact]
    public void EachHitHasItsBanner()
    {
        // No two neighbours are equal. The callback notices a banner only by a change of its type,
        // so a repeated one would be missed.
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
                // Ends up as the time when the last banner appeared, not when it vanished. Eight
                // results within 2 seconds leave less than 0.3 seconds on average for each of the
                // first seven.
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
        // The ring hides the banner, but neither the interrupted result nor the new one may be
        // lost.
        Assert.Equal((true, false), (Page.aeroRing.Visible, Page.hitBanner.Visible));
        display.Input.Set(Key.Q, false);
        display.Battle.Run(0.1f);
        Assert.Equal((true, HitPage.Kill), (Page.hitBanner.Visible, Page.hitBanner.hitType.SelectedIndex));
        // The interrupted kill gets some time again before the waiting hit takes its place.
        display.Battle.Run(0.6f);
        Assert.Equal((true, HitPage.Hit), (Page.hitBanner.Visible, Page.hitBanner.hitType.SelectedIndex));
    }

    [Fact]
    public void AnUnlimitedStockAndAnEmptyPlaceSaySo()
    {
        // The stage's own plane makes room for one that has a special weapon in its first place
        // only, which leaves the second button empty.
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
        // The key pressed above must not have taken the missiles out of the player's hand.
        Assert.Same(arms.Missiles, arms.InHand);
    }

    /// <summary>A hit on an enemy is shown in gold. A hit on a friend is shown as a call for help, long enough to be read, and not for each round.</summary>
    [Fact]
    public void AFriendsShipCallsForHelpByName()
    {
        // Damages a new ship in every frame and returns the number of frames in which the given
        // object was visible.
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
                // For an enemy, stops at the first frame with the banner, so that its label can be
                // read while it stands. For a friend, goes on for the whole 6 seconds to measure
                // the full time.
                return frames == 0 || camp == Camps.Blue;
            });
            return frames;
        }
        // The ship is hit in every frame, so a call renewed by each hit would stand for almost 6
        // seconds and exceed the range.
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
        // The mark is on the player's side like the ship that calls for help, but its removal must
        // not count as damage. The check runs in each frame, so even a brief notice fails.
        mark.Clear();
        display.Battle.Run(1f, () =>
        {
            Assert.False(Page.smallInfoGroup.Visible);
            return true;
        });
    }

    /// <summary>
    /// Side tasks are children of their own list and so not found here. The query runs anew at each
    /// use and gives the lines visible at that moment.
    /// </summary>
    IEnumerable<FightPage.WavePassInfoCom> MainLines() => Page.Children.OfType<FightPage.WavePassInfoCom>().Where(line => line.Visible);
}

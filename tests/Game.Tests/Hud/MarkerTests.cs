/*
 * Checks the markers that frame units on the screen: their states, which of their parts are
 * visible, and where they stand. Two tests work on markers that are taken straight from
 * TargetScreenInfoMgr; the others run a battle and use the targetRect of a unit. Most of the
 * layout tests get a marker from Marker and call Put in the callback of Run. Put moves the unit,
 * not the marker, so the game itself must bring the marker to that point and decide what to hide.
 * The player and the camera keep moving, so Put has to be repeated at each step.
 */
using System.Globalization;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class MarkerTests
{
    /// <summary>
    /// Markers are reused, so nothing that was set for one unit may show up on the next. The test
    /// fills a marker with a lock, a name and a low hull, gives it back and takes it out again.
    /// </summary>
    [Fact]
    public void ALentMarkerRemembersNothing()
    {
        using var stage = new GameStage();
        TargetScreenInfoMgr markers = TargetScreenInfoMgr.Instance;
        var unit = new SceneObject("first");
        TargetScreenInfo first = markers.Spawn();
        first.SetInfo(unit, PlayerType.Enemy, "Raven", UnitSpecificType.Planes, UnitType.AIPlane, true);
        first.Locking(500f, 1f);
        first.Locked();
        Assert.True(first.View.lockedText.Visible && first.View.enemyLockAni.Visible);
        first.SetLock(true);
        first.SetBlood(0.3f);
        Assert.Equal(0.3f, first.View.hpBar.hpBarImage.FillAmount);
        markers.UnSpawn(first);
        // Giving a marker back twice must not put it into the store twice. If it did, the next two
        // calls of Spawn would hand out the same marker to two units, which NotSame rules out
        // below.
        markers.UnSpawn(first);

        TargetScreenInfo again = markers.Spawn();
        // Without this the checks below would prove nothing, because a fresh marker has no old
        // state to lose.
        Assert.Same(first, again);
        Assert.NotSame(again, markers.Spawn());
        again.SetInfo(unit, PlayerType.Friend, "", UnitSpecificType.RadarUnit, UnitType.AIGround, false);
        Assert.False(again.View.goalMark.Visible || again.View.lockedText.Visible || again.View.enemyFrame.Visible);
        // The hull was at 0.3 for the first unit and must be full again, although nobody calls
        // SetBlood for the second.
        Assert.Equal(1f, again.View.hpBar.hpBarImage.FillAmount);
        Assert.True(again.View.neutralFrame.Visible && again.View.lockableGroup.Visible);
        // friends have no frame that shows a lock
        again.Locking(500f, 1f);
        again.Locked();
        Assert.False(again.View.lockedText.Visible);
    }

    /// <summary>A crew that has given up is no longer a target.</summary>
    [Fact]
    public void WhoIsSparedHasNoMarker()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, -3000f));
        battle.Run(1f);
        UnitBehaviour enemy = battle.AddStill(1, Camps.Red, battle.Player.Position + new Vector3(0f, 10f, 500f)).unitAction;
        // The marker must go and also come back, so the flag is changed in both directions on the
        // same unit.
        foreach (bool spared in (bool[])[false, true, false])
        {
            enemy.isUnmarked = spared;
            // The flag is set first and then announced with Tell; the short run afterwards gives
            // the marker time to follow.
            enemy.Tell();
            battle.Run(0.1f);
            Assert.Equal(!spared, enemy.targetRect!.View.Visible);
        }
    }

    /// <summary>
    /// A target that stays in front of the player goes from locking to locked without falling back,
    /// and the message about it comes a single time.
    /// </summary>
    [Fact]
    public void ALockClosesItsFrameAndIsHeardOfOnce()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, -3000f));
        battle.Run(1f);
        UnitWrap enemy = battle.AddStill(1, Camps.Red, battle.Player.Position + new Vector3(0f, 10f, 300f));
        int locks = 0;
        Messenger.AddEventListener(Constant.MSG_MyMissileLocked, () => locks++);
        TargetScreenInfo marker = enemy.unitAction.targetRect!;
        var seen = new List<MisLockState>();
        battle.Run(8f, () =>
        {
            // Holds the target 300 ahead and slightly above the nose, so that the lock can't break
            // because of the flight.
            enemy.Object.Position = battle.Player.Position + battle.Player.Forward * 300f + new Vector3(0f, 10f, 0f);
            // Only changes are recorded. A lock that breaks and starts again would give locking,
            // locked, locking and so on, and fail the comparison below.
            if (seen.Count == 0 || seen[^1] != marker.LockShown)
                seen.Add(marker.LockShown);
            return true;
        });
        Assert.Equal([MisLockState.locking, MisLockState.locked], seen);
        Assert.Equal(1, locks);
        // Position plus half the size is the middle of the piece. When the frame has closed, it
        // must rest at 9 on both axes.
        Assert.Equal(new Vector2(9f), marker.View.enemyLockAni.piece1.Position + marker.View.enemyLockAni.piece1.Size / 2f);
    }

    /// <summary>Speed, distance and height must use matching units, so that players can tell when they arrive and who is higher.</summary>
    [Fact]
    public void SpeedDistanceAndHeightFitTogether()
    {
        const float Seconds = 3f, Ahead = 1500f;
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, -3000f));
        battle.Run(1f);
        // This one stays where it is, so its distance shrinks as the player flies towards it. The
        // other one is moved along with him and keeps its distance.
        UnitWrap still = battle.AddStill(1, Camps.Red, battle.Player.Position + new Vector3(0f, 0f, 2000f));
        UnitWrap above = battle.AddStill(1, Camps.Red, battle.Player.Position + new Vector3(0f, 500f, Ahead));
        FightPage.FighterMainFrame page = FightMainPageLogic.Instance.page!;
        // Reads the number as the player sees it, without the unit " m". A text that holds
        // anything else besides the number makes the test fail with an exception.
        static float Read(UiText text) => float.Parse(text.Text.Replace(" m", ""), CultureInfo.InvariantCulture);
        float From(UnitWrap unit) => Read(unit.unitAction.targetRect!.View.distanceText);
        void Fly(float time) => battle.Run(time, () =>
        {
            // The height is set to 2000 whatever the player's height is, so the difference in
            // height can be worked out from his heightText alone.
            above.Object.Position = battle.Player.Position with { Y = 2000f } + battle.Player.Forward * Ahead;
            return true;
        });
        // The texts need a moment to show the new places before the first distance is read.
        Fly(0.4f);
        float before = From(still);
        Fly(Seconds);
        // Dividing by 3.6 turns km/h into metres per second. At 900 km/h, for example, that is
        // 250, so the distance has to shrink by 750 in the three seconds. The two speeds may
        // differ by 15.
        Assert.Equal(Read(page.speedText) / 3.6f, (before - From(still)) / Seconds, 15f);
        float higher = 2000f - Read(page.heightText);
        // The distance is the long side of a right triangle. At a height of 1500 the target is 500
        // higher and 1500 ahead, which gives about 1581.
        Assert.Equal(MathF.Sqrt(higher * higher + Ahead * Ahead), From(above), 8f);
    }

    /// <summary>In a loop the camera does not turn with the plane. Markers that are older than the player's present plane must not be a frame behind.</summary>
    [Fact]
    public void MarkersStayOnTheirUnitsWhileTheNextPlaneLoops()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        // The marker has to exist before the first plane is lost, because the test is about
        // markers older than the player's present plane.
        TargetScreenInfo older = Marker(battle);
        battle.Plane.Damage("", 1e6f, DamageSource.Clear, false);
        battle.Run(1f);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(1f);
        // If the manoeuvre were refused, the plane would fly straight on and the test would pass
        // without a loop.
        Assert.True(PlayerPlaneCommondMgr.Inst.FingerSwipe(SAType.Immel));
        float off = 0f;
        battle.Run(2f, () =>
        {
            // Measure first, then move. The marker still stands where the last frame drew it; if
            // Put came first, the unit would be ahead of its marker and the test would find an
            // error that is not there.
            Vector3 seen = BattleCamMgr.Instance.CurrentCamera.ToViewport(older.Target!.Position);
            // The viewport counts its height from the bottom, the screen from the top. A unit at
            // 0.25 in the viewport therefore belongs at 0.75 of the screen's height.
            off = MathF.Max(off, Vector2.Distance(new Vector2(seen.X, 1f - seen.Y) * UiObject.Root.Size, older.View.Bounds.Centre));
            Put(BattleCamMgr.Instance.CurrentCamera, older, 0.5f, 0.5f, 900f);
            return true;
        });
        // The largest distance between marker and unit in the whole loop may not exceed one unit
        // of the screen.
        Assert.InRange(off, 0f, 1f);
    }

    [Fact]
    public void OnlyTheNearerOfTwoMarkersHasATextAndNoneCoversAPanel()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        // out of the missiles' range, because a locked target always has texts
        TargetScreenInfo near = Marker(battle), far = Marker(battle), hidden = Marker(battle);
        near.SetLock(true);
        far.SetLock(true);
        // Put expects fractions of the picture, so the middle of the radar is divided by the size
        // of the screen.
        Vector2 radar = FightMainPageLogic.Instance.page!.radarMapObj.Bounds.Centre / UiObject.Root.Size;
        Camera camera = BattleCamMgr.Instance.CurrentCamera;
        float flicker = 0f;
        battle.Run(2f, () =>
        {
            // Keeps the highest opacity of the farther text once battle.Time has passed 1. A text
            // that flickers for a single frame is found this way, while its state at the end could
            // look right.
            if (battle.Time > 1f)
                flicker = MathF.Max(flicker, far.View.distanceText.Alpha);
            Put(camera, near, 0.3f, 0.4f, 600f);
            // The two are only a hundredth of the picture's width apart, so their texts would lie
            // on each other.
            Put(camera, far, 0.31f, 0.4f, 700f);
            Put(camera, hidden, radar.X, radar.Y, 600f);
            return true;
        });
        Assert.True(near.View.distanceText.Alpha > 0.5f);
        Assert.Equal((0f, 0f), (flicker, hidden.View.Alpha));
        // Only the texts give way; the frame of the farther target stays fully visible.
        Assert.Equal(1f, far.View.Alpha);
    }

    /// <summary>The stick on the screen is only there for fingers. Without it, a target on the ground is seen in the lower left, too.</summary>
    [Theory]
    [InlineData(true, 0f)]
    [InlineData(false, 1f)]
    public void OnlyAStickThatIsSeenHidesAMarker(bool finger, float seen)
    {
        using var display = new DisplayStage();
        TargetScreenInfo pole = Marker(display.Battle, Camps.Blue);
        // The target is placed on the middle of the stick, so the marker can only be visible if
        // the stick is not taken into account.
        Vector2 stick = display.Page._center.Bounds.Centre / UiObject.Root.Size;
        // A touch is what brings the stick onto the screen; without it the same place must be
        // free.
        if (finger)
            display.Input.TouchBegin(5, new Vector2(200f, 500f));
        display.Battle.Run(1f, () =>
        {
            Put(BattleCamMgr.Instance.CurrentCamera, pole, stick.X, stick.Y, 1500f);
            return true;
        });
        Assert.Equal(seen, pole.View.Alpha);
    }

    /// <summary>Missiles can lock two targets at once, even if these are close together.</summary>
    [Fact]
    public void TheTextsOfTwoLockedTargetsDoNotOverlap()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        TargetScreenInfo near = Marker(battle), far = Marker(battle);
        near.SetLock(true);
        far.SetLock(true);
        near.Locking(600f, 5f);
        far.Locking(700f, 5f);
        battle.Run(1f, () =>
        {
            Put(BattleCamMgr.Instance.CurrentCamera, near, 0.3f, 0.4f, 600f);
            Put(BattleCamMgr.Instance.CurrentCamera, far, 0.33f, 0.4f, 700f);
            return true;
        });
        // The nearer target keeps its distance and its words, although both are being locked. The
        // farther one loses both but keeps its frame.
        Assert.Equal((1f, 1f), (near.View.distanceText.Alpha, near.View.wordsPlate.Alpha));
        Assert.Equal((1f, 0f, 0f), (far.View.Alpha, far.View.distanceText.Alpha, far.View.wordsPlate.Alpha));
    }

    /// <summary>In a formation far away, each plane has a frame and a bar, but only the nearest one has texts.</summary>
    [Fact]
    public void EachUnitInThePictureHasItsFrameAndHull()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        // Five red and five blue units, so that the rule is checked for friends and enemies alike.
        TargetScreenInfo[] markers = [.. Enumerable.Range(0, 10).Select(i => Marker(battle, i < 5 ? Camps.Red : Camps.Blue))];
        foreach (TargetScreenInfo marker in markers)
            marker.SetName("Milo");
        battle.Run(1f, () =>
        {
            // The row runs from 0.3 to 0.48 of the width and from 3000 to 7500 in distance. The
            // first marker is the nearest, and each next one lies close beside it.
            for (int i = 0; i < markers.Length; i++)
                Put(BattleCamMgr.Instance.CurrentCamera, markers[i], 0.3f + 0.02f * i, 0.4f, 3000f + 500f * i);
            return true;
        });
        Assert.All(markers, static marker => Assert.True(marker.View is { Alpha: 1f, hpBar.IsShown: true, lockableGroup.Alpha: > 0.4f }));
        // The bar gets narrower with distance, so the first must be wider than the last, but
        // IsShown above demands that none disappears.
        Assert.True(markers[0].View.nameText.Alpha > 0.5f && markers[0].View.hpBar.Width > markers[^1].View.hpBar.Width);
        Assert.Equal(0f, markers[1].View.nameText.Alpha);
    }

    /// <summary>
    /// Neither the star above a marker's frame nor the words below it may cover the list of tasks. A marker that is far enough away shows both.
    /// </summary>
    [Theory]
    [InlineData(150f, 170f, false, 0f, 0f)]
    [InlineData(365f, 84f, true, 1f, 0f)]
    [InlineData(150f, 230f, false, 1f, 1f)]
    public void NothingOfAMarkerCrossesWhatTheMissionAsksFor(float x, float y, bool locked, float seen, float named)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        Messenger.BroadcastEvent(Constant.OBJECTIVE_LIST_UPDATE,
            new List<MissionInfoData> { new("Sink the Tench", 0, 1, 1), new("Shoot down the spotters", 0, 4, 0) });
        TargetScreenInfo spotter = Marker(battle);
        spotter.SetLock(true);
        spotter.SetName("The spotter above the harbour");
        if (locked)
            spotter.Locking(600f, 5f);
        battle.Run(1f, () =>
        {
            spotter.SetGoals(true);
            // The cases give x and y in units of the screen, and Put wants fractions of it.
            Put(BattleCamMgr.Instance.CurrentCamera, spotter, x / UiObject.Root.Width, y / UiObject.Root.Height, 600f);
            return true;
        });
        // The opacity of the name is multiplied by that of the marker, because a name is gone when
        // its marker is. Rounding up makes any trace of it count: 0.4 on a visible marker becomes
        // 1, and only a name that can't be seen at all gives 0.
        Assert.Equal((seen, named), (spotter.View.Alpha, MathF.Ceiling(spotter.View.nameText.Alpha * spotter.View.Alpha)));
    }

    /// <summary>A subtitle hides even the frame and the words of the locked target.</summary>
    [Theory]
    [InlineData(655f, 0f, 0f)]
    [InlineData(620f, 1f, 0f)]
    [InlineData(560f, 1f, 1f)]
    public void NothingOfAMarkerCrossesWhatPeopleSay(float y, float seen, float named)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        // The line is spoken for 5 seconds and the battle runs for one, so the subtitle is there
        // until the end of the test.
        Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, new Configs.FightStroyData { speakerName = "Control", lineText = "Mind the paint.", duration = 5 }, null);
        TargetScreenInfo wanted = Marker(battle);
        wanted.SetLock(true);
        wanted.SetName("Tench");
        wanted.Locking(600f, 5f);
        battle.Run(1f, () =>
        {
            // Height is counted from the top, so a smaller y is farther above the subtitle. At 655
            // the whole marker disappears, at 620 only the name does, and at 560 both are free.
            Put(BattleCamMgr.Instance.CurrentCamera, wanted, 0.5f, y / UiObject.Root.Height, 600f);
            return true;
        });
        Assert.Equal((seen, named), (wanted.View.Alpha, MathF.Ceiling(wanted.View.nameText.Alpha * wanted.View.Alpha)));
    }

    /// <summary>Markers may not cover the score at all, and their words may not cover the list of kills.</summary>
    [Theory]
    [InlineData(80f, 0f, 0f)]
    [InlineData(130f, 1f, 0f)]
    [InlineData(230f, 1f, 1f)]
    public void MarkersLeaveWhatIsReadAmongPeopleFree(float y, float seen, float named)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        FightPage.FighterMainFrame page = FightMainPageLogic.Instance.page!;
        // The panels are made visible directly. A marker at 80 must vanish, one at 130 keeps its
        // frame but loses its name, and one at 230 keeps both.
        page.pvpRoomInfo.Visible = page.pvpKillInfo.Visible = page.killLine.Visible = page.announceText.Visible = true;
        TargetScreenInfo enemy = Marker(battle);
        enemy.SetLock(true);
        enemy.SetName("Nora");
        battle.Run(1f, () =>
        {
            Put(BattleCamMgr.Instance.CurrentCamera, enemy, 0.5f, y / UiObject.Root.Height, 600f);
            return true;
        });
        Assert.Equal((seen, named), (enemy.View.Alpha, MathF.Ceiling(enemy.View.nameText.Alpha * enemy.View.Alpha)));
    }

    /// <summary>Two camps that the player must find are close together.</summary>
    [Theory]
    [InlineData(0.33f, 0f)]
    [InlineData(0.6f, 1f)]
    public void WhatToDoWithAPlaceNeverCoversTheNameOfAnother(float other, float told)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        TargetScreenInfo near = Marker(battle, Camps.Blue), far = Marker(battle, Camps.Blue);
        foreach (TargetScreenInfo camp in (TargetScreenInfo[])[near, far])
        {
            camp.SetName("Shepherds");
            camp.SetGoals(true);
        }
        // Only the nearer camp tells the player what to do; the other has just a name and a goal
        // mark.
        near.SetDiscoveryLockVisible(true);
        near.DiscoveryLockText(0, "Keep it in the middle", Palette.Text1);
        battle.Run(1f, () =>
        {
            Put(BattleCamMgr.Instance.CurrentCamera, near, 0.3f, 0.4f, 2000f);
            // The second camp is a little lower than the first. At 0.33 its name is where the
            // first one's instruction would be, at 0.6 there is room for both.
            Put(BattleCamMgr.Instance.CurrentCamera, far, other, 0.425f, 2200f);
            return true;
        });
        // The name wins even though its camp is farther away, so the instruction of the nearer one
        // has to go.
        Assert.Equal((1f, told), (far.View.nameText.Alpha, near.View.discoveryText.Alpha));
    }

    /// <summary>
    /// Moves the marker's unit to where the camera sees it at x and y, which are fractions of the
    /// picture from its upper left corner. The distance is measured along the camera's view. At 0.5
    /// and 0.5 the unit is straight ahead; at 0.3 and 0.4 it is 0.4 of half the width to the left
    /// and 0.2 of half the height up. It holds only for the camera's present place, so call it
    /// again when the camera has moved.
    /// </summary>
    static void Put(Camera camera, TargetScreenInfo marker, float x, float y, float distance)
    {
        // Half the height of the picture at a distance of 1. Times Aspect it is half the width.
        float up = MathF.Tan(camera.FieldOfView / 2f * Space.ToRadians);
        marker.Target!.Position = camera.Object.ToWorld(new Vector3((2f * x - 1f) * up * camera.Aspect, (1f - 2f * y) * up, 1f) * distance);
    }

    /// <summary>
    /// Adds a unit that stands still and returns the marker the battle has given it. All of them
    /// start at the same place, so a test with several must move them apart with Put.
    /// </summary>
    static TargetScreenInfo Marker(BattleStage battle, Camps camp = Camps.Red)
    {
        UnitWrap unit = battle.AddStill(1, camp, new Vector3(0f, 1500f, 2000f));
        return unit.unitAction.targetRect!;
    }

    /// <summary>
    /// The sweep is wide for close targets and narrow for distant ones. At 650 both values are
    /// halfway between those at 20 and at 5000: 112.5 between 75 and 150, and 100 between 50 and
    /// 150.
    /// </summary>
    [Theory]
    [InlineData(650f, 112.5f, 100f)]
    [InlineData(20f, 150f, 150f)]
    [InlineData(5000f, 75f, 50f)]
    public void CloseTargetsGetAWiderSweep(float distance, float radius, float length)
    {
        using var stage = new GameStage();
        TargetScreenInfo marker = TargetScreenInfoMgr.Instance.Spawn();
        TargetLockAni sweep = marker.View.enemyLockAni.Get<TargetLockAni>()!;
        sweep.StartMove(distance, 1f);
        Assert.Equal((radius, length), (sweep.curveRadius, sweep.straightLength));
        // four corners, a quarter turn apart
        Vector2 a = sweep.PointAt(0, 0.3f), b = sweep.PointAt(1, 0.3f);
        // Swapping the coordinates and negating one turns a point by a quarter, as (3, 1) becomes
        // (-1, 3). The second corner must be there at the same moment of the sweep.
        Assert.Equal(0f, Vector2.Distance(new Vector2(-a.Y, a.X), b), 0.01f);
    }

    /// <summary>A chosen target that leaves the picture gets an arrow with its distance, and a held key turns the camera towards it.</summary>
    [Fact]
    public void TheChosenTargetStaysChosenOutOfThePicture()
    {
        using var display = new DisplayStage();
        BattleStage battle = display.Battle;
        UnitWrap Still(Vector3 from) => battle.AddStill(3, Camps.Red, battle.Player.Position + from, 90f);
        PilotsTarget chosen = battle.Plane.targetLockerManager.Chosen;
        // One enemy is in front of the player and one far behind him. The second must stay
        // unchosen until the first is gone.
        UnitWrap first = Still(new Vector3(0f, 0f, 900f)), behind = Still(new Vector3(300f, 100f, -1500f));
        battle.Run(0.5f);
        Assert.Same(first.targetManager, chosen.Unit);
        // Now the chosen target is to the left and slightly behind, out of the picture.
        first.Object.Position = battle.Player.Position + new Vector3(-900f, 0f, -200f);
        battle.Run(0.5f);
        Assert.Same(first.targetManager, chosen.Unit);
        ScreenRadarItem arrow = first.unitAction.targetRect!.radarItem!;
        Assert.True(!arrow.isHide && arrow.View.distance.Visible && arrow.View.distance.Text.Length > 0);

        // nobody else is in sight
        display.Tap(Key.Tab);
        battle.Run(0.3f);
        Assert.Same(first.targetManager, chosen.Unit);
        // Tapping the key for one frame looks for another target, holding it turns the camera, so
        // the key stays down here.
        display.Input.Set(Key.Tab, true);
        battle.Run(1.5f);
        Vector3 seen = BattleCamMgr.Instance.CurrentCamera.ToViewport(first.Object.Position);
        // The target needs to be well inside the picture and not only at its edge. Z must be
        // positive, because a point behind the camera can have a fitting X and Y, too.
        Assert.True(seen is { X: > 0.2f and < 0.8f, Y: > 0.1f and < 0.9f, Z: > 0f }, $"he is at {seen}");
        display.Input.Set(Key.Tab, false);
        battle.Run(1.5f);
        Assert.Same(first.targetManager, chosen.Unit);
        // After the key is released, the camera has to look along the nose again, while the choice
        // stays as it was.
        Assert.True(Space.Angle(BattleCamMgr.Instance.CurrentCamera.Object.Forward, battle.Player.Forward) < 10f);
        first.Damage("", 1e6f, DamageSource.Clear, false);
        battle.Run(0.1f);
        // When the chosen target is destroyed, the choice passes to the enemy that is left, even
        // though he is behind the player.
        Assert.Same(behind.targetManager, chosen.Unit);
    }
}

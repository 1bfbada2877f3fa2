/*
 * Checks how the flight display shows units and missiles: dots on the round radar, arrows around
 * the middle of the screen for what is out of view, and waves for missiles. A test puts the player
 * and some motionless units into a BattleStage, runs it and reads RadarMap.Instance or the arrow
 * reached through a unit's targetRect. The player flies on while time passes, so tests that need a
 * fixed relative position set it again in the callback given to Run. Places on the screen are
 * compared relative to the middle of the root, where y grows downwards.
 */
using Saltwing.Engine.Ui;
using Saltwing.Rooms;

namespace Saltwing.Game.Tests;

public sealed class RadarTests
{
    /// <summary>
    /// How far from the middle a dot stands when its unit is beyond the radar's range.
    /// </summary>
    const float HalfRoom = 58f;

    /// <summary>Position relative to the middle of the radar, with y up.</summary>
    static Vector2 Dot(RadarMapItem item) =>
        (item.View.Position + item.View.Size / 2f - item.View.Parent!.Size / 2f) * new Vector2(1f, -1f);

    [Theory]
    [InlineData(0f)]
    [InlineData(90f)]
    [InlineData(215f)]
    public void WhatIsAheadIsAtTheTop(float heading)
    {
        using var battle = new BattleStage();
        // Both units are placed along the player's own heading, so the dots belong at the top only
        // if the map turns with the plane.
        Vector3 ahead = Space.Rotate(Space.Euler(0f, heading, 0f), Vector3.UnitZ);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f), heading);
        RadarMapItem near = Still(battle, new Vector3(0f, 1500f, 0f) + ahead * 3000f), far = Still(battle, new Vector3(0f, 1500f, 0f) + ahead * 9000f);
        battle.Run(2f);
        Assert.True(Dot(near) is { X: > -1f and < 1f, Y: > 10f }, $"{Dot(near)}");
        // At 9000 the unit is beyond the 7500 that the radar covers with no enemy near, so its dot
        // is held at the rim.
        Assert.Equal(HalfRoom, Dot(far).Y, 0.5f);
        // The angle wraps at 360, so a tiny turn to the other side reads as 359 and not as -1.
        Assert.True(near.rotateAngle is < 1f or > 359f);
    }

    [Fact]
    public void TheRadarComesCloserWithTheEnemy()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(0.5f);
        Assert.Equal(7500f, RadarMap.Instance.minDistance);
        UnitWrap enemy = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 500f));
        // The enemy is put 500 ahead of the player again and again, or the flying player would
        // change the distance that the range depends on.
        battle.Run(1f, () =>
        {
            enemy.Object.Position = battle.Player.Position + new Vector3(0f, 0f, 500f);
            return true;
        });
        // The range shrinks gradually: from 7500 to 4500 in one second, which is 3000 per second.
        // Two more seconds at that rate would lead below zero, so the exact 750 further down also
        // shows that it stops there.
        Assert.Equal(4500f, RadarMap.Instance.minDistance, 100f);
        battle.Run(2f, () =>
        {
            enemy.Object.Position = battle.Player.Position + new Vector3(0f, 0f, 500f);
            return true;
        });
        Assert.Equal(750f, RadarMap.Instance.minDistance);
        Assert.Equal(0.75f, FightMainPageLogic.Instance.page!.radarMapObj.rangeImage.ScaleX);
    }

    [Fact]
    public void AStrongholdThatIsAnnouncedTwiceHasOneDot()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        // The same holdId is sent twice with time between, so the second message meets a
        // stronghold that is already on the radar.
        for (int i = 0; i < 2; i++)
        {
            RoomServiceStrongHold.OnCreateStrongHold(new()
            {
                holdId = 1, holdType = HoldWords.Depot, hp = 100, maxHp = 100, position = new(0f, 5f, 3000f), weapons = [],
            });
            battle.Run(0.1f);
        }
        // Single fails with no dot as well as with two. The dot must also belong to the object
        // that Find returns now, after the second message.
        Assert.Equal(RoomServiceStrongHold.Find(1)!.Object.Id, Assert.Single(RadarMap.Instance.Items).UnitId);
    }

    [Fact]
    public void EachUnitHasOneArrowWhileThePlayerFlies()
    {
        using var battle = new BattleStage();
        UiComponent layer = FightMainPageLogic.Instance.page!.radarObj;
        layer.GetOrAdd<Radar>().Init(layer);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap right = battle.AddStill(1, Camps.Red, new Vector3(1500f, 1500f, 0f)), left = battle.AddStill(1, Camps.Blue, new Vector3(-1500f, 1500f, -900f));
        // The unit is registered a second time by hand. The left one is not, yet it has an arrow
        // below, so AddStill has already led to one for each.
        Radar.AddOtherUnitInRadar(right.Object, PlayerType.Enemy);
        // Not a mere reading: each call lets the battle run for a second first, so that the arrows
        // can follow what was just changed. Arrows whose group is hidden are left out.
        float[] Angles()
        {
            battle.Run(1f);
            return [.. layer.Children.OfType<FightPage.OffScreenArrow>().Where(static arrow => arrow.arrowGroup.Visible).Select(static arrow => arrow.Rotation)];
        }
        // The pattern fixes the number of arrows and their order among the children, so a second
        // arrow for the right unit would fail.
        Assert.True(Angles() is [> 45f and < 135f, < -45f and > -135f]);
        Radar.RemoveOtherUnitInRadar(right.Object);
        Assert.True(Angles() is [< -45f and > -135f]);
        // The left unit is still there, so its arrow has to vanish because of this message alone.
        Messenger.BroadcastEvent(FightConst.PLAYER_DEAD);
        Assert.Empty(Angles());
    }

    [Fact]
    public void AMissileThatFliesAgainTakesNoOtherDot()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        MisBehaviorWrap missile =
            ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].Spawn(new Vector3(0f, 1500f, 900f), Quaternion.Identity).Get<MisBehaviorWrap>()!;
        Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, missile, PlayerType.Friend);
        // The order matters: the missile is put away and time passes before the unit comes, so the
        // unit may get the item that the missile had.
        missile.Object.Active = false;
        battle.Run(0.1f);
        UnitWrap unit = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f));
        missile.Object.Active = true;
        // The same missile object announces itself again. If it still held on to its former item,
        // it could disturb the unit that uses it now.
        Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, missile, PlayerType.Friend);
        Assert.True(RadarMap.Instance.GetMapItem(unit.Object.Id)!.isUsing);
    }

    [Fact]
    public void AChangeOfSidesLeavesNoOldDot()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap unit = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f));
        // Selected before the change of sides, so that there is a mark which could wrongly be left
        // over.
        RadarMap.Instance.SetIsSelceted(unit.Object.Id, true);
        battle.Run(0.1f);
        unit.unitAction.ChangeCamp(Camps.Blue);
        battle.Run(0.1f);
        RadarMapItem item = Assert.Single(RadarMap.Instance.Items);
        Assert.Equal((PlayerType.Friend, false, false), (item.Side, item.selected, item.View.selectMark.Visible));
        // The arrow must refer to the very item that is on the radar now, or later changes would
        // go to a dot that nobody sees.
        Assert.Same(item, unit.unitAction.targetRect!.radarItem!.MapItem);
        // The damage is far more than the unit can bear. The list is then empty although the
        // player still flies, as the player has no dot.
        unit.Damage("", 1e6f, DamageSource.Unknown, false);
        Assert.Empty(RadarMap.Instance.Items);
    }

    /// <summary>
    /// Angles run clockwise from the top: right is 90, down is 180, up and left is -45. In the last
    /// row the target is behind the camera, where the picture is mirrored, so a point above the
    /// middle needs an arrow pointing down. Its x of 0.01 turns that by about 1.9 degrees, within
    /// the 3 allowed.
    /// </summary>
    [Theory]
    [InlineData(0.3f, 0f, 100f, 90f)]
    [InlineData(0f, -0.5f, 100f, 180f)]
    [InlineData(-0.4f, 0.4f, 100f, -45f)]
    [InlineData(0.01f, 0.3f, -100f, 180f)]
    public void ArrowsPointToWhatIsOutOfView(float x, float y, float depth, float expected) =>
        Assert.Equal(0f, Smooth.DeltaAngle(expected, ScreenRadarItem.AngleTo(new Vector3(x, y, depth))), 3f);

    /// <summary>The target's position relative to the player (right, up, ahead), and the arrow's distance from the middle (right, down).</summary>
    [Theory]
    [InlineData(900f, 0f, -900f, 138f, 197f)]
    [InlineData(-900f, 0f, 100f, -220f, 0f)]
    [InlineData(-1500f, 0f, 800f, -180f, 0f)]
    [InlineData(0f, -900f, 600f, 0f, 180f)]
    public void ArrowsStandAroundTheMiddle(float right, float up, float ahead, float x, float y)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap unit = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f));
        Camera eye = BattleCamMgr.Instance.CurrentCamera;
        // The place is worked out from the camera's position and rotation each time, so the
        // direction in the picture stays the same while the plane flies.
        battle.Run(2f, () =>
        {
            unit.Object.Position = eye.Object.Position + Space.Rotate(eye.Object.Rotation, new Vector3(right, up, ahead));
            return true;
        });
        ScreenRadarItem arrow = unit.unitAction.targetRect!.radarItem!;
        FightPage.EdgeIndicator view = arrow.View;
        Vector2 off = view.icon.LocalToRoot(view.icon.Size / 2f) - UiObject.Root.Size / 2f;
        Assert.True(view.IsShown);
        // Arrows stand further out the more the target is behind: 180 from the middle for the two
        // rows well ahead, 220 for the one nearly abeam, and about 240 for the one behind (138 to
        // the right, 197 down).
        Assert.True(Vector2.Distance(off, new Vector2(x, y)) < 12f, $"it stands at {off}");
        arrow.IsWanted = true;
        // The distance appears only once the arrow is wanted, so a frame must pass before its
        // place can be read.
        battle.Run(BattleStage.Frame);
        Vector2 words = view.distance.LocalToRoot(view.distance.Size / 2f) - UiObject.Root.Size / 2f, apart = Vector2.Abs(words - off);
        // The text must lie nearer to the middle than the icon and be clear of it in at least one
        // direction. TextWidth is used because the words may be narrower than their field.
        Assert.True(words.Length() < off.Length() && (apart.X > (view.icon.Width + view.distance.TextWidth) / 2f || apart.Y > view.icon.Height / 2f + 6f),
            $"how far it is stands at {words}, on the arrow at {off}");
    }

    /// <summary>"No other target in sight" is shown when the enemies are behind the player, where the arrows stand lowest.</summary>
    [Fact]
    public void ATipStandsBelowAllArrows()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap unit = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, -3000f));
        unit.unitAction.isGoal = true;
        battle.Run(2f);
        UiObject star = unit.unitAction.targetRect!.radarItem!.View.goalMark;
        Assert.True(star.IsShown);
        // This is the star's lower edge: its middle plus half its height. The lower bound of 600
        // makes sure that the arrow really stands low, or the comparison with the tip would prove
        // nothing.
        Assert.InRange(star.LocalToRoot(star.Size / 2f).Y + star.Height / 2f, 600f, FightMainPageLogic.Instance.page!.smallInfoGroup.Y);
    }

    /// <summary>A missile comes from the side of a whole squadron. Its waves must not touch the arrows, and the target's arrow must lie on top, then the
    /// nearest.</summary>
    [Fact]
    public void WhatMattersMostIsReadAmongManyArrows()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap[] units = [.. Enumerable.Range(0, 4).Select(i => battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f)))];
        // From near to far the units are 2, 0, 3, 1, but unit 3 is the target. All lie in the same
        // direction, so their arrows crowd together.
        float[] away = [1500f, 3000f, 900f, 2200f];
        SceneObject missile = ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].Spawn(new Vector3(3000f, 1500f, 0f), Quaternion.Identity);
        Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, missile.Get<MisBehaviorWrap>()!, PlayerType.Enemy);
        battle.Run(1f, () =>
        {
            for (int i = 0; i < units.Length; i++)
                units[i].Object.Position = battle.Player.Position + new Vector3(away[i], 0f, 0.6f * away[i]);
            missile.Position = battle.Player.Position + new Vector3(1000f, 0f, 0f);
            Messenger.Tell(new TargetChosen(units[3].Object));
            return true;
        });
        FightPage.EdgeIndicator[] arrows = [.. units.Select(static unit => unit.unitAction.targetRect!.radarItem!.View)];
        Assert.All(arrows, static arrow => Assert.True(arrow.IsShown));
        // A later child is drawn over an earlier one. Sorted by child index, the farthest comes
        // first: 1 (3000), 0 (1500), 2 (900), and then the target 3 on top, although it is farther
        // than 0 and 2.
        Assert.Equal([1, 0, 2, 3], arrows.Select((arrow, i) => (Layer: arrow.Parent!.GetChildIndex(arrow), i)).Order().Select(static pair => pair.i));
        FightPage.MissileIndicator waves = Assert.Single(RadarMap.Instance.Missiles).View;
        // For an arrow, the point is the middle of the icon's lower edge, the end that faces the
        // middle of the screen. The smallest of these distances counts, as the waves must stay
        // inside all four.
        float outside = FromMiddle(waves.wave1, Vector2.Zero), inside = arrows.Min(static arrow => FromMiddle(arrow.icon, new Vector2(arrow.icon.Width / 2f, arrow.icon.Height)));
        Assert.True(waves.IsShown && outside < inside, $"the waves end at {outside}, the arrows begin at {inside}");
    }

    static float FromMiddle(UiObject part, Vector2 point) => Vector2.Distance(part.LocalToRoot(point), UiObject.Root.Size / 2f);

    /// <summary>
    /// Reads the item straight after AddStill, with no Run between, so the dot must exist at once.
    /// </summary>
    static RadarMapItem Still(BattleStage battle, Vector3 place) =>
        RadarMap.Instance.GetMapItem(battle.AddStill(1, Camps.Red, place).Object.Id)!;

    /// <summary>A goal of the mission that is out of view gets an arrow, and its distance when the player has chosen it.</summary>
    [Fact]
    public void ArrowsTellWhatCounts()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.AddStill(1, Camps.Red, new Vector3(700f, 1500f, -900f));
        // The goal is about 4300 away and the other enemy about 1140, so the goal's arrow is not
        // shown for being the nearest.
        UnitWrap goal = battle.AddStill(1, Camps.Red, new Vector3(-2500f, 1500f, -3500f));
        goal.unitAction.isGoal = true;
        battle.Run(0.5f);
        ScreenRadarItem arrow = goal.unitAction.targetRect!.radarItem!;
        Assert.Equal((true, true, false), (arrow.View.IsShown, arrow.View.goalMark.IsShown, arrow.View.distance.IsShown));
        arrow.IsWanted = true;
        battle.Run(0.02f);
        Assert.True(arrow.View.distance is { IsShown: true, Text.Length: > 0 });
    }

    /// <summary>Missiles may lock on another unit meanwhile. With two distances, nobody could tell which is the target's.</summary>
    [Fact]
    public void OnlyTheArrowToTheTargetShowsADistance()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap[] units = [battle.AddStill(1, Camps.Red, new Vector3(700f, 1500f, -900f)), battle.AddStill(1, Camps.Red, new Vector3(900f, 1500f, -900f))];
        Messenger.Tell(new TargetChosen(units[0].Object));
        // The lock is on the unit that is not the target, so its arrow has a reason to appear but
        // must stay without a distance.
        units[1].unitAction.targetRect!.Locking(900f, 2f);
        battle.Run(0.1f);
        Assert.Equal([true, false], units.Select(static unit => unit.unitAction.targetRect!.radarItem!.View.distance.IsShown));
    }
}

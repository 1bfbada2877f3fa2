using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class RadarTests
{
    const float HalfRoom = 58f;

    /// <summary>From the middle of the radar, y up.</summary>
    static Vector2 Dot(RadarMapItem item) =>
        (item.View.Position + item.View.Size / 2f - item.View.Parent!.Size / 2f) * new Vector2(1f, -1f);

    [Theory]
    [InlineData(0f)]
    [InlineData(90f)]
    [InlineData(215f)]
    public void WhatIsAheadIsAtTheTop(float heading)
    {
        using var battle = new BattleStage();
        Vector3 ahead = Space.Rotate(Space.Euler(0f, heading, 0f), Vector3.UnitZ);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f), heading);
        RadarMapItem near = Still(battle, new Vector3(0f, 1500f, 0f) + ahead * 3000f), far = Still(battle, new Vector3(0f, 1500f, 0f) + ahead * 9000f);
        battle.Run(2f);
        Assert.True(Dot(near) is { X: > -1f and < 1f, Y: > 10f }, $"{Dot(near)}");
        Assert.Equal(HalfRoom, Dot(far).Y, 0.5f);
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
        battle.Run(1f, () =>
        {
            enemy.Object.Position = battle.Player.Position + new Vector3(0f, 0f, 500f);
            return true;
        });
        Assert.Equal(4500f, RadarMap.Instance.minDistance, 100f);
        battle.Run(2f, () =>
        {
            enemy.Object.Position = battle.Player.Position + new Vector3(0f, 0f, 500f);
            return true;
        });
        Assert.Equal(750f, RadarMap.Instance.minDistance);
        Assert.Equal(0.75f, FightMainPageLogic.Instance.page!.radarMapObj.rangeImage.ScaleX);
    }

    /// <summary>A pilot who looks down for a drop sees one arrow near his aim: to the next place that still waits.</summary>
    [Fact]
    public void OnlyTheNextPlaceForADropHasAnArrowNearTheAim()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(0.5f);
        UnitBehaviour Place(float behind, bool waits)
        {
            UnitBehaviour place = UnitsCreator.CreateUnit(new UnitCreateInfo
            {
                specificType = UnitSpecificType.Building, grade = 12, camp = Camps.Blue, position = new Vector3(0f, 0f, -behind),
            })!.Get<UnitWrap>()!.unitAction;
            place.isUnlockSupplies = waits;
            return place;
        }
        int Arrows()
        {
            battle.Run(0.3f);
            return FightMainPageLogic.Instance.page!.radarObj.Children.OfType<FightPage.OffScreenArrow>().Count(static arrow => arrow.arrowGroup.Visible);
        }
        Place(1500f, waits: false);
        UnitBehaviour next = Place(3000f, waits: true), last = Place(4000f, waits: true);
        Assert.Equal(0, Arrows());
        Messenger.BroadcastEvent(Constant.LOCK_CAMERA, true);
        Assert.Equal(1, Arrows());
        next.Damage("", 1f, DamageSource.Supplies, true);
        Assert.Equal(1, Arrows());
        last.Damage("", 1f, DamageSource.Supplies, true);
        Assert.Equal(0, Arrows());
    }

    [Fact]
    public void AMissileThatFliesAgainTakesNoOtherDot()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        MisBehaviorWrap missile =
            ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE].Spawn(new Vector3(0f, 1500f, 900f), Quaternion.Identity).Get<MisBehaviorWrap>()!;
        Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, missile, PlayerType.Friend);
        missile.Object.Active = false;
        battle.Run(0.1f);
        UnitWrap unit = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f));
        missile.Object.Active = true;
        Messenger.BroadcastEvent(Constant.MSG_RadarMap_Missile, missile, PlayerType.Friend);
        Assert.True(RadarMap.Instance.GetMapItem(unit.Object.Id)!.isUsing);
    }

    [Fact]
    public void AChangeOfSidesLeavesNoOldDot()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap unit = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f));
        RadarMap.Instance.SetIsSelceted(unit.Object.Id, true);
        battle.Run(0.1f);
        unit.unitAction.ChangeCamp(Camps.Blue);
        battle.Run(0.1f);
        RadarMapItem item = Assert.Single(RadarMap.Instance.Items);
        Assert.Equal((PlayerType.Friend, false, false), (item.Side, item.selected, item.View.selectMark.Visible));
        Assert.Same(item, unit.unitAction.targetRect!.radarItem!.MapItem);
        unit.Damage("", 1e6f, DamageSource.Unknown, false);
        Assert.Empty(RadarMap.Instance.Items);
    }

    [Theory]
    [InlineData(0.3f, 0f, 100f, 90f)]
    [InlineData(0f, -0.5f, 100f, 180f)]
    [InlineData(-0.4f, 0.4f, 100f, -45f)]
    [InlineData(0.01f, 0.3f, -100f, 180f)]
    public void ArrowsPointToWhatIsOutOfView(float x, float y, float depth, float expected) =>
        Assert.Equal(0f, Smooth.DeltaAngle(expected, ScreenRadarItem.AngleTo(new Vector3(x, y, depth))), 3f);

    /// <summary>Seen from the player: to the right, up, ahead; and where the arrow stands in the picture, 2 being its foot.</summary>
    [Theory]
    [InlineData(900f, 0f, -900f, 1, 1)]
    [InlineData(-900f, 0f, -900f, -1, 1)]
    [InlineData(-900f, 100f, 100f, -1, 0)]
    [InlineData(300f, 900f, 400f, 1, -1)]
    [InlineData(100f, -900f, 600f, 1, 2)]
    public void ArrowsStandOnTheSideOfTheUnit(float right, float up, float ahead, int side, int below)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap unit = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f));
        Follow(battle, [unit], new Vector3(right, up, ahead));
        FightPage.EdgeIndicator view = unit.unitAction.targetRect!.radarItem!.View;
        Vector2 off = view.LocalToRoot(view.Size / 2f) - UiObject.Root.Size / 2f;
        Assert.True(view.IsShown);
        Assert.Equal((side, below), (MathF.Sign(off.X), MathF.Abs(off.Y) < 60f ? 0 : off.Y > 250f ? 2 : MathF.Sign(off.Y)));
    }

    /// <summary>A thumb on the manoeuvres hides no arrow, nor how far its unit is.</summary>
    [Theory]
    [InlineData(50f, 0f)]
    [InlineData(900f, 0f)]
    [InlineData(900f, -600f)]
    public void NoArrowStandsUnderTheButtonForManoeuvres(float right, float up)
    {
        using var display = new DisplayStage();
        display.Input.TouchBegin(5, new Vector2(200f, 500f));
        UnitWrap unit = display.Battle.AddStill(3, Camps.Red, new Vector3(0f, 1500f, 2000f));
        Follow(display.Battle, [unit], new Vector3(right, up, -900f));
        FightPage.EdgeIndicator view = unit.unitAction.targetRect!.radarItem!.View;
        FightPage.AeroStick stick = display.Page.aeroStickView;
        Assert.True(view.IsShown && display.Page.aeroGroup.Alpha == 1f);
        float foot = view.distance.LocalToRoot(view.distance.Size).Y, top = stick._center.LocalToRoot(Vector2.Zero).Y;
        Assert.True(foot < top, $"the arrow ends at {foot}, the button begins at {top}");
    }

    /// <summary>Who circles slowly above a place sees where its middle is, and how far: the round buttons that show brake and boost cover neither.</summary>
    [Theory]
    [InlineData(Key.LeftControl, 500f, 300f)]
    [InlineData(Key.LeftShift, 500f, 300f)]
    [InlineData(Key.LeftControl, 900f, -700f)]
    [InlineData(Key.LeftShift, 900f, -700f)]
    [InlineData(Key.LeftShift, 1200f, -300f)]
    public void NoArrowStandsUnderTheButtonsForTheSpeed(Key speed, float right, float ahead)
    {
        using var display = new DisplayStage();
        display.Input.Set(speed, true);
        UnitWrap place = display.Battle.AddStill(3, Camps.Red, new Vector3(0f, 1500f, 2000f));
        place.unitAction.isGoal = true;
        Follow(display.Battle, [place], new Vector3(right, -800f, ahead));
        FightPage.EdgeIndicator arrow = place.unitAction.targetRect!.radarItem!.View;
        UiButton button = speed == Key.LeftControl ? display.Page._speedDown : display.Page._speedUp;
        Assert.True(arrow.IsShown && button.Alpha == 1f);
        foreach (UiObject part in (UiObject[])[arrow.icon, arrow.distance])
        {
            Vector2 low = part.LocalToRoot(Vector2.Zero), high = part.LocalToRoot(part.Size), middle = button.LocalToRoot(button.Size / 2f);
            float apart = Vector2.Distance(Vector2.Clamp(middle, Vector2.Min(low, high), Vector2.Max(low, high)), middle);
            Assert.True(apart > button.Width / 2f, $"the button lies on the arrow or its words: {apart} pixels from its middle");
        }
    }

    /// <summary>A whole squadron in one direction: the arrows stand side by side, and closer when there are many.</summary>
    [Theory]
    [InlineData(5, 28f)]
    [InlineData(30, 12f)]
    public void EachEnemyOutOfThePictureHasAnArrowOfItsOwn(int enemies, float apart)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap[] units = [.. Enumerable.Range(0, enemies).Select(i => battle.AddStill(1, Camps.Red, new Vector3(i * 50f, 1500f, 2000f)))];
        Follow(battle, units, new Vector3(-1200f, 0f, 0f));
        FightPage.EdgeIndicator[] arrows = [.. units.Select(static unit => unit.unitAction.targetRect!.radarItem!.View)];
        Assert.All(arrows, static arrow => Assert.True(arrow.IsShown && arrow.Alpha > 0.4f));
        float nearest = arrows.SelectMany((one, i) => arrows.Skip(i + 1).Select(other => Vector2.Distance(one.Position, other.Position))).Min();
        Assert.True(nearest > apart, $"two arrows are {nearest} pixels apart");
    }

    /// <summary>Twenty guns of a port far below: in a roll their arrows run along together, and none jumps, fades or lies on another.</summary>
    [Fact]
    public void ArrowsFollowARoll()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 3000f, 0f));
        UnitWrap[] port = [.. Enumerable.Range(0, 20).Select(i => battle.AddStill(1, Camps.Red, new Vector3(0f, 3000f, 2000f)))];
        FightPage.EdgeIndicator[] arrows = [.. port.Select(static unit => unit.unitAction.targetRect!.radarItem!.View)];
        Vector2[] before = new Vector2[port.Length];
        Camera eye = BattleCamMgr.Instance.CurrentCamera;
        battle.Run(5f, () =>
        {
            // over to the right until the port lies beside the plane
            Vector3 down = Vector3.Normalize(Space.Rotate(Space.Euler(0f, 0f, 90f * Smooth.Clamp01((battle.Time - 2f) / 2f)), -Vector3.UnitY));
            for (int i = 0; i < port.Length; i++)
                port[i].Object.Position = eye.Object.Position + Space.Rotate(eye.Object.Rotation, 2000f * down + new Vector3(i % 5 * 60f - 120f, 0f, i / 5 * 60f));
            if (battle.Time < 1.5f)
                return true;
            Assert.All(arrows, static arrow => Assert.True(arrow.IsShown && arrow.Alpha > 0.4f));
            for (int i = 0; i < arrows.Length; i++)
            {
                Assert.True(before[i] == default || Vector2.Distance(before[i], arrows[i].Position) < 20f, $"{before[i]} > {arrows[i].Position} at {battle.Time}");
                before[i] = arrows[i].Position;
            }
            return true;
        });
        Assert.All(arrows, static arrow => Assert.True(arrow.X > 200f));
        float nearest = arrows.SelectMany((one, i) => arrows.Skip(i + 1).Select(other => Vector2.Distance(one.Position, other.Position))).Min();
        Assert.True(nearest > 25f, $"two arrows are {nearest} pixels apart");
    }

    /// <summary>Two who fly past one another far behind the player must not make their arrows tremble.</summary>
    [Fact]
    public void ArrowsChangePlacesOnce()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap[] units = [.. Enumerable.Range(0, 2).Select(_ => battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f)))];
        var above = new List<bool>();
        battle.Run(6f, () =>
        {
            float up = 500f * (battle.Time / 3f - 1f) + 30f * MathF.Sin(battle.Time * 20f);
            units[0].Object.Position = battle.Player.Position + new Vector3(-1500f, up, 0f);
            units[1].Object.Position = battle.Player.Position + new Vector3(-1500f, -up, 0f);
            FightPage.EdgeIndicator[] arrows = [.. units.Select(static unit => unit.unitAction.targetRect!.radarItem!.View)];
            if (battle.Time > 0.5f && (above.Count == 0 || above[^1] != arrows[0].Y < arrows[1].Y))
                above.Add(arrows[0].Y < arrows[1].Y);
            return true;
        });
        Assert.Equal([false, true], above);
    }

    /// <summary>Also when an enemy who counts is nearer.</summary>
    [Fact]
    public void AGuardedFriendSaysHowFarHeIs()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap enemy = battle.AddStill(1, Camps.Red, new Vector3(0f, 1500f, 2000f)), friend = battle.AddStill(1, Camps.Blue, new Vector3(0f, 1500f, 2000f));
        enemy.unitAction.isGoal = friend.unitAction.isGoal = true;
        battle.Run(1.5f, () =>
        {
            enemy.Object.Position = battle.Player.Position + new Vector3(-900f, 0f, 0f);
            friend.Object.Position = battle.Player.Position + new Vector3(1500f, 0f, 0f);
            return true;
        });
        FightPage.EdgeIndicator arrow = friend.unitAction.targetRect!.radarItem!.View;
        Assert.True(arrow is { IsShown: true, goalMark.IsShown: true, distance.IsShown: true });
    }

    /// <summary>Of the places that a mission asks for, seen at the side of the picture and so many degrees above one another.</summary>
    [Theory]
    [InlineData(20f)]
    [InlineData(24f)]
    public void HowFarAPlaceIsStandsClearOfTheNextArrow(float apart)
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        UnitWrap[] places = [.. Enumerable.Range(0, 3).Select(i => battle.AddStill(1, Camps.Blue, new Vector3(0f, 1500f, 2000f)))];
        Array.ForEach(places, static place => place.unitAction.isGoal = true);
        battle.Run(1.5f, () =>
        {
            for (int i = 0; i < places.Length; i++)
                places[i].Object.Position = battle.Player.Position + Space.Rotate(Space.Euler((i - 1) * apart, 60f, 0f), new Vector3(0f, 0f, 2000f + 500f * i));
            return true;
        });
        FightPage.EdgeIndicator[] arrows = [.. places.Select(static place => place.unitAction.targetRect!.radarItem!.View)
            .Where(static view => view.IsShown).OrderBy(static view => view.Y)];
        Assert.All(arrows.Zip(arrows.Skip(1)), static pair => Assert.True(
            pair.First.distance.LocalToRoot(pair.First.distance.Size).Y <= pair.Second.goalMark.LocalToRoot(Vector2.Zero).Y + 2f,
            $"{pair.First.distance.Text} lies on the star of {pair.Second.distance.Text}"));
    }

    /// <summary>Keeps the units where the player sees them, side by side.</summary>
    static void Follow(BattleStage battle, UnitWrap[] units, Vector3 place) => battle.Run(1.5f, () =>
    {
        for (int i = 0; i < units.Length; i++)
            units[i].Object.Position = battle.Player.Position + place + new Vector3(0f, 0f, i * 20f);
        return true;
    });

    static RadarMapItem Still(BattleStage battle, Vector3 place) =>
        RadarMap.Instance.GetMapItem(battle.AddStill(1, Camps.Red, place).Object.Id)!;

    /// <summary>A pilot who has lost sight of what he came for is told where it is, and how far.</summary>
    [Fact]
    public void TheArrowToAGoalSaysHowFarItIs()
    {
        using var battle = new BattleStage();
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.AddStill(1, Camps.Red, new Vector3(700f, 1500f, -900f));
        UnitWrap goal = battle.AddStill(1, Camps.Red, new Vector3(-2500f, 1500f, -3500f));
        goal.unitAction.isGoal = true;
        battle.Run(0.5f);
        ScreenRadarItem arrow = goal.unitAction.targetRect!.radarItem!;
        Assert.True(!arrow.isHide && arrow.View.distance.Visible && arrow.View.distance.Text.Length > 0);
    }
}

/*
 * Checks which warnings the fight page shows during a simulated battle. A typical test puts the
 * player's plane, and perhaps another unit or a missile, in a chosen pose, lets the battle run
 * briefly and reads the page's widgets. The same warning widget and text serve the ground, crash
 * and area messages, so several tests compare the text as well as the visibility. Longer tests
 * pass a condition to the battle's Run, which goes on only while that condition holds.
 */
namespace Saltwing.Game.Tests;

/// <summary>Warnings about the ground, the edge of the battle area and missiles.</summary>
public sealed class WarningTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each case, so no case inherits the battle,
    /// page or plane of another.
    /// </summary>
    readonly DisplayStage display = new();

    FightPage.FighterMainFrame Page => display.Page;

    public void Dispose() => display.Dispose();

    /// <summary>
    /// The last case flies level at 60 metres and expects no warning, so the path counts and not
    /// the height alone.
    /// </summary>
    [Theory]
    [InlineData(-25f, 200f, true)]
    [InlineData(-25f, 2500f, false)]
    [InlineData(0f, 60f, false)]
    public void ADiveIntoTheSeaIsWarnedOf(float climb, float height, bool warned)
    {
        SceneObject player = display.Battle.Player;
        player.Position = new Vector3(0f, height, -5000f);
        // Positive pitch is nose down, so the sign is turned: a climb of -25 becomes a pitch of
        // 25, a dive.
        player.EulerAngles = new Vector3(-climb, 0f, 0f);
        display.Battle.Run(0.1f);
        Assert.Equal(warned, Page.areaWarning.Visible && Page.areaText.Text == I18n.Translate("battle/ground"));
    }

    /// <summary>Strongholds belong to nobody, and a collision with a friendly ship is deadly, too. Only the planes of friends do no harm.</summary>
    /// <param name="aside">metres by which the plane misses the middle of the ship, which is 230 metres long. At 117, only a wing touches it.</param>
    /// <param name="waits">whether the unit waits for its wave</param>
    [Theory]
    [InlineData(UnitSpecificType.Building, Camps.Red, 0f, true)]
    [InlineData(UnitSpecificType.Building, Camps.Yellow, 0f, true)]
    [InlineData(UnitSpecificType.Ship, Camps.Blue, 0f, true)]
    [InlineData(UnitSpecificType.Ship, Camps.Blue, 90f, true)]
    [InlineData(UnitSpecificType.Ship, Camps.Blue, 117f, true)]
    [InlineData(UnitSpecificType.Ship, Camps.Blue, 160f, false)]
    [InlineData(UnitSpecificType.Planes, Camps.Blue, 0f, false)]
    [InlineData(UnitSpecificType.Stronghold, Camps.Red, 0f, true, true)]
    public void WhatDestroysThePlaneIsWarnedOf(UnitSpecificType kind, Camps camp, float aside, bool warned, bool waits = false)
    {
        // The quarter turn lays the ship's length across the plane's path, along X, where "aside"
        // is measured. Half of 230 is 115, so at 117 the plane's middle passes 2 metres beyond the
        // end of the hull, and at 160 it is 45 metres clear.
        SceneObject thing = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = kind, grade = 1, camp = camp, position = new Vector3(0f, 500f, -5000f), rotation = Space.Euler(0f, 90f, 0f),
            isLock = waits,
        })!;
        // The identity rotation looks along Z, so the plane starts 200 metres in front of the unit
        // and flies towards it.
        display.Battle.Player.SetPose(thing.Position + new Vector3(aside, 0f, -200f), Quaternion.Identity);
        display.Battle.Run(0.1f);
        Assert.Equal(warned, Page.areaWarning.Visible && Page.areaText.Text == I18n.Translate("battle/crash"));
    }

    /// <summary>
    /// A mission mode with no data and no progress of its own. It only tells the battle whether the
    /// outcome is decided.
    /// </summary>
    sealed class Talk(bool won) : MapModeBasicCtl
    {
        public override bool IsDecided => won;

        protected override void LoadMissionData() { }

        protected override void OnUpdate() { }
    }

    /// <summary>
    /// The two positions lie on either side of the 2000 given as the range. At 1600 the plane is
    /// still inside and the area warning is expected; at 2100 it is outside and the small info
    /// group is expected. Neither may appear once the mode is decided.
    /// </summary>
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
        // A negative pitch is a climb. The plane is 200 metres below the ceiling of 4500 and in
        // the middle of the area, so only the height can cause the warning.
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
        // Runs for six seconds at most and ends early when the page hears of the player's death.
        // The next assertion fails if the dive did not kill the player in that time.
        display.Battle.Run(6f, () => !lost);
        Assert.True(lost);
        // This run stops as soon as the warning becomes visible, so the assertion after it also
        // catches one that would only flash up within the two seconds.
        display.Battle.Run(2f, () => !Page.areaWarning.Visible);
        Assert.False(Page.areaWarning.Visible);
    }

    /// <summary>
    /// Only one instruction is shown at a time, with its keys: first the flares, and in the last moment a manoeuvre that the plane has. There is none while a
    /// pulse blocks the manoeuvres.
    /// </summary>
    [Theory]
    [InlineData(0, false, "Side Roll: Q + ←")]
    [InlineData(1, false, "Side Roll: Q + →")]
    [InlineData(2, false, "Side Roll: Q + ↑")]
    [InlineData(2, true, "Side Roll: Q + ↑")]
    [InlineData(0, false, null)]
    public void AMissileIsAnsweredByOneOrder(int place, bool turned, string? last)
    {
        FlyCtrlOutput.SetYReversal(turned);
        int[] manoeuvres = new int[4];
        // With a single slot filled, the page has just one manoeuvre to suggest. The slot decides
        // the arrow: 0 gives left, 1 right and 2 up, and for slot 2 the reversed Y axis changes
        // nothing.
        manoeuvres[place] = 4001;
        // The plane that the stage starts with is destroyed first, so that one with the chosen
        // manoeuvres can take its place. The player's object must therefore be read again after
        // the new plane exists.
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
            // The instruction is the part of the text after the dot. A text without a dot has no
            // instruction and is not recorded.
            string[] said = Page.missileWarning.Visible ? Page.missileText.Text.Split('·') : [];
            // Only changes are kept, so an instruction shown for many frames counts once. If the
            // page returned to the flares after the manoeuvre, a third entry would make the test
            // fail.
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
        // The missile starts 400 metres to the right of the plane. A heading of 30 leads it
        // forwards and further away, while -90 points it straight at the plane.
        Launch(heading: 30f);
        display.Battle.Run(0.1f);
        // The radar's count proves that the missile is in the air, so the missing warning is not
        // due to a failed launch.
        Assert.Equal((1, false), (RadarMap.Instance.Missiles.Count, Page.missileWarning.Visible));
        Launch(heading: -90f);
        display.Battle.Run(0.1f);
        Assert.True(Page.missileWarning.Visible);
    }

    /// <summary>
    /// Draws nothing and notes the middle angle of each arc with a radius above 250. An arc from 80
    /// to 100 is kept as 90, and smaller arcs are ignored.
    /// </summary>
    sealed class RingCanvas : BlankCanvas
    {
        public List<float> Hits { get; } = [];

        public override void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour)
        {
            if (radius > 250f)
                Hits.Add((from + to) / 2f);
        }
    }

    /// <summary>The guns of this ship cannot be locked, and so they are not among the units that the player fights.</summary>
    [Fact]
    public void TheRingShowsWhereAWarshipFiresFrom()
    {
        SceneObject ship = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.WarShip2, grade = 1, camp = Camps.Red, position = display.Battle.Player.Position + new Vector3(2000f, 0f, 0f),
        })!;
        // The damage is reported under the name of the ship's first gun, not of the ship, so the
        // ring has to find the direction from a child unit.
        display.Battle.Plane.Damage(ship.Get<SiteBehaviour>()!.childUnits[0].Object.Name, 5f, DamageSource.Cannon, fromPlayer: false);
        var canvas = new RingCanvas();
        display.Battle.World.Ui.DrawAll(canvas);
        // Assert.All accepts an empty list, so the test must first make sure that an arc was drawn
        // at all.
        Assert.NotEmpty(canvas.Hits);
        // The ship lies along X from the plane, which is 90 degrees. At 2000 metres the tolerance
        // of 5 degrees allows about 175 metres, enough for a gun that is not at the ship's middle.
        Assert.All(canvas.Hits, static angle => Assert.Equal(90f, angle, 5f));
    }
}

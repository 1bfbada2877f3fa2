using Saltwing.Game.Effects;

namespace Saltwing.Game.Tests;

/// <summary>What somebody says about a unit can be seen.</summary>
public sealed class MissionFilmTests : IDisposable
{
    /// <summary>Row of the flying boat of mission 15.</summary>
    const int Lady = 15011;

    readonly BattleStage battle = new(terrain: TerrainNames.Map_Islanddusk);

    public void Dispose() => battle.Dispose();

    /// <summary>The first mission can be flown again with any plane, and there is a second paint from the first evening on.</summary>
    [Theory]
    [InlineData("mission1-approach")]
    [InlineData("mission1-own")]
    public void TheOpeningFilmShowsThePlaneThatThePlayerFlies(string film)
    {
        const int Swift = 1015, Second = 6001502;
        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nPlaneId = Swift, nSkin = Second };
        FightMgr.Inst!.Object.Add<MissionShow>();
        var parts = new List<MeshRenderer>();
        MovieAnimation.Instance.PreInitAnimation(film, film)!.Object.Collect(parts);
        Skin paint = Models.PlaneSkins.Of(PlaneConfigureMgr.Instance.GetModelName($"{Swift}"), 2);
        Assert.Contains(parts, part => part.Material.Skin == paint);
    }

    [Fact]
    public void TheFlyingBoatIsOnTheWaterWhenThePilotSaysSo()
    {
        SceneObject boat = Show(Mission15Film.Mission, Lady), wreck = boat.GetBelow<Remains>()!.Object;
        boat.Get<UnitWrap>()!.Damage("", 1e8f, DamageSource.Unknown, fromPlayer: false);
        battle.Run(MapCtl_Stroy_15.Landing - 1f);
        Assert.True(wreck.Position.Y > 10f, "she is down early");
        battle.Run(1f);
        Assert.InRange(wreck.Position.Y, 0f, 10f);
        battle.Run(1f);
        const float WidestBelowMiddle = 2f;
        Assert.InRange(wreck.Position.Y, 0f, WidestBelowMiddle + 0.5f);
    }

    /// <summary>The film begins much lower than the fight. Destroyed engines must not smoke along the way down.</summary>
    [Fact]
    public void NoSmokeLeadsUpFromTheFlyingBoat()
    {
        battle.World.View.Watched = true;
        SceneObject boat = Show(Mission15Film.Mission, Lady), wreck = boat.GetBelow<Remains>()!.Object, engine = Trails.Column(3f, burning: true);
        engine.SetParent(wreck, keepWorldPose: false);
        battle.Run(1f);
        float high = wreck.Position.Y;
        boat.Get<UnitWrap>()!.Damage("", 1e8f, DamageSource.Unknown, fromPlayer: false);
        battle.Run(1f);
        var smoke = new List<Speck>();
        engine.Find("Top")!.Get<ParticleSystem>()!.Add(smoke, World.Current.View.Current!);
        Assert.NotEmpty(smoke);
        Assert.DoesNotContain(smoke, cloud => cloud.Position.Y > wreck.Position.Y + 100f && cloud.Position.Y < high - 100f);
    }

    /// <summary>The film begins much lower than the fight. The player's last missiles must not follow the boat down through the empty sky.</summary>
    [Fact]
    public void NoMissileFollowsTheFlyingBoatDown()
    {
        SceneObject boat = Show(Mission15Film.Mission, Lady);
        battle.Player.SetPose(boat.Position - new Vector3(0f, 0f, 1500f), Quaternion.Identity);
        MisBehaviorWrap missile = battle.Plane.MissileFire_Base(boat, battle.Player, 300f);
        battle.Run(1f);
        boat.Get<UnitWrap>()!.Damage("", 1e8f, DamageSource.Unknown, fromPlayer: false);
        battle.Run(MapCtl_Stroy_15.Landing, () => missile.missileBase.active);
        Assert.InRange(missile.Object.Position.Y, 1000f, 2000f);
    }

    /// <summary>All planes stand still during the film. Near the boat, they would hang in the sky above her.</summary>
    [Fact]
    public void NoPlaneHangsInTheSkyAboveTheLanding()
    {
        const float OutOfSight = 5000f;
        SceneObject boat = Show(Mission15Film.Mission, Lady), hunter = battle.AddPlane(1, Camps.Red, boat.Position + new Vector3(300f, 200f, 0f)).Object;
        boat.Get<UnitWrap>()!.Damage("", 1e8f, DamageSource.Unknown, fromPlayer: false);
        battle.Run(0.1f);
        Assert.True(BattleCamMgr.FromOutside);
        Assert.True(Vector3.Distance(BattleCamMgr.Instance.movieCam.Object.Position, hunter.Position) > OutOfSight);
    }

    /// <summary>A missile hits after the film's own turn in that frame, when its camera still stands somewhere else.</summary>
    [Fact]
    public void TheFlyingBoatIsInEveryPictureOfHerLanding()
    {
        SceneObject boat = Show(Mission15Film.Mission, Lady), wreck = boat.GetBelow<Remains>()!.Object;
        battle.Player.SetPose(boat.Position - new Vector3(0f, 0f, 1500f), Quaternion.Identity);
        battle.Plane.missilePropertyToAir.damageAddPercent = 1e6f;
        battle.Plane.MissileFire_Base(boat, battle.Player, 300f);
        int pictures = 0;
        battle.Run(8f, () =>
        {
            if (BattleCamMgr.FromOutside)
            {
                Vector3 seen = BattleCamMgr.Instance.movieCam.ToViewport(wreck.Position);
                Assert.True(seen is { X: > 0f and < 1f, Y: > 0f and < 1f, Z: > 0f and < 1000f }, $"picture {pictures} shows the boat at {seen}");
                pictures++;
            }
            return true;
        });
        Assert.True(pictures > 100, $"{pictures}");
    }

    /// <summary>The player's plane stands still, and would hang in the sky until the result opens.</summary>
    [Fact]
    public void TheFlyingBoatStaysInThePictureUntilTheResult()
    {
        Show(Mission15Film.Mission, Lady).Get<UnitWrap>()!.Damage("", 1e8f, DamageSource.Unknown, fromPlayer: false);
        battle.Run(MapCtl_Stroy_15.Landing);
        Messenger.Tell(new MissionEnded(true, 0, null, default));
        battle.Run(1f);
        Assert.True(BattleCamMgr.FromOutside);
    }

    [Fact]
    public void EnemiesAreThereWhenControlCountsThem()
    {
        const int Queue = 8;
        bool said = false;
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (_, _) => said = true);
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        new SceneObject("Run").Add<SurvivalShow>();
        Messenger.Tell(new SurvivalWaveBegan(Queue, 0, Record: false));
        battle.Run(4f);
        Assert.False(said);
        battle.AddPlane(1, Camps.Red, new Vector3(0f, 1500f, 3000f));
        battle.Run(0.1f);
        Assert.True(said);
    }

    [Fact]
    public void TheConvoyCarriesTheFlagOfWhichThePilotSpeaks()
    {
        const int Last = 19054;
        SceneObject lorry = Show(Mission19Film.Mission, Last);
        battle.Run(0.1f);
        Assert.NotNull(lorry.GetBelow<Remains>()!.Object.Find("Convoy flag"));
    }

    /// <summary>Control says "Lights off", but the lighthouses of mission 11 stay.</summary>
    [Fact]
    public void ALighthouseIsDarkWhenItsBeamIsOff()
    {
        new SceneObject("Lights").Add<LightShow>();
        SceneObject tower = UnitsCreator.CreateUnit(new UnitCreateInfo { specificType = UnitSpecificType.Lighthouse, misTgtType = MisTgtType.cantLock })!;
        battle.Run(0.1f);
        var meshes = new List<MeshRenderer>();
        tower.Collect(meshes);
        Assert.Contains(meshes, static mesh => mesh.Material.Glow > 0f);
        tower.Get<LighthouseUnitAction>()!.light.Object.Destroy();
        battle.Run(0.1f);
        Assert.All(meshes, static mesh => Assert.Equal(0f, mesh.Material.Glow));
    }

    SceneObject Show(int mission, int row)
    {
        battle.AddPlayer(new Vector3(0f, 1500f, 0f));
        battle.Run(0.5f);
        new SceneObject("Film").Add(MissionFilm.Of(mission)!);
        var order = new UnitCreateInfo { position = new Vector3(-5000f, 1400f, 3000f) };
        return FightUnitsInfo.Instance.CreateOnDate(order, MapStroyCombatMgr.Instance.GetById(row))!;
    }
}

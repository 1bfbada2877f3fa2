namespace Saltwing.Rehearsal;

/// <summary>A battle with the rules only: without screen, camera and sound.</summary>
public class Skirmish : IDisposable
{
    public const float Frame = 0.02f;

    readonly Session session;

    /// <param name="place">the land of the battle; None for open sea</param>
    public Skirmish(int seed = 1, TerrainNames place = TerrainNames.None)
    {
        session = new Session(new World(new WorldOptions { Repeatable = true, Seed = seed }));
        Battlefield.Furnish();
        new SceneObject("Fight").Add(new FightMgr { isReady = true }).Listen<WaveBegan>(begun => Wave = begun.Wave);
        if (place != TerrainNames.None)
        {
            Ground.Lay(Lands.Of(place), LandShaper.Shape(Lands.Of(place)));
            return;
        }
        var sea = new SceneObject("Sea") { Layer = FightConst.LAYER_WATER };
        sea.Add(new Collider { Shape = ColliderShape.Water });
        sea.Add<GorudTrigger>();
    }

    /// <summary>Prepares the land and the first plane of a planned battle, which starts with <see cref="Begin"/>.</summary>
    public Skirmish(BattlePlan plan, int seed = 1) : this(seed, plan.Terrain)
    {
        FightMgr.Inst!.Plan = plan;
        FightUnitsInfo.Instance.Pilot = new PlayerConfigure(Rows.FirstPlaneCode, default, Quaternion.Identity, "");
    }

    /// <summary>Prepares a mission of the story, or <see cref="MissionRun.Survival"/>.</summary>
    public static Skirmish OfMission(int mission) => new(MissionRun.PlanOf(mission).Plan);

    public World World => session.World;

    public TableSet Tables => session.Tables;

    public float Time { get; private set; }

    /// <summary>Id of the mission's wave that began last, or 0.</summary>
    public int Wave { get; private set; }

    public MyPlaneBehaviour? Player => FightUnitsInfo.Instance.Player.Exists() ? FightUnitsInfo.Instance.Player.Get<MyPlaneBehaviour>() : null;

    /// <summary>Starts the planned battle.</summary>
    public FightModelBase Begin()
    {
        FightMgr fight = FightMgr.Inst!;
        return fight.Object.Add(Missions.Create(fight.Plan.Mode, fight.Plan.Mission) ?? throw new ArgumentException($"there is no mission {fight.Plan}"));
    }

    /// <summary>Runs the battle for some seconds. A test can check something after each frame, and stop the run by returning false.</summary>
    public void Run(float seconds, Func<bool>? look = null, float frame = Frame)
    {
        for (float end = Time + seconds; Time < end - frame / 2f; Time += frame)
        {
            World.Step(frame);
            if (look is not null && !look())
                return;
        }
    }

    public void AddPlayer(Vector3 at, int special1 = 0, int special2 = 0, float pitch = 0f) => UnitsCreator.CreateRoomPlane(
        new PlayerConfigure(Rows.FirstPlaneCode, at, Space.Euler(pitch, 0f, 0f), "")
        {
            SpecialWeapon0 = special1, SpecialWeapon1 = special2, Manoeuvres = [4001, 4002, 4003, 4004],
        }, true);

    /// <summary>Changes the player's orders, as input from the keyboard would.</summary>
    public static void Order(Func<PilotOrders, PilotOrders> change)
    {
        PlayerPlaneCommondMgr pilot = PlayerPlaneCommondMgr.Inst;
        pilot.Obey(change(pilot.Orders));
    }

    /// <summary>Lets a simulated pilot fly the player's plane for one frame.</summary>
    public void Fly(Pilot pilot)
    {
        PlayerPlaneCommondMgr hands = PlayerPlaneCommondMgr.Inst;
        if (Player is { } plane)
            hands.Obey(pilot.Decide(plane, hands.Orders));
    }

    public UnitWrap AddPlane(int grade, Camps camp, Vector3 at, float heading = 0f) => UnitsCreator.CreateUnit(new UnitCreateInfo
    {
        specificType = UnitSpecificType.Planes, grade = grade, camp = camp, position = at, rotation = Space.Euler(0f, heading, 0f),
    })!.Get<UnitWrap>()!;

    /// <summary>Adds a plane without a pilot, which stays where a test puts it.</summary>
    public UnitWrap AddStill(int grade, Camps camp, Vector3 at, float heading = 0f)
    {
        UnitWrap plane = AddPlane(grade, camp, at, heading);
        plane.Get<PlaneAICtrl>()!.Enabled = false;
        return plane;
    }

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }
}

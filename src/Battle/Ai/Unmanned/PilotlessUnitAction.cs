/*
 * Builds, moves and destroys a group of drones that shares one record of HP. Swarm makes the body,
 * and OnAwake splits its drones into the lead, which is the first child, and the followers, which
 * OnUpdate then moves around the lead. When the unit dies, OnUpdate stops at zero HP, and Leave
 * switches off the pilot and bursts the drones one after another before the whole object goes.
 */
namespace Saltwing.Battle;

/// <summary>A swarm of drones that acts as one unit. Only the first drone's shots do damage; the others circle it, roll and fire tracers for show.</summary>
public sealed class PilotlessUnitAction : AIPlaneBehaviour
{
    public static new readonly UnitKind Kind = new(UnitType.AIPlane, UnitSpecificType.Pilotless)
    {
        Factory = new PilotlessUnitCreator(), Body = Swarm, Row = static grade => AiPlaneAttrMgr.Instance.tableData.Find(grade),
    };

    /// <summary>Name of the node that holds the drones.</summary>
    public const string Group = "Drones";

    const float OrbitRate = 50f, RollRate = 60f, BurstInterval = 0.1f;
    const int LongestRollWait = 10;

    sealed class Follower(SceneObject drone, Vector3 axis)
    {
        public readonly SceneObject Drone = drone;
        public readonly Vector3 Axis = axis;
        public float Wait, Roll;
    }

    readonly List<Follower> followers = [];
    SceneObject lead = null!;

    public override void Cannon()
    {
        FireBullet(Object, burstAtEnd: true);
        if (target.Exists())
        {
            foreach (Follower follower in followers)
                FakeBullet.Spawn(follower.Drone.Position, target.Position + Beside(), true);
        }
        Messenger.BroadcastEvent(Constant.AICannonFire);
    }

    public override void Missile() { }

    protected override void OnAwake()
    {
        IReadOnlyList<SceneObject> group = Object.FindDeep(Group)!.Children;
        // Relies on Swarm placing the first drone at the centre, because the others orbit this
        // one.
        lead = group[0];
        foreach (SceneObject drone in group.Skip(1))
            followers.Add(new(drone, World.Chance.InSphere()));
    }

    protected override void OnUpdate()
    {
        if (lead is null || unitProperty.Hp <= 0f)
            return;
        foreach (Follower follower in followers)
        {
            follower.Drone.Orbit(lead.Position, follower.Axis, OrbitRate * Clock.Delta);
            Vector3 angles = lead.EulerAngles;
            // Set after the orbit, so that a follower faces the same way as the lead, apart from
            // its own roll, wherever it is on its circle.
            follower.Drone.Rotation = Space.Euler(angles with { Z = angles.Z + RollOf(follower) });
        }
    }

    protected override void Leave()
    {
        if (LastDamage == DamageSource.Clear)
        {
            Object.Destroy();
            return;
        }
        if (Get<PlaneAICtrl>() is { } pilot)
            pilot.Enabled = false;
        Run(BurstOneByOne());
    }

    static SceneObject Swarm()
    {
        const int Size = 5;
        const float Radius = 20f;
        SceneObject swarm = UnitBody.Build("Swarm", new Vector3(30f, 12f, 30f));
        var group = new SceneObject(Group, new SceneObject(PlaneAICtrl.BankPivot, swarm));
        for (int i = 0; i < Size; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / (Size - 1));
            // Drone 0 is the lead in the middle. The other four stand a quarter turn apart on a
            // flattened ring: drone 1 at (20, 0, 0), drone 2 at (0, -8, -20).
            new SceneObject("Drone", group).LocalPosition = i == 0 ? Vector3.Zero : new Vector3(sin, cos * 0.4f, cos) * Radius;
        }
        swarm.Add<PlaneAICtrl>();
        return swarm;
    }

    /// <summary>Roll angle of a drone, which waits for some seconds and then rolls once.</summary>
    float RollOf(Follower follower)
    {
        // Wait starts at 0, so the first roll begins at once. A roll takes 360 / 60 = 6 seconds,
        // during which Wait just sinks further below zero; a new wait is drawn only when the roll
        // is complete.
        if ((follower.Wait -= Clock.Delta) > 0f)
            return 0f;
        follower.Roll += RollRate * Clock.Delta;
        if (follower.Roll < 360f)
            return follower.Roll;
        follower.Roll = 0f;
        follower.Wait = World.Chance.Range(0, LongestRollWait);
        return 0f;
    }

    Vector3 Beside()
    {
        Chance chance = World.Chance;
        return new Vector3(chance.Range(0f, 30f), chance.Range(0f, 50f), chance.Range(0f, 30f));
    }

    /// <summary>
    /// With five drones, the bursts come at about 0, 0.1, 0.2, 0.3 and 0.4 seconds, and the unit is
    /// destroyed at 0.5.
    /// </summary>
    IEnumerator<Wait> BurstOneByOne()
    {
        foreach (SceneObject drone in lead.Parent!.Children)
        {
            drone.Active = false;
            BurstMgr.Instance.ArtilleryShellToSkyExplosion(drone.Position);
            yield return BurstInterval;
        }
        Object.Destroy();
    }
}

namespace Saltwing.Battle;

/// <summary>The drones that attack the ship, and the friendly plane that arrives later.</summary>
public sealed partial class MapCtl_Stroy_3
{
    /// <summary>Seconds left on the clock when the first swarms are followed by the next wave.</summary>
    const float MoreDrones = 90f;

    /// <summary>Area around the ship in which drones and friends fight, and their heights above her.</summary>
    static readonly Vector3 attackRange = new(1000f, 2000f, 1000f);
    const float DronesAbove = 1000f, FriendAbove = 800f;

    const float ReplacedAfter = 15f, ReplacedAbove = 700f;
    const int ReplacedAside = 800, Pim = 3032;

    readonly List<SceneObject> shipAttackers = [];
    SceneObject? allyPlane;

    protected override void TickWaveTimer(bool step)
    {
        base.TickWaveTimer(step);
        if (currentWave == Drones && step && waveTimeLeft <= MoreDrones)
            NextWave();
    }

    /// <summary>In the wave HoldOn, the end of the time limit brings a friendly plane instead of a defeat.</summary>
    protected override void OnTimeOver()
    {
        if (currentWave != HoldOn)
        {
            base.OnTimeOver();
            return;
        }
        CallAlly();
        EndWave();
    }

    void SendAgainstShip(SceneObject drone)
    {
        PlaneAICtrl pilot = drone.Get<PlaneAICtrl>()!;
        pilot.SetRangeToTarget(ship!, attackRange, DronesAbove);
        pilot.SetSpecificTarget(ship);
        shipAttackers.RemoveAll(static one => !one.Exists());
        shipAttackers.Add(drone);
        allyPlane?.Get<PlaneAICtrl>()?.SetSpecificTarget(shipAttackers);
    }

    /// <summary>Replaces a drone that has been shot down, after some seconds.</summary>
    IEnumerator<Wait> FirstWaveCreatorUAV(UnitBehaviour dead)
    {
        int grade = dead.grade;
        yield return ReplacedAfter;
        if (currentWave == EightDoors || !isRunning || !ship.Exists())
            yield break;
        Vector3 place = ship.Position + new Vector3(Aside(), ReplacedAbove, Aside());
        SceneObject? drone = UnitsCreator.CreateUnit(new UnitCreateInfo
        {
            specificType = UnitSpecificType.Pilotless, grade = grade, position = place, rotation = Space.Look(ship.Position - place),
        });
        if (drone is not null)
            SendAgainstShip(drone);

        float Aside() => World.Chance.Range(-ReplacedAside, ReplacedAside);
    }

    void CallAlly()
    {
        allyPlane = SpawnCombatUnit(MapStroyCombatMgr.Instance.GetById(Pim), 0);
        if (allyPlane?.Get<PlaneAICtrl>() is not { } pilot)
            return;
        pilot.SetSpecificTarget(shipAttackers);
        pilot.SetRangeToTarget(ship!, attackRange, FriendAbove);
    }
}

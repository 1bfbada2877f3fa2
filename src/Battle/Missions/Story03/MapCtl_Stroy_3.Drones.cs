namespace Saltwing.Battle;

/// <summary>The drones that want the ship, and the friend who comes late because of his soup.</summary>
public sealed partial class MapCtl_Stroy_3
{
    /// <summary>The clock of the first swarms moves them on here.</summary>
    const float MoreDrones = 90f;

    /// <summary>How far from the ship drones and friends fight, and how high above her.</summary>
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

    /// <summary>A player who has held out so long gets help.</summary>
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

    /// <summary>For each one that falls, another comes.</summary>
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

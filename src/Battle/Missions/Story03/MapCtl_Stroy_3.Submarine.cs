namespace Saltwing.Battle;

/// <summary>The submarine with sand on its deck. It follows the ship, sends scouts, and comes up at last with all its doors open.</summary>
public sealed partial class MapCtl_Stroy_3
{
    const int Scouts = 3;
    const float DiveSeconds = 1.1f, LaunchDelay = 5f;

    /// <summary>Along the ship's way, to her left and right.</summary>
    static readonly Vector2[] submarineWaypoints = [new(-4900, 2850), new(-3700, 4700), new(-2700, 2850), new(-1900, 4700)];

    /// <summary>Where it comes up for good.</summary>
    static readonly Vector3 last = new(-700f, 45f, 4700f);

    /// <summary>The doors along the deck.</summary>
    static readonly Vector3[] weakPointOffsets =
    [
        new(0, -13, 230), new(28, -13, 91), new(28, -13, -66), new(19, -13, -212),
        new(-28, -13, 91), new(-28, -13, -66), new(-19, -13, -212), new(0, -13, -365),
    ];

    SubmarineUnitAction? submarine;
    Routine? leg;
    int liveUavs, nextWaypoint;

    protected override void OnStarted()
    {
        this.Listen(Constant.MSG_SubmarineCreatorUAV, OnUavLaunch);
        this.Listen(FightConst.UNIT_DEAD, unit => liveUavs -= unit.unitAction.specificType == UnitSpecificType.UAV ? 1 : 0);
        base.OnStarted();
    }

    /// <summary>It cannot be sunk yet.</summary>
    void WakeSubmarine()
    {
        if (submarine is null)
            return;
        submarine.SetLockHp(submarine.unitProperty.Hp);
        submarine.CreatorUAV(0f, Scouts, moveDownAfter: true);
        submarine.isInterrupt = true;
    }

    /// <summary>It moves on when all its scouts are lost.</summary>
    void StepSubmarine()
    {
        if (!submarine.Exists() || currentWave == EightDoors || liveUavs > 0 || leg is { Running: true })
            return;
        submarine.doAttack = false;
        if (!submarine.isCreatorUAV)
            leg = Run(SubmarineMove(submarine));
    }

    IEnumerator<Wait> SubmarineMove(SubmarineUnitAction boat)
    {
        boat.MoveDown();
        yield return DiveSeconds;
        Vector2 aim = submarineWaypoints[nextWaypoint];
        nextWaypoint = (nextWaypoint + 1) % submarineWaypoints.Length;
        while (boat.Exists() && new Vector3(aim.X, boat.Object.Position.Y, aim.Y) is var there && boat.Object.Position != there)
        {
            boat.Object.Rotation = Space.RotateTowards(boat.Object.Rotation, Space.Look(there - boat.Object.Position), ShipTurnRate * 4f * Clock.Delta);
            boat.Object.Position = Space.MoveTowards(boat.Object.Position, there, boat.unitProperty.MaxSpeed * Clock.Delta);
            yield return Wait.Frame;
        }
        if (boat.Exists())
            OnSubmarineMoveEnd(boat);
    }

    /// <summary>Up for its scouts, and down again.</summary>
    static void OnSubmarineMoveEnd(SubmarineUnitAction boat) => boat.CreatorUAV(LaunchDelay, Scouts, moveDownAfter: true);

    /// <summary>Scouts only watch the ship, and show her to the submarine.</summary>
    void OnUavLaunch(Vector3 place)
    {
        if (currentWave == EightDoors)
            return;
        var order = new UnitCreateInfo { specificType = UnitSpecificType.UAV, grade = 1, position = place, doAttack = false };
        if (UnitsCreator.CreateUnit(order)?.Get<UnitWrap>()?.unitAction is not UAVUnitAction uav)
            return;
        uav.SetScoutTrans(ship);
        uav.parentAction = submarine;
        liveUavs++;
    }

    void PrepareFinalWave()
    {
        leg?.Stop();
        foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
        {
            if (enemy.unitAction.specificType is UnitSpecificType.Pilotless or UnitSpecificType.UAV)
                enemy.Clear();
        }
        if (submarine is null)
            return;
        submarine.isInterrupt = false;
        submarine.StopCreatorUAV();
        submarine.SetIsEtc(false);
        submarine.MoveDown();
    }

    IEnumerator<Wait> SevenWave()
    {
        PrepareFinalWave();
        yield return Wait.For(FirstWave());
        // it goes under water where it will come up, before the player can see it
        yield return 2.6f;
        if (!submarine.Exists())
        {
            EndWave();
            yield break;
        }
        submarine.unitManager.Jump(last with { Y = submarine.Object.Position.Y }, Space.Euler(0f, 90f, 0f));
        submarine.SetLockHp(UnitBehaviour.NoLock);
        submarine.MoveUp();
        yield return DiveSeconds;
        submarine.unitManager.targetManager!.targetType = MisTgtType.cantLock;
        submarine.SetWeakness(weakPointOffsets);
        submarine.doAttack = true;
        allyPlane?.Get<PlaneAICtrl>()?.SetSpecificTarget(submarine.Object);
    }
}

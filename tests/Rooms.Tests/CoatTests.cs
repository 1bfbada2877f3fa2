namespace Saltwing.Rooms.Tests;

/// <summary>The parts of a plane must also affect the players who chase it.</summary>
public sealed class CoatTests
{
    sealed class Owner(int coating) : IPlayerState
    {
        public int PartLevel(int planeId, int part) => (PlaneUpGradeType)part == PlaneUpGradeType.Coating ? coating : 0;
    }

    /// <summary>Two planes fly at each other until the first has locked the other.</summary>
    [Fact]
    public void OtherPlayersMustComeNearerToLockAPlaneWithAGoodCoating()
    {
        float[] seen = [.. new[] { 0, 15 }.Select(static level =>
        {
            using var match = new Match(2, 2, account: new Owner(level));
            foreach (SeatedPlayer pilot in match.Pilots)
                pilot.Flies = false;
            float distance = 0f;
            match.Run(30, () =>
            {
                match.Pilots[0].World.Enter();
                if (match.Pilots[0].Plane is not { } plane || FightUnitsInfo.Instance.enemyUnitMangerList is not [{ targetManager: { } target }])
                    return true;
                distance = Vector3.Distance(plane.Object.Position, target.Object.Position);
                return target.GetLockState() == MisLockState.unlock;
            });
            return distance;
        })];
        Assert.InRange(seen[1] / seen[0], 0.7f, 0.85f);
    }

    /// <summary>Otherwise the target would see the missile miss and be hit by it.</summary>
    [Fact]
    public void AMissileFollowsAPlaneAsTightlyOnBothMachines()
    {
        using var match = new Match(2, 2, plane: "1015");
        match.Run(5);
        match.Pilots[1].World.Enter();
        float seen = FightUnitsInfo.Instance.enemyUnitMangerList[0].unitAction.unitProperty.MissileTurnReduce;
        match.Pilots[0].World.Enter();
        Assert.Equal(seen, match.Pilots[0].Plane!.planeProperty.MissileTurnReduce);
        Assert.True(seen > 0f);
    }

    /// <summary>
    /// The chased player boosts and turns as hard as possible when the missile is launched. From the greater distance, the speed of a Swift alone would not be
    /// enough.
    /// </summary>
    [Theory]
    [InlineData("1012", 600f, true)]
    [InlineData("1012", 1070f, true)]
    [InlineData("1015", 600f, true)]
    [InlineData("1015", 1070f, false)]
    public void ASwiftEscapesOtherPlayersMissiles(string plane, float distance, bool isHit)
    {
        using var match = new Match(2, 2, plane: plane);
        (SeatedPlayer hunted, SeatedPlayer hunter) = (match.Pilots[0], match.Pilots[1]);
        hunted.Flies = hunter.Flies = false;
        match.Run(30, () => PlaneOf(hunted) is not { } one || PlaneOf(hunter) is not { } other
            || Vector3.Distance(one.Object.Position, other.Object.Position) > distance);
        (MyPlaneBehaviour prey, MyPlaneBehaviour chaser) = (PlaneOf(hunted)!, PlaneOf(hunter)!);

        // the planes have flown at each other; now the target flies away, with the hunter right behind it
        prey.Object.Rotation = chaser.Object.Rotation;
        match.Run(3, () =>
        {
            chaser.Object.SetPose(prey.Object.Position - prey.Object.Forward * distance, prey.Object.Rotation);
            return true;
        });
        Order(hunter, new PilotOrders { Missiles = 1 });
        Order(hunted, new PilotOrders { Stick = Vector2.UnitX, Speed = SpeedCtrlType.up });
        Assert.Single(chaser.targetLockerManager.GetAirTargets()!);
        match.Run(9);
        Assert.Equal(isHit, prey.ShieldPercent() < 1f);

        static MyPlaneBehaviour? PlaneOf(SeatedPlayer who)
        {
            who.World.Enter();
            return who.Plane;
        }

        static void Order(SeatedPlayer who, PilotOrders orders)
        {
            who.World.Enter();
            PlayerPlaneCommondMgr.Inst.Obey(orders);
        }
    }
}

namespace Saltwing.Rooms.Tests;

/// <summary>What a plane is built of counts for those who chase it, too.</summary>
public sealed class CoatTests(Xunit.Abstractions.ITestOutputHelper output)
{
    sealed class Owner(int coating) : IPlayerState
    {
        public int PartLevel(int planeId, int part) => (PlaneUpGradeType)part == PlaneUpGradeType.Coating ? coating : 0;
    }

    /// <summary>Two planes fly at each other until the first has locked the other.</summary>
    [Fact]
    public void AGoodCoatMustBeSeenFromNearerByOtherPlayersToo()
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

    /// <summary>Otherwise the one who is hunted sees a missile fly past that hits him.</summary>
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

    /// <summary>Both have missiles and dodge them. Two equal pilots hit each other; a Swift is hit much less.</summary>
    [Fact]
    public void ASwiftEscapesOtherPlayersMissiles()
    {
        (float kestrel, float swift) = (Hits("1012"), Hits("1015"));
        Assert.True(kestrel > 0.3f && swift < kestrel / 2f, $"{kestrel:0.00} of the missiles hit a Kestrel, and {swift:0.00} a Swift");

        float Hits(string plane)
        {
            int launched = 0, hits = 0;
            for (int seed = 1; seed <= 4; seed++)
            {
                using var match = new Match(2, 2, seed: seed, plane: plane);
                (SeatedPlayer hunted, SeatedPlayer hunter) = (match.Pilots[0], match.Pilots[1]);
                hunter.World.Enter();
                FightMgr.Inst!.Listen<MissileLaunched>(shot => launched += shot.Kind == hunter.Plane?.missilePropertyToAir ? 1 : 0);
                FightMgr.Inst!.Listen(Constant.UNIT_HP_DAMAGED, unit => hits += unit.unitAction.LastDamage == DamageSource.Missile ? 1 : 0);
                match.Run(180, () => hunted.Result is null);
            }
            output.WriteLine($"{plane}: {hits} of {launched}");
            return (float)hits / launched;
        }
    }
}

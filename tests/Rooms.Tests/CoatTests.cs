namespace Saltwing.Rooms.Tests;

/// <summary>What a plane is built of counts for those who chase it, too.</summary>
public sealed class CoatTests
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
}

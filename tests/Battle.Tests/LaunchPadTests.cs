/*
 * Destroys in mission 13 all enemies numbered below the launch pads until the planes that the pads
 * send appear, then follows those planes for 90 s and checks that none climbs above the ceiling,
 * with three seeds.
 */
namespace Saltwing.Battle.Tests;

public sealed class LaunchPadTests
{
    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    [InlineData(15)]
    public void ItsPlanesStayWhereThePlayerCanFollowThem(int seed)
    {
        const int Seconds = 90, Pads = 13021, Sent = 13091;
        using Skirmish field = new Skirmish(MissionRun.PlanOf(13).Plan, seed);
        FightMgr.Inst!.Show = new Steadfast();
        field.Begin();
        List<UnitWrap> enemies = FightUnitsInfo.Instance.enemyUnitMangerList;
        field.Run(60f, () =>
        {
            enemies.FindAll(static enemy => enemy.unitAction.combatId < Pads).ForEach(static enemy => enemy.Damage("", 1e6f, DamageSource.Missile, true));
            return !enemies.Exists(static enemy => enemy.unitAction.combatId == Sent);
        });
        float highest = 0f;
        // Counts each plane once per frame. Without this count, `highest` would stay 0 and pass
        // even if no plane had flown.
        int seen = 0;
        field.Run(Seconds, () =>
        {
            foreach (UnitWrap plane in enemies.FindAll(static enemy => enemy.unitAction.combatId == Sent))
                (seen, highest) = (seen + 1, MathF.Max(highest, plane.Object.Position.Y));
            return true;
        });
        Assert.True(seen > 0);
        Assert.InRange(highest, 0f, TerrainFlyRange.maxHeigh);
    }
}

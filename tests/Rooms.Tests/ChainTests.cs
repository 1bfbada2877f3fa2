/*
 * Sets up a four-player match in which player 0 chases player 1, fires one chain missile and lets
 * it fly for 1.5 seconds. The tests then raise hit reports by hand and check the results that the
 * room sends back. xUnit builds a new instance for each case, so missile and jump count start
 * afresh.
 */
using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

/// <summary>The first of four players has fired a chain missile at the second.</summary>
public sealed class ChainTests : IDisposable
{
    const int Stone = 5000012;

    readonly Match match = new(0, 4, guests: 4, special1: Stone);
    readonly RawPlayer[] all;
    readonly int missile;

    public ChainTests()
    {
        all = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        Fly(1);
        // Only flying closes the gap, so the loop ends once the planes are within 1300 of each
        // other.
        while (Vector3.Distance(all[0].Place, all[1].Place) > 1300f)
            Fly(0.25);
        missile = all[0].Client.ActorNumber * 1000 + 500;
        string payload = new NetChainMisPro { misPro = new ChainiMisAttribute { id = $"{Stone}", speed = 100f }, viewID = missile }.ToString();
        all[0].Client.Raise(new ChainMissileRemote
        {
            viewId = all[0].View, missileViewId = missile, payload = payload, muzzlePosition = all[0].Place, serverTime = match.Net.Now,
        });
        Fly(1.5);
    }

    public void Dispose() => match.Dispose();

    /// <summary>Two machines report the same hit. It must cause damage once, and the missile must jump once.</summary>
    [Fact]
    public void AHitThatBothSidesReportCountsOnce()
    {
        Report(all[0], all[1], 0);
        Report(all[1], all[1], 0);
        Fly(0.5);
        Assert.NotEqual(0, Assert.Single(all[1].All<ChainMissileHitResult>()).nextTargetViewId);
    }

    /// <summary>As in a battle against the computer.</summary>
    [Fact]
    public void EachJumpLosesTheSameDamage()
    {
        for (int jumps = 0; jumps < 3; jumps++)
        {
            // Jumps 0, 1 and 2 strike players 1, 3 and 1, so a plane can be struck again.
            RawPlayer victim = all[jumps % 2 == 0 ? 1 : 3];
            Report(victim, victim, jumps);
            Fly(1.5);
        }
        float[] damage = [.. all[0].All<ChainMissileHitResult>().Select(static hit => hit.damage)];
        // Each jump loses 0.2 of the first damage; a factor of 0.8 would give 0.64 third.
        Assert.Equal([1f, 0.8f, 0.6f], damage.Select(one => MathF.Round(one / damage[0], 2)));
    }

    void Fly(double seconds)
    {
        for (int i = 0; i < seconds * PoseSamples.Rate; i++)
        {
            foreach (RawPlayer player in all)
                player.Step();
            match.Run(1.0 / PoseSamples.Rate);
        }
    }

    /// <summary>
    /// The jump count must match the jumps already made, starting at 0.
    /// </summary>
    void Report(RawPlayer teller, RawPlayer victim, int jumps) => teller.Client.Raise(new ChainMissileHit
    {
        hit = true, fireId = all[0].Who.User, missileViewId = missile, fromShooter = teller == all[0], targetId = victim.View, targetKind = 1,
        targetPos = victim.Place, serverTime = match.Net.Now, chainedCount = jumps,
    });
}

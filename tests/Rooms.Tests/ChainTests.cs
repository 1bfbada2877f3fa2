using Saltwing.Rooms;

namespace Saltwing.Rooms.Tests;

public sealed class ChainTests
{
    const int Stone = 5000012;

    /// <summary>Two machines report the same hit. It must cause damage once, and the missile must jump once.</summary>
    [Fact]
    public void AHitThatBothSidesReportCountsOnce()
    {
        using var match = new Match(0, 4, guests: 4, special1: Stone);
        RawPlayer[] all = [.. match.Plan.Fighters.Select(who => new RawPlayer(match, who))];
        RawPlayer shooter = all[0], victim = all[1];
        void Fly(double seconds)
        {
            for (int i = 0; i < seconds * PoseSamples.Rate; i++)
            {
                foreach (RawPlayer player in all)
                    player.Step();
                match.Run(1.0 / PoseSamples.Rate);
            }
        }

        Fly(1);
        while (Vector3.Distance(shooter.Place, victim.Place) > 1300f)
            Fly(0.25);
        int missile = shooter.Client.ActorNumber * 1000 + 500;
        string payload = new NetChainMisPro { misPro = new ChainiMisAttribute { id = $"{Stone}", speed = 100f }, viewID = missile }.ToString();
        shooter.Client.Raise(new ChainMissileRemote
        {
            viewId = shooter.View, missileViewId = missile, payload = payload, muzzlePosition = shooter.Place, serverTime = match.Net.Now,
        });
        Fly(1.5);
        foreach (RawPlayer teller in (RawPlayer[])[shooter, victim])
        {
            teller.Client.Raise(new ChainMissileHit
            {
                hit = true, fireId = shooter.Who.User, missileViewId = missile, fromShooter = teller == shooter, targetId = victim.View, targetKind = 1,
                targetPos = victim.Place, serverTime = match.Net.Now,
            });
        }
        Fly(0.5);
        Assert.NotEqual(0, Assert.Single(victim.All<ChainMissileHitResult>()).nextTargetViewId);
    }
}

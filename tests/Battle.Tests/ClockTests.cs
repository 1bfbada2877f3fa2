/*
 * Plays mission 12 with an idle plane that is kept alive, destroys the first enemy in the list on
 * each frame until the rocket's wave, then hits the rocket just before the timer ends or never,
 * and compares the reported end and the wave reached.
 */
namespace Saltwing.Battle.Tests;

/// <summary>The rocket must be shot down in time. The last second still counts.</summary>
public sealed class ClockTests
{
    const int Mission = 12, RocketWave = 11202;

    [Theory]
    [InlineData(0.3f, false)]
    [InlineData(-1f, true)]
    public void TheLastSecondCounts(float before, bool lost)
    {
        using Skirmish field = Skirmish.OfMission(Mission);
        FightMgr fight = FightMgr.Inst!;
        MissionEnded? end = null;
        float left = 0f;
        fight.Listen<MissionEnded>(told => end = told);
        Messenger.AddEventListener(Constant.WAVE_TIMER, seconds => left = seconds);
        field.Begin();
        field.Run(200f, () =>
        {
            // keep the idle plane away from the rising rocket
            if (field.Player is { } plane)
            {
                plane.SetLockHp(plane.planeProperty.Hp);
                plane.Object.Position = new Vector3(3000f, 1500f, -6000f);
            }
            // The rocket is hit only when the timer is above zero and below `before`. With 0.3
            // that is the last 0.3 s. With −1 no number fits both, so the time runs out.
            if (FightUnitsInfo.Instance.enemyUnitMangerList is [var enemy, ..] && (field.Wave < RocketWave || left is > 0f && left < before))
                enemy.Damage("", 1e6f, DamageSource.Missile, true);
            return end is null && field.Wave <= RocketWave;
        });
        Assert.Equal(lost ? new MissionEnded(false, 6, null, Defeat.Time) : null, end);
        Assert.Equal(lost ? RocketWave : RocketWave + 1, field.Wave);
    }
}

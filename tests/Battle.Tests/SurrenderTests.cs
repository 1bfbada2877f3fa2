/*
 * Plays mission 18 up to its decision and on through the closing dialogue. The dialogue listener
 * stands in for the screen: it records each line and lets the next follow after the spoken
 * duration. Enemies are destroyed once a second until the mission is decided; then a missile is
 * fired at the player, whose hull and shield must stay whole while the last lines are heard.
 */
namespace Saltwing.Battle.Tests;

/// <summary>The last dialogue of a battle must be heard to its end, and nobody may shoot at the player meanwhile.</summary>
public sealed class SurrenderTests
{
    const int Bream = 18052, LastWing = 18051, Ace = 4005;
    const int Tablecloth = 1180502, Welcome = 1180504;

    [Fact]
    public void AFleetThatNobodyHasHurtGivesUpWithItsLastWing()
    {
        using Skirmish field = Skirmish.OfMission(18);
        FightMgr fight = FightMgr.Inst!;
        var said = new List<int>();
        Messenger.AddEventListener(Constant.DIALOGUE_LINE, (spoken, then) =>
        {
            said.Add(spoken.storyId);
            if (then is not null)
                fight.After(spoken.duration, () => fight.Run(then));
        });
        var mission = (StoryMission)field.Begin();
        bool toldEarly = false;
        // The win must be announced while the mission still runs, since its last lines are yet to
        // be spoken.
        fight.Listen<MissionWon>(_ => toldEarly = mission.isRunning);
        List<UnitWrap> Enemies(int row) => FightUnitsInfo.Instance.enemyUnitMangerList.FindAll(unit => unit.unitAction.combatId == row);
        for (int step = 0; step < 200 && !mission.IsDecided; step++)
        {
            foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList.ToArray())
            {
                // Until a Bream appears, every enemy is destroyed. From then on only the last wing
                // is, which leaves the Bream unhurt.
                if (enemy.Exists() && (Enemies(Bream).Count == 0 || enemy.unitAction.combatId == LastWing))
                    enemy.Damage("", 1e6f, DamageSource.Missile, true);
            }
            field.Run(1f);
        }
        Assert.True(mission.IsDecided && toldEarly);
        Assert.True(Assert.Single(Enemies(Bream)).unitAction.isParalysis);
        Assert.All(FightUnitsInfo.Instance.enemyUnitMangerList, static unit => Assert.False(unit.CanLocked(MisTgtType.air), $"{unit} is still a target"));

        SceneObject player = FightUnitsInfo.Instance.Player!;
        UnitAttribute plane = player.Get<UnitWrap>()!.unitAction.unitProperty;
        float whole = plane.Hp + plane.Shield;
        // The ace starts 400 behind the player with the same heading, so its missile has a clear
        // chase.
        UnitWrap ace = field.AddPlane(Ace, Camps.Red, player.Position - player.Forward * 400f, player.EulerAngles.Y);
        ((PlaneBehaviour)ace.unitAction).MissileFire_Base(player, ace.Object, 600f);
        field.Run(15f);
        Assert.Equal(whole, plane.Hp + plane.Shield);
        field.Run(15f, () => mission.isRunning);
        Assert.Equal([Tablecloth, Tablecloth + 1, Welcome], said[^3..]);
    }
}

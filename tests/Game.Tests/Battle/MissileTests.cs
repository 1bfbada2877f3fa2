/*
 * Checks that homing missiles hit, lose their target and announce themselves as they should. The
 * tests step the battle themselves, so the length of a frame is part of what they test. Shots go
 * out through MissileFire_Base or the enemy's own Missile, and the outcome is read from the texts
 * told through BATTLE_INFO or from the player's Hp. Target puts the player back at the same place
 * before it adds a unit, so its offsets are measured from there.
 */
namespace Saltwing.Game.Tests;

public sealed class MissileTests : IDisposable
{
    static readonly Vector3 place = new(0f, 1500f, -3000f);

    readonly BattleStage battle = new();
    readonly List<int> told = [];

    public MissileTests()
    {
        battle.AddPlayer(place);
        battle.Run(0.5f);
        Messenger.AddEventListener(Constant.BATTLE_INFO, told.Add);
    }

    public void Dispose() => battle.Dispose();

    /// <summary>Targets cross at up to full speed. A low frame rate must not make them safer.</summary>
    [Theory]
    [InlineData(20f)]
    [InlineData(30f)]
    [InlineData(60f)]
    public void MissilesHitAtAnyFrameRate(float pictures)
    {
        foreach (float speed in (float[])[60f, 130f, 200f])
        {
            UnitWrap target = Target(new Vector3(-200f, 0f, 700f), 120f);
            Launch(target);
            Fly(1f / pictures, target, speed);
            Assert.Equal([HitPage.Hit], told);
            // The next speed uses the same battle, so the old target must go and the list must be
            // empty, or the next comparison would see two hits.
            target.Damage("", 1e6f, DamageSource.Clear, false);
            told.Clear();
        }
    }

    /// <summary>The player's plane is the smallest target. A computer that is too slow needs twice the time for some frames.</summary>
    [Theory]
    [InlineData(20f, false)]
    [InlineData(60f, false)]
    [InlineData(60f, true)]
    public void ThePlayerIsHitFromTheSideAtAnyFrameRate(float pictures, bool stutters)
    {
        UnitWrap enemy = Target(new Vector3(900f, 0f, 500f), -90f);
        ((PlaneBehaviour)enemy.unitAction).MissileFire_Base(battle.Player, enemy.Object, 300f);
        float hp = battle.Plane.planeProperty.Hp;
        // This ends at the first loss of Hp. At 60 frames per second it allows 300 frames, which
        // are 5 seconds, or 6.25 seconds when each fourth frame takes twice as long.
        for (int frame = 0; frame < 5f * pictures && battle.Plane.planeProperty.Hp == hp; frame++)
            battle.World.Step((stutters && frame % 4 == 0 ? 2f : 1f) / pictures);
        Assert.True(battle.Plane.planeProperty.Hp < hp);
    }

    [Fact]
    public void AMissileThatWouldHaveToTurnTooFarFliesOnAlone()
    {
        UnitWrap target = Target(new Vector3(0f, 0f, 500f), 0f);
        battle.Plane.missilePropertyToAir.limitAngle = 20f;
        Launch(target);
        MisBehaviorWrap missile = FightMgr.Inst!.blueMissiles[0];
        battle.Run(0.3f);
        Assert.Same(target.Object, missile.target);
        // The target jumps 300 to the side and 100 ahead, about 72 degrees off the course and far
        // beyond the limit of 20.
        target.Object.Position = missile.Object.Position + new Vector3(300f, 0f, 100f);
        battle.Run(1.5f);
        Assert.Null(missile.target);
        Assert.Equal([HitPage.Missed], told);
        Vector3 heading = missile.Object.Forward;
        battle.Run(1f);
        Assert.Equal(heading, missile.Object.Forward);
        battle.Run(battle.Plane.missilePropertyToAir.survivalTime);
        Assert.Empty(FightMgr.Inst.blueMissiles);
        // The end of the missile's life must not be told as a second miss.
        Assert.Equal([HitPage.Missed], told);
    }

    /// <summary>The warning sounds and the radar depend on this event.</summary>
    [Fact]
    public void ThePlayerHearsAMissileComeCloser()
    {
        var distances = new List<float>();
        Messenger.AddEventListener(FightConst.MISSILE_INCOMING, w => distances.Add(w.squaredDistance));
        var enemy = (AIPlaneBehaviour)Target(new Vector3(0f, 0f, 1500f), 180f).unitAction;
        enemy.target = battle.Player;
        enemy.Missile();
        float hp = battle.Plane.planeProperty.Hp;
        battle.Run(6f, () => battle.Plane.planeProperty.Hp == hp);
        Assert.True(battle.Plane.planeProperty.Hp < hp);
        // The event carries squared distances, so the last one must be less than 30 away.
        Assert.True(distances.Count > 20 && distances[^1] < 30f * 30f);
        Assert.Equal(distances.OrderDescending(), distances);
    }

    UnitWrap Target(Vector3 from, float heading)
    {
        battle.Player.SetPose(place, Quaternion.Identity);
        UnitWrap unit = battle.AddStill(3, Camps.Red, place + from, heading);
        return unit;
    }

    void Launch(UnitWrap target) => battle.Plane.MissileFire_Base(target.Object, battle.Player, battle.Plane.Speed());

    void Fly(float frame, UnitWrap target, float speed)
    {
        for (float time = 0f; time < 9f && FightMgr.Inst!.blueMissiles.Count > 0; time += frame)
        {
            // The way per frame grows with the length of the frame, so the target crosses equally
            // fast at any frame rate.
            target.Object.Position += target.Object.Forward * (speed * frame);
            battle.World.Step(frame);
        }
    }
}

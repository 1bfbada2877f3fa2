/*
 * Adds the effects of rocket hits to StraightShot, which flies the rocket, sorts its contacts and
 * returns it to the pool. Init only loads the values; until Move is called, the base neither
 * advances the rocket nor accepts a contact.
 */
namespace Saltwing.Battle;

/// <summary>A rocket. It flies and hits like a large round, and explodes.</summary>
public sealed class RocketShellBehaviour : StraightShot
{
    public void Init(UnitBehaviour shooter, RocketShellAttribute attr) =>
        Load(shooter, attr.speed, attr.flyTime, attr.bulletSize, attr.GetDamage());

    protected override void HitThing(SceneObject thing, Vector3 here)
    {
        if (thing.Layer == FightConst.LAYER_WATER)
        {
            BurstMgr.Instance.C_WaterExplosion(here with { Y = thing.Position.Y + 1f });
            return;
        }
        BurstMgr.Instance.RocketShellBomb(here);
        // Only these two layers have a sound here; other things that are hit get the explosion
        // alone.
        if (thing.Layer is FightConst.LAYER_TERRAIN or FightConst.LAYER_16)
            Messenger.Tell(new Heard(thing.Layer == FightConst.LAYER_TERRAIN ? SoundKey.RocketHitTerrain : SoundKey.RocketHitScenery, here));
    }

    protected override void HitWall(Vector3 here)
    {
        BurstMgr.Instance.RocketShellBomb(here);
        Messenger.Tell(new Heard(SoundKey.RocketHitStronghold, here));
    }

    protected override void HitUnit(UnitWrap unit, Vector3 here)
    {
        bool player = unit.unitAction.unitType == UnitType.PlayerPlane;
        if (player)
            Messenger.BroadcastEvent(FightConst.CAM_SHAKE, CamShakeEffect.CanDmg);
        // The result of Strike is ignored, so explosion and sound follow even when the hit did no
        // damage.
        Strike(unit, DamageSource.Missile, shooter.unitType == UnitType.PlayerPlane);
        BurstMgr.Instance.RocketShellBomb(here);
        Messenger.Tell(new Heard(player ? SoundKey.RocketHitPlayer : SoundKey.RocketHitUnit, here));
    }
}

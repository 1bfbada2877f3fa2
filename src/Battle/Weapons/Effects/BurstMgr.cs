namespace Saltwing.Battle;

/// <summary>Sent for each explosion, splash and spark. Its kind is the name of a pool. The effect can be attached to a moving object.</summary>
/// <param name="Speed">velocity of the object that has exploded, with which its smoke continues for a moment</param>
public readonly record struct Burst(string Kind, Vector3 At, Quaternion Rotation, SceneObject? On, Vector3 Speed = default);

/// <summary>The explosions, splashes and sparks of a battle, with one method for each kind. The rules only send <see cref="Burst"/>; the effects
/// listen to it.</summary>
public sealed class BurstMgr : MonoSingleton<BurstMgr>
{
    public override void Release() { }

    public void M_E_Short(SceneObject on) => SpawnEffect(FightConst.POOL_MIS_EXPLOSION_SHORT, on.Position, Quaternion.Identity, on);

    public void M_E_Long(Vector3 at) => SpawnEffect(FightConst.POOL_MIS_EXPLOSION_LONG, at, Quaternion.Identity);

    public void M_E_Range(Vector3 at) => SpawnEffect(FightConst.POOL_MIS_EXPLOSION_RANGE, at, Quaternion.Identity);

    public void M_TerrainExplosion(Vector3 at) => SpawnEffect(FightConst.POOL_MIS_TERRAIN_EXPLOSION, at, Quaternion.Identity);

    public void M_WaterExplosion(Vector3 at) => SpawnEffect(FightConst.POOL_MIS_WATER_EXPLOSION, at, Quaternion.Identity);

    public void PlayerExplosion(Vector3 at, Vector3 speed = default) => SpawnEffect(FightConst.POOL_PLAYER_EXPLOSION, at, Quaternion.Identity, speed: speed);

    public void BigExplosion(Vector3 at, Vector3 speed = default) => SpawnEffect(FightConst.POOL_BIG_EXPLOSION, at, Quaternion.Identity, speed: speed);

    public void BuildingExplosion(Vector3 at) => SpawnEffect(FightConst.POOL_BUILDING_EXPLOSION, at, Quaternion.Identity);

    public void C_Explosion(Vector3 at, Quaternion rotation) => SpawnEffect(FightConst.POOL_CANNON_EXPLOSION, at, rotation);

    public void C_TerrainExplosion(Vector3 at) => SpawnEffect(FightConst.POOL_CANNON_TERRAIN_HIT, at, Quaternion.Identity);

    public void C_WaterExplosion(Vector3 at) => SpawnEffect(FightConst.POOL_CANNON_WATER_HIT, at, Quaternion.Identity);

    public void ArtilleryShellExplosion(Vector3 at, Quaternion rotation) => SpawnEffect(FightConst.POOL_SHELL_EXPLOSION, at, rotation);

    public void ArtilleryShellToTerrainExplosion(Vector3 at) => SpawnEffect(FightConst.POOL_SHELL_TERRAIN_EXPLOSION, at, Quaternion.Identity);

    public void ArtilleryShellToWaterExplosion(Vector3 at) => SpawnEffect(FightConst.POOL_SHELL_WATER_EXPLOSION, at, Quaternion.Identity);

    public void ArtilleryShellToSkyExplosion(Vector3 at) => SpawnEffect(FightConst.POOL_SHELL_SKY_EXPLOSION, at, Quaternion.Identity);

    public void ArtilleryShellFirePosPool(SceneObject muzzle) => SpawnEffect(FightConst.POOL_SHELL_MUZZLE_FLASH, muzzle.Position, muzzle.Rotation, muzzle);

    public void RocketShellBomb(Vector3 at) => SpawnEffect(FightConst.POOL_ROCKET_SHELL_BOMB, at, Quaternion.Identity);

    public void MisJamingEffect(SceneObject on) => SpawnEffect(FightConst.POOL_MIS_JAMMING_EFFECT, on.Position, Quaternion.Identity, on);

    static void SpawnEffect(string kind, Vector3 at, Quaternion rotation, SceneObject? on = null, Vector3 speed = default) =>
        Messenger.Tell(new Burst(kind, at, rotation, on, speed));
}

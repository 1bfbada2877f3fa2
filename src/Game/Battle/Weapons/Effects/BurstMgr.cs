/*
 * Turns each kind of burst into a pool name, a pose and, for some kinds, a sound. The public
 * methods go through Play, either directly or by way of Loud, which adds a sound at the same
 * place. Play spawns the effect and hands it to its BurstParticlesCtrl, which later gives it back
 * to the pool.
 */
namespace Saltwing.Game;

/// <summary>Every explosion, splash and spark of a battle. One operation a kind; the effect goes back to its pool by
/// itself.</summary>
public sealed class BurstMgr : MonoSingleton<BurstMgr>
{
    /// <summary>Closer than this a big explosion is loud.</summary>
    const float NearSquared = 500f * 500f;

    /// <summary>Planes far away are drawn larger than they are. What bursts there follows them by this share, or a kill would
    /// be a puff behind a plane of four times its size.</summary>
    const float FarShare = 0.6f;

    public override void Release() { }

    /// <summary>
    /// The effect is given its object to follow, so it moves along with it, while the sound gets
    /// only the position at the time of the call.
    /// </summary>
    public void M_E_Short(SceneObject on)
    {
        Play(FightConst.POOL_MIS_EXPLOSION_SHORT, on.Position, Quaternion.Identity, on);
        ASHelper.PlaySoundAt(SoundKey.MissileExplosion, on.Position);
    }

    public void M_E_Long(Vector3 at) => Loud(FightConst.POOL_MIS_EXPLOSION_LONG, at, SoundKey.MissileExplosion);

    public void M_E_Range(Vector3 at) => Loud(FightConst.POOL_MIS_EXPLOSION_RANGE, at, SoundKey.MissileExplosion);

    public void M_TerrainExplosion(Vector3 at) => Loud(FightConst.POOL_MIS_TERRAIN_EXPLOSION, at, SoundKey.GroundImpact);

    public void M_WaterExplosion(Vector3 at) => Loud(FightConst.POOL_MIS_WATER_EXPLOSION, at, SoundKey.WaterSplash);

    public void PlayerExplosion(Vector3 at) => Loud(FightConst.POOL_PLAYER_EXPLOSION, at, SoundKey.PlayerExplosion);

    public void BigExplosion(Vector3 at)
    {
        // Measured from the player, not from the camera. Both sides are squared, which spares a
        // root; at exactly 500 the far sound plays.
        bool near = Vector3.DistanceSquared(FightUnitsInfo.inst.PlayerPosition, at) < NearSquared;
        Loud(FightConst.POOL_BIG_EXPLOSION, at, near ? SoundKey.ExplosionNear : SoundKey.ExplosionFar);
    }

    /// <summary>
    /// Unlike the kinds that go through Loud, this one and those below it play no sound here.
    /// </summary>
    public void BuildingExplosion(Vector3 at) => Play(FightConst.POOL_BUILDING_EXPLOSION, at, Quaternion.Identity);

    public void C_Explosion(Vector3 at, Quaternion rotation) => Play(FightConst.POOL_CANNON_EXPLOSION, at, rotation);

    public void C_TerrainExplosion(Vector3 at) => Play(FightConst.POOL_CANNON_TERRAIN_HIT, at, Quaternion.Identity);

    public void C_WaterExplosion(Vector3 at) => Play(FightConst.POOL_CANNON_WATER_HIT, at, Quaternion.Identity);

    public void ArtilleryShellExplosion(Vector3 at, Quaternion rotation) => Play(FightConst.POOL_SHELL_EXPLOSION, at, rotation);

    public void ArtilleryShellToTerrainExplosion(Vector3 at) => Play(FightConst.POOL_SHELL_TERRAIN_EXPLOSION, at, Quaternion.Identity);

    public void ArtilleryShellToWaterExplosion(Vector3 at) => Play(FightConst.POOL_SHELL_WATER_EXPLOSION, at, Quaternion.Identity);

    public void ArtilleryShellToSkyExplosion(Vector3 at) => Play(FightConst.POOL_SHELL_SKY_EXPLOSION, at, Quaternion.Identity);

    /// <summary>
    /// Starts in the pose of the muzzle and then follows it, so the flash stays on a barrel that
    /// moves or turns.
    /// </summary>
    public void ArtilleryShellFirePosPool(SceneObject muzzle) => Play(FightConst.POOL_SHELL_MUZZLE_FLASH, muzzle.Position, muzzle.Rotation, muzzle);

    public void RocketShellBomb(Vector3 at) => Play(FightConst.POOL_ROCKET_SHELL_BOMB, at, Quaternion.Identity);

    public void MisJamingEffect(Vector3 at) => Play(FightConst.POOL_MIS_JAMMING_EFFECT, at, Quaternion.Identity);

    static void Loud(string pool, Vector3 at, string sound)
    {
        Play(pool, at, Quaternion.Identity);
        ASHelper.PlaySoundAt(sound, at);
    }

    /// <summary>
    /// The pool name is used twice: to spawn the object, and by the controller to return it. Both
    /// must be the same, or the object would end up in a foreign pool. A reused object keeps its
    /// controller.
    /// </summary>
    static void Play(string pool, Vector3 at, Quaternion rotation, SceneObject? follow = null) =>
        ObjectPoolMgr.inst.Pools[pool].Spawn(at, rotation).GetOrAdd<BurstParticlesCtrl>().Play(pool, follow, SizeAt(at));

    /// <summary>
    /// Takes 0.6 of the way from 1 to the factor of FarSize: a factor of 4 becomes 1 + 0.6 × 3 =
    /// 2.8. Without a battle camera there is no distance to measure, and the result is 1.
    /// </summary>
    static float SizeAt(Vector3 place) => BattleCamMgr.Exist
        ? Smooth.Lerp(1f, FarSize.At(Vector3.Distance(BattleCamMgr.inst.CurrentCamera.Object.Position, place)), FarShare)
        : 1f;
}

using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Shows and sounds whatever bursts in a battle. An effect goes back to its pool by itself.</summary>
public sealed class BurstShow : Component
{
    /// <summary>What bursts on the ground, with water below it.</summary>
    public const string ShipPool = "POOL_SHIP_EXPLOSION";

    /// <summary>Closer than this a big explosion is loud.</summary>
    const float NearSquared = 500f * 500f;

    /// <summary>Planes far away are drawn larger than they are. What bursts there follows them by this share, or a kill would
    /// be a puff behind a plane of four times its size.</summary>
    const float FarShare = 0.6f;

    /// <summary>A plane that bursts no higher than this above the ground has come down there. Its remains can be seen for a while.</summary>
    const float Down = 12f, SecondsDown = 60f;

    static readonly Dictionary<string, string> sounds = new()
    {
        [FightConst.POOL_MIS_EXPLOSION_SHORT] = SoundKey.MissileExplosion,
        [FightConst.POOL_MIS_EXPLOSION_LONG] = SoundKey.MissileExplosion,
        [FightConst.POOL_MIS_EXPLOSION_RANGE] = SoundKey.MissileExplosion,
        [FightConst.POOL_MIS_TERRAIN_EXPLOSION] = SoundKey.GroundImpact,
        [FightConst.POOL_MIS_WATER_EXPLOSION] = SoundKey.WaterSplash,
        [FightConst.POOL_PLAYER_EXPLOSION] = SoundKey.PlayerExplosion,
        [FightConst.POOL_BIG_EXPLOSION] = SoundKey.ExplosionFar,
    };

    protected override void OnAwake() => this.Listen<Burst>(Show);

    void Show(Burst burst)
    {
        string kind = burst.Kind == FightConst.POOL_MIS_TERRAIN_EXPLOSION && IsOverWater(burst.At) ? ShipPool : burst.Kind;
        ObjectPoolMgr.Instance.Pools[kind].Spawn(burst.At, burst.Rotation).GetOrAdd<BurstParticlesCtrl>().Play(kind, burst.On,
            Smooth.Lerp(1f, SeenSize.At(burst.At), FarShare), burst.Speed);
        if (burst.Kind is FightConst.POOL_PLAYER_EXPLOSION or FightConst.POOL_BIG_EXPLOSION)
            LeaveRemains(burst.At);
        if (!sounds.TryGetValue(burst.Kind, out string? sound))
            return;
        if (sound == SoundKey.ExplosionFar && Vector3.DistanceSquared(FightUnitsInfo.Instance.PlayerPosition, burst.At) < NearSquared)
            sound = SoundKey.ExplosionNear;
        ASHelper.PlaySoundAt(sound, burst.At);
    }

    void LeaveRemains(Vector3 place)
    {
        Vector3 ground = place with { Y = Ground.HeightAt(place.X, place.Z) };
        if (place.Y < ground.Y + Down)
            (IsOverWater(place) ? CrashSite.AtSea(ground) : CrashSite.OnLand(ground)).Destroy(SecondsDown);
    }

    bool IsOverWater(Vector3 place) =>
        World.View.Sea is { } sea && !(World.View.Terrain?.Surface?.HeightAt(place.X, place.Z) > sea.Object.Position.Y);
}

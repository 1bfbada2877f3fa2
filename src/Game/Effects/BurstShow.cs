using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Effects and sounds of all explosions in a battle.</summary>
public sealed class BurstShow : Component
{
    /// <summary>Pool of the explosion for missiles that hit something solid above water, such as a ship.</summary>
    public const string ShipPool = "POOL_SHIP_EXPLOSION";

    /// <summary>Square of the distance below which a big explosion has its loud sound.</summary>
    const float NearSquared = 500f * 500f;

    /// <summary>Share of the enlargement of distant planes that their explosions get. Without it an explosion would be a small puff behind a plane of four
    /// times its size.</summary>
    const float FarShare = 0.6f;

    /// <summary>Height above the ground up to which an exploding plane leaves a wreck, and the seconds that the wreck is visible.</summary>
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

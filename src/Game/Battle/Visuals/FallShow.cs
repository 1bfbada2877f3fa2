using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Shows how planes fall out of the sky; some burst at once, and some pilots get out.</summary>
public sealed class FallShow : Component
{
    const float BurstChance = 0.3f, EscapeChance = 0.4f;

    /// <summary>Luck of its own, not the battle's: pictures must not change how a battle runs.</summary>
    int fallen;

    protected override void OnAwake() => this.Listen<PlaneFell>(Show);

    void Show(PlaneFell fall)
    {
        SceneObject plane = fall.Plane;
        fallen++;
        if (Noise.Random(fallen, 1) < EscapeChance)
            ObjectPoolMgr.Instance.Pools[Parachute.Pool].Spawn(plane.Position, Quaternion.Identity);
        if (!fall.Steady && Noise.Random(fallen, 2) < BurstChance)
        {
            BurstMgr.Instance.BigExplosion(plane.Position, plane.Forward * fall.Speed);
            return;
        }
        BurstMgr.Instance.M_E_Long(plane.Position);
        ObjectPoolMgr.Instance.Pools[FightConst.POOL_PLANE_WRECK].Spawn(plane.Position, plane.Rotation)
            .Get<OtherDropEffect>()?.Init(plane, fall.Speed, !fall.Steady);
    }
}

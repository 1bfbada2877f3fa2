using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Shows the fall of planes that were shot down. Some explode at once, and some pilots escape with a parachute.</summary>
public sealed class FallShow : Component
{
    const float BurstChance = 0.3f, EscapeChance = 0.4f;

    /// <summary>Number of planes that have fallen, as a seed. The battle's own random numbers are not used, because visual effects must not
    /// change the battle.</summary>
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

namespace Saltwing.Game;

/// <summary>Shows how planes fall out of the sky; some burst at once.</summary>
public sealed class FallShow : Component
{
    const float BurstChance = 0.3f;

    protected override void OnCreated() => this.Listen<PlaneFell>(Show);

    void Show(PlaneFell fall)
    {
        if (!fall.Steady && World.Chance.Value <= BurstChance)
        {
            BurstMgr.inst.BigExplosion(fall.Plane.Position);
            return;
        }
        BurstMgr.inst.M_E_Long(fall.Plane.Position);
        ObjectPoolMgr.inst.Pools[FightConst.POOL_PLANE_WRECK].Spawn(fall.Plane.Position, fall.Plane.Rotation)
            .Get<OtherDropEffect>()?.Init(fall.Plane, fall.Speed, !fall.Steady);
    }
}

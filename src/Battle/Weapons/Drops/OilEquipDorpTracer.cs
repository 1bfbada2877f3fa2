/*
 * Moves the tank by DriftingFall each frame from BeginMove until flyTime has passed, then returns
 * it to its pool.
 */
namespace Saltwing.Battle;

/// <summary>A drop tank that falls after it was released.</summary>
public sealed class OilEquipDorpTracer : Component
{
    DriftingFall fall;
    bool moving;

    public void BeginMove(Vector3 velocity, Vector3 aside, float flyTime)
    {
        // A new value restarts the elapsed time at zero, so a reused tank falls for the full
        // flyTime.
        fall = new DriftingFall(velocity, aside, flyTime);
        moving = true;
    }

    public void EndMove()
    {
        moving = false;
        ObjectPoolMgr.Instance.Unspawn(FightConst.POOL_OIL_DROP, Object);
    }

    protected override void OnUpdate()
    {
        if (!moving)
            return;
        Object.Position += fall.Step(Clock.Delta);
        if (fall.Over)
            EndMove();
    }
}

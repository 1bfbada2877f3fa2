namespace Saltwing.Battle;

/// <summary>A falling crate or flash bomb. A building that waits for it receives it.</summary>
public sealed class SuppliesMove : Component
{
    SceneObject attackerTrans = null!;
    Vector3 startPosition, startVelocity;
    SuppliesType type;
    float elapsed;
    bool moving;

    public Collider myCollider { get; init; } = null!;

    public void InitSupplies(SceneObject plane, Vector3 planeVelocity, SuppliesProperty supplies, float size)
    {
        (attackerTrans, startPosition, type, elapsed) = (plane, Object.Position, supplies.suppliesType, 0f);
        startVelocity = planeVelocity + plane.Forward * supplies.addSpeed;
        myCollider.Size = new Vector3(size, 1f, size);
        Messenger.Tell(new Heard(type == SuppliesType.FlashBomb ? SoundKey.DropFlashBomb : SoundKey.DropMaterial));
    }

    public void MoveForward() => moving = true;

    public void EndMoveForward()
    {
        moving = false;
        ObjectPool.Return(Object);
    }

    protected override void OnUpdate()
    {
        if (!moving)
            return;
        Vector3 before = Object.Position;
        elapsed += Clock.Delta;
        Object.Position = SuppliesProperty.BallisticPosition(startPosition, startVelocity, DropPath.Gravity, elapsed);
        Vector3 way = Object.Position - before;
        if (!World.Collision.Ray(before, way, way.Length(), Layers.DropLanding, out Hit ground, Object))
            return;
        Burst(ground);
        EndMoveForward();
    }

    /// <summary>The drop is wide only for buildings that wait for it, so that it covers its frame. It falls past everything else, or a hunter behind the player
    /// would take it away.</summary>
    protected override void OnContactEnter(in Contact contact)
    {
        if (!moving || DropPath.Takes(contact.Other.Object) is not { } building)
            return;
        building.Damage(attackerTrans.Name, 0f, DamageSource.Supplies, fromPlayer: false);
        Messenger.BroadcastEvent(Constant.OCCUPY_INFO, I18n.Translate(type == SuppliesType.FlashBomb ? "battle/drop/flashBomb" : "battle/drop/material"));
        EndMoveForward();
    }

    static void Burst(in Hit ground)
    {
        if (ground.Object.Layer == FightConst.LAYER_WATER)
            BurstMgr.Instance.ArtilleryShellToWaterExplosion(ground.Point with { Y = ground.Object.Position.Y + 1f });
        else
            BurstMgr.Instance.ArtilleryShellToTerrainExplosion(ground.Point);
    }
}

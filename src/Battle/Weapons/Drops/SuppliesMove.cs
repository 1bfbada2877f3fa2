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
        Object.Position = ground.Point;
        Land(ground.Object);
    }

    /// <summary>The drop is wide for units, but not for the ground. On a slope its sides would touch first, and it would burst in the air.</summary>
    protected override void OnContactEnter(in Contact contact)
    {
        SceneObject other = contact.Other.Object;
        if (moving && other.Root != attackerTrans.Root && other.Layer != FightConst.LAYER_17 && (1 << other.Layer & Layers.DropLanding) == 0)
            Land(other);
    }

    void Land(SceneObject on)
    {
        Vector3 here = Object.Position;
        if (on.Layer == FightConst.LAYER_WATER)
            BurstMgr.Instance.ArtilleryShellToWaterExplosion(here with { Y = on.Position.Y + 1f });
        else if (on.Layer == FightConst.LAYER_TERRAIN)
            BurstMgr.Instance.ArtilleryShellToTerrainExplosion(here);
        else if (DropPath.Takes(on) is { } building)
            Deliver(building);
        EndMoveForward();
    }

    void Deliver(UnitWrap building)
    {
        building.Damage(attackerTrans.Name, 0f, DamageSource.Supplies, fromPlayer: false);
        Messenger.BroadcastEvent(Constant.OCCUPY_INFO, I18n.Translate(type == SuppliesType.FlashBomb ? "battle/drop/flashBomb" : "battle/drop/material"));
    }
}

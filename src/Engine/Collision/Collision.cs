using System.Numerics;

namespace Saltwing.Engine;

public sealed partial class World
{
    public Collision Collision { get; } = new();

    partial void FindContacts() => Collision.Pass();
}

/// <summary>Detects collisions. Once per frame it reports contacts along the path of every collider since the last frame; queries work at any time.
/// It has no physics: objects are moved by their own code.</summary>
public sealed partial class Collision
{
    readonly Grid grid = new();
    readonly List<Collider> stale = [];
    readonly List<int> movers = [], skins = [];
    readonly Stack<int> freeSlots = new();
    readonly int[] meets = new int[32];
    Body[] bodies = new Body[256];
    Bounds[] bounds = new Bounds[256];
    Collider?[] colliders = new Collider?[256];
    int slots, lives, search;

    /// <summary>True while contacts are reported. A collider that a contact handler moves is placed there without a path, so it touches nothing on
    /// the way.</summary>
    bool telling;

    internal Collision() => Array.Fill(meets, -1);

    /// <summary>Axis-aligned box around the path of a collider, small enough to test many of them quickly.</summary>
    struct Bounds
    {
        public Vector3 Min, Max;
        public int Layer, Search;

        public readonly bool Touches(in Bounds other) =>
            Vector3.LessThanOrEqualAll(Min, other.Max) && Vector3.LessThanOrEqualAll(other.Min, Max);
    }

    /// <summary>Sets the layers that a layer reports contacts with, as a mask; the same is set for those layers in turn. By default every layer meets
    /// every layer.</summary>
    public void SetMeets(int layer, int mask)
    {
        meets[layer] = mask;
        for (int other = 0; other < 32; other++)
        {
            if ((mask & 1 << other) != 0)
                meets[other] |= 1 << layer;
            else
                meets[other] &= ~(1 << layer);
        }
    }

    internal void Add(Collider c)
    {
        if (!freeSlots.TryPop(out int slot))
        {
            slot = slots++;
            if (slot == bodies.Length)
            {
                Array.Resize(ref bodies, slot * 2);
                Array.Resize(ref bounds, slot * 2);
                Array.Resize(ref colliders, slot * 2);
            }
        }
        colliders[slot] = c;
        bodies[slot] = new Body { New = true, Listed = bodies[slot].Listed };
        c.Slot = slot;
        c.Life = ++lives;
        c.Fresh = true;
        if (!c.Stale)
            Note(c);
    }

    internal void Remove(Collider c)
    {
        int slot = c.Slot;
        if (IsSkin(slot))
            skins.Remove(slot);
        else if (bodies[slot].InGrid)
            grid.Remove(slot, bodies[slot].Cells);
        bodies[slot] = new Body { Listed = bodies[slot].Listed };
        colliders[slot] = null;
        c.Slot = -1;
        freeSlots.Push(slot);
    }

    /// <summary>Marks a collider whose position or shape has changed. It is updated before the next query.</summary>
    internal void Note(Collider c)
    {
        c.Stale = true;
        stale.Add(c);
    }

    internal void Jump(Collider c)
    {
        if (c.Slot < 0)
            return;
        c.Fresh = true;
        Place(c);
        c.Fresh = false;
        bodies[c.Slot].New = true;
    }

    bool IsSkin(int slot) => bodies[slot].Core >= Core.Terrain;

    /// <summary>Shape that a body uses against another collider: the whole shape, or only its centre.</summary>
    ref readonly Body ShapeFor(in Body body, Func<SceneObject, bool>? wideFor, int other) =>
        ref wideFor is null || wideFor(colliders[other]!.Object) ? ref body : ref Dot;

    /// <summary>Updates the grid with all colliders that moved.</summary>
    void Refresh()
    {
        for (int i = 0; i < stale.Count; i++)
        {
            Collider c = stale[i];
            c.Stale = false;
            if (c.Slot < 0)
                continue;
            Place(c);
            if (telling)
                Stand(c.Slot);
        }
        stale.Clear();
    }

    void Place(Collider c)
    {
        int slot = c.Slot;
        ref Body body = ref bodies[slot];
        ref Bounds box = ref bounds[slot];
        SceneObject thing = c.Object;
        Vector3 scale = thing.Scale;
        Quaternion rotation = thing.Rotation;
        bool wasSkin = IsSkin(slot);
        body.Form(c.Shape, c.Size * scale, rotation);
        (body.Trigger, body.Projectile) = (c.Trigger, c.Projectile);
        body.Centre = thing.Position + Space.Rotate(rotation, c.Centre * scale);
        if (c.Fresh)
            body.From = body.Centre;
        body.Moved = true;
        if (!body.Listed)
            movers.Add(slot);
        body.Listed = true;
        int layer = 1 << thing.Layer;
        if (IsSkin(slot))
        {
            if (!wasSkin)
                skins.Add(slot);
            box.Max.Y = body.Centre.Y + (c.Terrain?.Highest ?? 0f);
            PutInGrid(slot, layer, default, false);
            return;
        }
        if (wasSkin)
            skins.Remove(slot);
        Vector3 extent = body.Extent;
        box.Min = Vector3.Min(body.From, body.Centre) - extent;
        box.Max = Vector3.Max(body.From, body.Centre) + extent;
        var cells = new CellRange((byte)Grid.Cell(box.Min.X), (byte)Grid.Cell(box.Min.Z),
            (byte)Grid.Cell(box.Max.X), (byte)Grid.Cell(box.Max.Z));
        PutInGrid(slot, layer, cells, !body.Projectile);
    }

    void PutInGrid(int slot, int layer, CellRange cells, bool there)
    {
        ref Body body = ref bodies[slot];
        ref Bounds box = ref bounds[slot];
        if (body.InGrid && (!there || cells != body.Cells || layer != box.Layer))
        {
            grid.Remove(slot, body.Cells);
            body.InGrid = false;
        }
        (body.Cells, box.Layer) = (cells, layer);
        if (there && !body.InGrid)
        {
            grid.Add(slot, layer, cells);
            body.InGrid = true;
        }
    }

    /// <summary>Ends the path of every moving body; the next path begins at the same position.</summary>
    void EndPaths()
    {
        int kept = 0;
        for (int i = 0; i < movers.Count; i++)
        {
            int slot = movers[i];
            ref Body body = ref bodies[slot];
            if (body.Moved)
            {
                body.New = colliders[slot]!.Fresh = false;
                // a body that moved is tested once more, to find the contacts that it has left; projectiles always, because no other body searches for them
                body.Moved = body.Projectile || body.From != body.Centre;
            }
            body.Listed = body.Moved;
            if (!body.Moved)
                continue;
            Stand(slot);
            movers[kept++] = slot;
        }
        movers.RemoveRange(kept, movers.Count - kept);
    }

    void Stand(int slot)
    {
        ref Body body = ref bodies[slot];
        Vector3 extent = body.Extent;
        body.From = body.Centre;
        bounds[slot].Min = body.Centre - extent;
        bounds[slot].Max = body.Centre + extent;
    }
}

using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Saltwing.Engine;

/// <summary>Contacts: which colliders begin, continue and cease to touch in this frame.</summary>
public sealed partial class Collision
{
    readonly Dictionary<long, int> pairAt = [];
    readonly List<Pair> pairs = [];
    readonly List<Touch> touches = [];
    readonly List<(Collider A, int LifeA, Collider B, int LifeB)> parted = [];
    int pass;

    /// <summary>Two touching colliders with the activation number of each: a round that comes back from its pool and hits the same ship again is a
    /// new pair.</summary>
    struct Pair
    {
        public long Key;
        public int A, B, LifeA, LifeB, Pass;
        /// <summary>True for a body that began below a terrain or water surface. Neither its contact nor its exit is reported.</summary>
        public bool Silent;
    }

    struct Touch
    {
        public Collider A, B;
        public int LifeA, LifeB, Order;
        public bool Enter;
        public float Time, WayA, WayB;
        public Vector3 PlaceA, PlaceB, Point, Normal;
    }

    /// <summary>Reports the contacts along every path since the last pass. Called once per frame, after all updates.</summary>
    public void Pass()
    {
        pass++;
        Refresh();
        for (int i = 0; i < movers.Count; i++)
        {
            if (bodies[movers[i]].Moved)
                FindTouches(movers[i]);
        }
        SortOutPairs();
        EndPaths();
        telling = true;
        Tell();
        Refresh();
        telling = false;
    }

    void FindTouches(int a)
    {
        ref Body body = ref bodies[a];
        Bounds box = bounds[a];
        if (IsSkin(a))
            return;
        int wanted = meets[BitOperations.TrailingZeroCount(box.Layer)], now = ++search;
        for (int i = 0; i < skins.Count; i++)
        {
            ref Bounds skin = ref bounds[skins[i]];
            // most bodies fly above the whole surface
            if ((skin.Layer & wanted) != 0 && box.Min.Y <= skin.Max.Y)
                MeetSkin(a, skins[i]);
        }
        CellRange cells = body.Cells;
        ReadOnlySpan<Grid.Entry> entries = grid.Entries;
        Span<Bounds> all = bounds;
        for (int z = cells.Z0; z <= cells.Z1; z++)
        {
            for (int x = cells.X0; x <= cells.X1; x++)
            {
                if ((grid.Layers(x, z) & wanted) == 0)
                    continue;
                for (int e = grid.First(x, z); e >= 0; e = entries[e].Next)
                {
                    int b = entries[e].Slot;
                    ref Bounds other = ref all[b];
                    if (other.Search == now || (other.Layer & wanted) == 0 || !other.Touches(box))
                        continue;
                    other.Search = now;
                    // each pair of moving bodies is tested only once
                    if (body.Projectile || b > a || b < a && !bodies[b].Moved)
                        Meet(a, b);
                }
            }
        }
    }

    /// <summary>Kept out of the search loop above, which runs faster without this code inlined.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    void Meet(int a, int b)
    {
        ref Body first = ref bodies[a], second = ref bodies[b];
        Collider ca = colliders[a]!, cb = colliders[b]!;
        if (!first.Trigger && !second.Trigger || ca.Object.ContactListeners + cb.Object.ContactListeners == 0
            || ca.Object.Root == cb.Object.Root)
            return;
        ref readonly Body shape = ref ShapeFor(first, ca.WideFor, b);
        Vector3 apart = first.From - second.From;
        Vector3 way = first.Centre - first.From - (second.Centre - second.From);
        if (!Sweep.Test(shape, second, apart, way, out float time, out Vector3 normal))
            return;
        if (!Note(a, b, out bool enter))
            return;
        time = MathF.Max(time, 0f);
        Vector3 placeB = Vector3.Lerp(second.From, second.Centre, time);
        Report(a, b, enter, time, placeB + Gap.Touch(shape, second, apart + way * time), normal);
    }

    /// <summary>Remembers that two colliders touch in this pass.</summary>
    /// <returns>true when listeners must be told in this frame</returns>
    bool Note(int a, int b, out bool enter, bool silent = false, bool comesFromOutside = false)
    {
        Collider ca = colliders[a]!, cb = colliders[b]!;
        long key = a < b ? (long)a << 32 | (uint)b : (long)b << 32 | (uint)a;
        ref int at = ref CollectionsMarshal.GetValueRefOrAddDefault(pairAt, key, out bool known);
        if (!known)
        {
            at = pairs.Count;
            pairs.Add(default);
        }
        ref Pair pair = ref CollectionsMarshal.AsSpan(pairs)[at];
        enter = !known || !Lives(pair);
        if (!enter && pair.Pass == pass)
            return false;
        if (enter)
            pair = new Pair { Key = key, A = a, B = b, LifeA = ca.Life, LifeB = cb.Life, Silent = silent };
        else if (pair.Silent && comesFromOutside)
            (pair.Silent, enter) = (false, true);
        pair.Pass = pass;
        return !pair.Silent && (enter || IsFollowed(a, b));
    }

    /// <summary>True when a listener of either object wants a call in every frame of a contact.</summary>
    bool IsFollowed(int a, int b) => colliders[a]!.Object.StayListeners + colliders[b]!.Object.StayListeners > 0;

    void Report(int a, int b, bool enter, float time, Vector3 point, Vector3 normal)
    {
        ref Body first = ref bodies[a], second = ref bodies[b];
        Collider ca = colliders[a]!, cb = colliders[b]!;
        Vector3 wayA = first.Centre - first.From, wayB = second.Centre - second.From;
        touches.Add(new Touch
        {
            A = ca, B = cb, LifeA = ca.Life, LifeB = cb.Life, Order = touches.Count, Enter = enter,
            Time = enter ? time : 0f, WayA = wayA.LengthSquared(), WayB = wayB.LengthSquared(),
            PlaceA = ca.Object.Position - wayA * (1f - time), PlaceB = cb.Object.Position - wayB * (1f - time),
            Point = point, Normal = normal,
        });
    }

    bool Lives(in Pair pair) => colliders[pair.A]?.Life == pair.LifeA && colliders[pair.B]?.Life == pair.LifeB;

    /// <summary>Ends the contacts that this pass did not find again. Pairs in which neither body moved still touch.</summary>
    void SortOutPairs()
    {
        for (int i = pairs.Count - 1; i >= 0; i--)
        {
            Pair pair = pairs[i];
            if (pair.Pass == pass)
                continue;
            if (Lives(pair))
            {
                if (!bodies[pair.A].Moved && !bodies[pair.B].Moved)
                {
                    if (!pair.Silent && IsFollowed(pair.A, pair.B))
                        Report(pair.A, pair.B, false, 0f, bodies[pair.A].Centre, Vector3.Zero);
                    continue;
                }
                if (!pair.Silent)
                    parted.Add((colliders[pair.A]!, pair.LifeA, colliders[pair.B]!, pair.LifeB));
            }
            pairAt.Remove(pair.Key);
            int last = pairs.Count - 1;
            if (i < last)
            {
                pairs[i] = pairs[last];
                pairAt[pairs[i].Key] = i;
            }
            pairs.RemoveAt(last);
        }
    }

    void Tell()
    {
        for (int i = 0; i < parted.Count; i++)
        {
            var (a, lifeA, b, lifeB) = parted[i];
            if (IsOn(a, lifeA) && IsOn(b, lifeB))
                Tell(a, new Contact(b, default, default, default), Phase.Leave);
            if (IsOn(a, lifeA) && IsOn(b, lifeB))
                Tell(b, new Contact(a, default, default, default), Phase.Leave);
        }
        parted.Clear();
        touches.Sort(static (a, b) => a.Time != b.Time ? a.Time.CompareTo(b.Time) : a.Order.CompareTo(b.Order));
        for (int i = 0; i < touches.Count; i++)
        {
            Touch t = touches[i];
            if (!IsOn(t.A, t.LifeA) || !IsOn(t.B, t.LifeB))
                continue;
            var forA = new Contact(t.B, t.PlaceA, t.Point, t.Normal);
            var forB = new Contact(t.A, t.PlaceB, t.Point, -t.Normal);
            Phase phase = t.Enter ? Phase.Enter : Phase.Stay;
            // The faster body is the projectile, so the slower one is told first: a shield must react before the round bursts.
            if (t.WayA > t.WayB)
            {
                Tell(t.B, forB, phase);
                if (IsOn(t.A, t.LifeA))
                    Tell(t.A, forA, phase);
            }
            else
            {
                Tell(t.A, forA, phase);
                if (IsOn(t.B, t.LifeB))
                    Tell(t.B, forB, phase);
            }
        }
        touches.Clear();
    }

    static bool IsOn(Collider c, int life) => c.Slot >= 0 && c.Life == life;

    enum Phase { Enter, Stay, Leave }

    static void Tell(Collider own, in Contact contact, Phase phase)
    {
        IReadOnlyList<Component> listeners = own.Object.Components;
        for (int i = 0; i < listeners.Count; i++)
        {
            Component c = listeners[i];
            if ((c.Overridden & Hooks.Contacts) == 0 || !c.IsRunning)
                continue;
            try
            {
                switch (phase)
                {
                    case Phase.Enter: c.OnContactEnter(contact); break;
                    case Phase.Stay: c.OnContactStay(contact); break;
                    case Phase.Leave: c.OnContactLeave(contact.Other); break;
                }
            }
            catch (Exception e)
            {
                Log.ErrorOnce($"a contact of {c} with {contact.Other} failed: {e}");
            }
        }
    }
}

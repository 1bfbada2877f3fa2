using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Saltwing.Engine;

/// <summary>A tree of boxes around the triangles of a mesh, to find the first one that a ray hits. Four boxes or triangles are tested at once.</summary>
sealed class FaceTree
{
    readonly List<Boxes> boxes = [];
    readonly List<Faces> faces = [];

    public FaceTree(IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> triangles)
    {
        Face[] all = [.. triangles.Select(static t => new Face(t.A, t.B, t.C))];
        if (all.Length > 0)
            Pack(all);
    }

    /// <summary>Distance along a ray to the first face, at most the reach.</summary>
    public float Distance(Vector3 from, Vector3 direction, float reach)
    {
        FourVectors start = new(from), way = new(direction), inverse = new(Vector3.One / direction);
        ReadOnlySpan<Boxes> inner = CollectionsMarshal.AsSpan(boxes);
        ReadOnlySpan<Faces> outer = CollectionsMarshal.AsSpan(faces);
        Span<int> waiting = stackalloc int[64];
        int count = outer.IsEmpty ? 0 : 1;
        waiting[0] = inner.IsEmpty ? ~0 : 0;
        while (count > 0)
        {
            int next = waiting[--count];
            if (next < 0)
            {
                reach = outer[~next].Distance(start, way, reach);
                continue;
            }
            ref readonly Boxes four = ref inner[next];
            for (uint met = four.Meet(start, inverse, reach); met != 0; met &= met - 1)
                waiting[count++] = four.Content[BitOperations.TrailingZeroCount(met)];
        }
        return reach;
    }

    /// <summary>Stores some triangles. Returns the index of the boxes around them, or the complement of the index in the list of faces when at most
    /// four remain.</summary>
    int Pack(Span<Face> some)
    {
        if (some.Length <= FourVectors.Count)
        {
            faces.Add(new Faces(some));
            return ~(faces.Count - 1);
        }
        int own = boxes.Count, half = some.Length / 2;
        boxes.Add(default);
        Sort(some);
        Span<Face> left = some[..half], right = some[half..];
        Sort(left);
        Sort(right);
        Span<Face> a = left[..(left.Length / 2)], b = left[a.Length..], c = right[..(right.Length / 2)], d = right[c.Length..];
        Box boxA = Box.Around(a), boxB = Box.Around(b), boxC = Box.Around(c), boxD = Box.Around(d);
        boxes[own] = new Boxes(new(boxA.Low, boxB.Low, boxC.Low, boxD.Low), new(boxA.High, boxB.High, boxC.High, boxD.High),
            Vector128.Create(Pack(a), Pack(b), Pack(c), Pack(d)));
        return own;
    }

    /// <summary>Sorts triangles along the longest side of their bounding box.</summary>
    static void Sort(Span<Face> some)
    {
        Box box = Box.Around(some);
        Vector3 size = box.High - box.Low;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        some.Sort((a, b) => a.Middle[axis].CompareTo(b.Middle[axis]));
    }

    readonly record struct Face(Vector3 A, Vector3 B, Vector3 C)
    {
        public Vector3 Middle => A + B + C;
    }

    readonly record struct Box(Vector3 Low, Vector3 High)
    {
        public static Box Around(ReadOnlySpan<Face> some)
        {
            Vector3 low = new(float.MaxValue), high = new(float.MinValue);
            foreach (ref readonly Face f in some)
            {
                low = Vector3.Min(low, Vector3.Min(f.A, Vector3.Min(f.B, f.C)));
                high = Vector3.Max(high, Vector3.Max(f.A, Vector3.Max(f.B, f.C)));
            }
            return new(low, high);
        }
    }

    /// <summary>Four boxes with their content, as indices returned by <see cref="Pack"/>.</summary>
    readonly record struct Boxes(FourVectors Low, FourVectors High, Vector128<int> Content)
    {
        /// <summary>Returns one bit for each box that the ray hits.</summary>
        public uint Meet(in FourVectors start, in FourVectors inverse, float reach)
        {
            FourVectors a = (Low - start) * inverse, b = (High - start) * inverse;
            FourVectors near = FourVectors.Min(a, b), far = FourVectors.Max(a, b);
            Vector128<float> enter = Vector128.MaxNative(Vector128.MaxNative(near.X, near.Y), Vector128.MaxNative(near.Z, Vector128<float>.Zero));
            Vector128<float> leave = Vector128.MinNative(Vector128.MinNative(far.X, far.Y), Vector128.MinNative(far.Z, Vector128.Create(reach)));
            return Vector128.LessThanOrEqual(enter, leave).ExtractMostSignificantBits();
        }
    }

    /// <summary>Up to four triangles. Unused places hold triangles without an area, which no ray hits.</summary>
    readonly struct Faces
    {
        readonly FourVectors corner, edge1, edge2;

        public Faces(ReadOnlySpan<Face> some)
        {
            Span<Face> four = stackalloc Face[FourVectors.Count];
            some.CopyTo(four);
            corner = new(four[0].A, four[1].A, four[2].A, four[3].A);
            edge1 = new FourVectors(four[0].B, four[1].B, four[2].B, four[3].B) - corner;
            edge2 = new FourVectors(four[0].C, four[1].C, four[2].C, four[3].C) - corner;
        }

        /// <summary>Distance to the nearest triangle that the ray hits, at most the reach.</summary>
        public float Distance(in FourVectors start, in FourVectors direction, float reach)
        {
            FourVectors p = FourVectors.Cross(direction, edge2), way = start - corner, q = FourVectors.Cross(way, edge1);
            Vector128<float> volume = FourVectors.Dot(edge1, p), none = Vector128<float>.Zero;
            Vector128<float> u = FourVectors.Dot(way, p) / volume, v = FourVectors.Dot(direction, q) / volume, distance = FourVectors.Dot(edge2, q) / volume;
            Vector128<float> met = Vector128.GreaterThanOrEqual(Vector128.Abs(volume), Vector128.Create(1e-9f))
                & Vector128.GreaterThanOrEqual(u, none) & Vector128.GreaterThanOrEqual(v, none) & Vector128.LessThanOrEqual(u + v, Vector128<float>.One)
                & Vector128.GreaterThan(distance, Vector128.Create(0.001f)) & Vector128.LessThan(distance, Vector128.Create(reach));
            if (met == none)
                return reach;
            Vector128<float> nearest = Vector128.ConditionalSelect(met, distance, Vector128.Create(reach));
            nearest = Vector128.MinNative(nearest, Vector128.Shuffle(nearest, Vector128.Create(2, 3, 0, 1)));
            return MathF.Min(nearest[0], nearest[1]);
        }
    }
}

using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Triangles in nested boxes, so that a ray meets only those near its way.</summary>
sealed class FaceTree
{
    const int FewFaces = 4;

    readonly Face[] faces;
    readonly List<Box> boxes = [];

    public FaceTree(IEnumerable<(Vector3 A, Vector3 B, Vector3 C)> triangles)
    {
        faces = [.. triangles.Select(t => new Face(t.A, t.B - t.A, t.C - t.A))];
        if (faces.Length > 0)
            Split(0, faces.Length);
    }

    /// <summary>Way along a ray to the first face, at most the reach.</summary>
    public float Distance(Vector3 from, Vector3 direction, float reach)
    {
        if (boxes.Count == 0)
            return reach;
        Vector3 inverse = Vector3.One / direction;
        Span<int> waiting = stackalloc int[64];
        int count = 1;
        waiting[0] = 0;
        while (count > 0)
        {
            Box box = boxes[waiting[--count]];
            Vector3 a = (box.Low - from) * inverse, b = (box.High - from) * inverse, near = Vector3.Min(a, b), far = Vector3.Max(a, b);
            float enter = MathF.Max(MathF.Max(near.X, near.Y), near.Z), leave = MathF.Min(MathF.Min(far.X, far.Y), far.Z);
            if (leave < 0f || enter > leave || enter > reach)
                continue;
            if (box.Count == 0)
            {
                waiting[count++] = box.First;
                waiting[count++] = box.Second;
                continue;
            }
            for (int i = box.First; i < box.First + box.Count; i++)
                reach = MathF.Min(reach, faces[i].Distance(from, direction));
        }
        return reach;
    }

    int Split(int first, int count)
    {
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Face f in faces.AsSpan(first, count))
        {
            low = Vector3.Min(low, Vector3.Min(f.Corner, Vector3.Min(f.Corner + f.Edge1, f.Corner + f.Edge2)));
            high = Vector3.Max(high, Vector3.Max(f.Corner, Vector3.Max(f.Corner + f.Edge1, f.Corner + f.Edge2)));
        }
        int own = boxes.Count;
        boxes.Add(default);
        if (count <= FewFaces)
        {
            boxes[own] = new Box(low, high, first, 0, count);
            return own;
        }
        Vector3 size = high - low;
        int axis = size.X > size.Y && size.X > size.Z ? 0 : size.Y > size.Z ? 1 : 2;
        faces.AsSpan(first, count).Sort((a, b) => a.Middle(axis).CompareTo(b.Middle(axis)));
        int left = Split(first, count / 2), right = Split(first + count / 2, count - count / 2);
        boxes[own] = new Box(low, high, left, right, 0);
        return own;
    }

    /// <summary>With faces: the first one and how many. Without: two smaller boxes.</summary>
    readonly record struct Box(Vector3 Low, Vector3 High, int First, int Second, int Count);

    readonly record struct Face(Vector3 Corner, Vector3 Edge1, Vector3 Edge2)
    {
        public float Middle(int axis) => Corner[axis] * 3f + Edge1[axis] + Edge2[axis];

        public float Distance(Vector3 from, Vector3 direction)
        {
            Vector3 p = Vector3.Cross(direction, Edge2);
            float volume = Vector3.Dot(Edge1, p);
            if (MathF.Abs(volume) < 1e-9f)
                return float.PositiveInfinity;
            Vector3 way = from - Corner, q = Vector3.Cross(way, Edge1);
            float u = Vector3.Dot(way, p) / volume, v = Vector3.Dot(direction, q) / volume, distance = Vector3.Dot(Edge2, q) / volume;
            return u < 0f || v < 0f || u + v > 1f || distance <= 0.001f ? float.PositiveInfinity : distance;
        }
    }
}

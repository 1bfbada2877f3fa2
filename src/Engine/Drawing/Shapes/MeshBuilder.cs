using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Colour of a point of a patch, given by its two coordinates, 0 to 1 each.</summary>
public delegate Vector3 Paint(float along, float around);

/// <summary>Builds a mesh from patches: curved surfaces that are smooth inside, with sharp edges between them.</summary>
public sealed partial class MeshBuilder
{
    /// <summary>Distance between the sample points from which a normal is computed.</summary>
    const float Probe = 0.002f;

    readonly List<Vertex> vertices = [];
    readonly List<int> indices = [];

    /// <summary>Colour of the faces added next.</summary>
    public Vector3 Colour { get; set; } = Vector3.One;

    public Surface Surface { get; set; } = new(0f, 0.6f);

    /// <summary>Share of the faces that curves get. Below 1 for meshes that are seen from a distance.</summary>
    public float Detail { get; init; } = 1f;

    /// <summary>Maps a point to its texture coordinates on the skin.</summary>
    public Func<Vector3, Vector2> SkinMap { get; set; } = _ => Vector2.Zero;

    /// <summary>Adds a surface given as a function of two numbers from 0 to 1.</summary>
    /// <param name="inside">A point below the surface, which tells the outside from the inside.</param>
    public void Patch(int rows, int columns, Func<float, float, Vector3> surface, Func<float, float, Vector3> inside, Paint? paint = null)
    {
        if (Detail < 1f)
            (rows, columns) = (Fewer(rows), Fewer(columns));
        if (Sheet > 0f && Detail >= 1f && columns % 2 == 0 && Lies(surface))
        {
            // the two sides of the body, which meet at its highest and lowest line
            foreach (float start in (ReadOnlySpan<float>)[0.25f, 0.75f])
            {
                float from = start;
                float Around(float v) => (from + v / 2f) % 1f;
                Lay(rows, columns / 2, (u, v) => surface(u, Around(v)), (u, v) => inside(u, Around(v)),
                    paint is null ? null : (u, v) => paint(u, Around(v)), level: false, 0);
            }
            return;
        }
        bool level = Walled && MathF.Abs(Normal(surface, 0.5f, 0.5f).Y) > Level;
        int storeys = Walled ? Storeys(Length(rows, surface), level) : 1;
        for (int k = 0; k < storeys; k++)
        {
            float from = k;
            float At(float u) => (from + u) / storeys;
            Lay(Math.Max(rows / storeys, 1), columns, storeys == 1 ? surface : (u, v) => surface(At(u), v), (u, v) => inside(At(u), v),
                paint is null ? null : (u, v) => paint(At(u), v), level, k);
        }
    }

    void Lay(int rows, int columns, Func<float, float, Vector3> surface, Func<float, float, Vector3> inside, Paint? paint, bool level, int storey)
    {
        int first = vertices.Count;
        var sheet = Sheet > 0f || Walled ? Unroll(rows, columns, surface, inside(0.5f, 0.5f)) : default;
        float height = Walled ? sheet.Along[^1] - sheet.Along[0] : 0f;
        Vector2 Skin(int row, int column, Vector3 point) => Walled ? OnStrip(sheet.Around[column], row / (float)rows, height, level, storey)
            : Sheet > 0f ? new Vector2(sheet.Along[row], sheet.Around[column]) / Sheet : SkinMap(point);
        for (int i = 0; i <= rows; i++)
        {
            for (int j = 0; j <= columns; j++)
            {
                float u = i / (float)rows, v = j / (float)columns;
                Vector3 point = surface(u, v);
                Vector3 normal = Normal(surface, u, v);
                if (Vector3.Dot(normal, point - inside(u, v)) < 0f)
                    normal = -normal;
                Add(point, normal, paint?.Invoke(u, v) ?? Colour, Skin(i, j, point));
            }
        }
        for (int i = 0; i < rows; i++)
        {
            for (int j = 0; j < columns; j++)
            {
                int a = first + i * (columns + 1) + j, b = a + columns + 1;
                indices.AddRange([a, a + 1, b, a + 1, b + 1, b]);
            }
        }
    }

    /// <summary>A flat four-cornered face that looks away from a point inside.</summary>
    public void Face(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 inside)
    {
        Vector3 normal = Space.Normal(Vector3.Cross(b - a, c - a));
        if (normal == Vector3.Zero)
            normal = Space.Normal(Vector3.Cross(c - a, d - a));
        if (Vector3.Dot(normal, (a + c) / 2f - inside) < 0f)
            normal = -normal;
        if (Walled)
        {
            Wall(a, b, c, d, normal);
            return;
        }
        int first = vertices.Count;
        foreach (Vector3 corner in (ReadOnlySpan<Vector3>)[a, b, c, d])
            Add(corner, normal, Colour, Sheet > 0f ? Flat(corner, normal) : SkinMap(corner));
        indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    /// <summary>Adds everything that the action adds twice: as given, and mirrored in x.</summary>
    public void OnBothSides(Action add)
    {
        int firstVertex = vertices.Count, firstIndex = indices.Count;
        add();
        int shift = vertices.Count - firstVertex, end = indices.Count;
        for (int i = 0; i < shift; i++)
        {
            Vertex v = vertices[firstVertex + i];
            v.Position.X = -v.Position.X;
            v.Normal.X = -v.Normal.X;
            v.Skin = MirrorSkin(v.Skin);
            vertices.Add(v);
        }
        for (int i = firstIndex; i < end; i++)
            indices.Add(indices[i] + shift);
    }

    /// <summary>Adds only the mirror image, in x, of what the action adds.</summary>
    public void OnOtherSide(Action add)
    {
        int first = vertices.Count;
        add();
        Span<Vertex> added = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(vertices)[first..];
        foreach (ref Vertex v in added)
        {
            v.Position.X = -v.Position.X;
            v.Normal.X = -v.Normal.X;
            v.Skin = MirrorSkin(v.Skin);
        }
    }

    /// <summary>Mirrors texture coordinates. The left half of the skin shows the plane from above, so the other wing is mirrored in it; the right
    /// half shows a fin from the side, the same for both fins.</summary>
    public static Vector2 MirrorSkin(Vector2 skin) => skin.X < 0.5f ? skin with { X = 0.5f - skin.X } : skin;

    /// <summary>Converts everything added so far to the coordinates of a part with the given position and rotation.</summary>
    public MeshBuilder SeenFrom(Vector3 place, Quaternion rotation)
    {
        Quaternion back = Space.Inverse(rotation);
        foreach (ref Vertex v in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(vertices))
        {
            v.Position = Space.Rotate(back, v.Position - place);
            v.Normal = Space.Rotate(back, v.Normal);
        }
        return this;
    }

    public Mesh Build()
    {
        var order = new ushort[indices.Count];
        for (int i = 0; i < order.Length; i += 3)
        {
            (int a, int b, int c) = (indices[i], indices[i + 1], indices[i + 2]);
            Vertex va = vertices[a], vb = vertices[b], vc = vertices[c];
            // the order of a patch's triangles varies; the normals tell which side is outside
            if (Vector3.Dot(Vector3.Cross(vb.Position - va.Position, vc.Position - va.Position), va.Normal + vb.Normal + vc.Normal) < 0f)
                (b, c) = (c, b);
            (order[i], order[i + 1], order[i + 2]) = (checked((ushort)a), checked((ushort)b), checked((ushort)c));
        }
        return new Mesh([.. vertices], order, openness);
    }

    void Add(Vector3 point, Vector3 normal, Vector3 colour, Vector2 skin) => vertices.Add(new Vertex
    {
        Position = point,
        Normal = normal,
        Skin = skin,
        Colour = new Vector4(colour, 1f),
        Surface = Wrapped,
    });

    static float Length(int rows, Func<float, float, Vector3> surface) =>
        Enumerable.Range(0, rows).Sum(i => Vector3.Distance(surface(i / (float)rows, 0.5f), surface((i + 1f) / rows, 0.5f)));

    int Fewer(int faces) => Math.Min(faces, Math.Max((int)(faces * Detail), 4));

    static Vector3 Normal(Func<float, float, Vector3> surface, float u, float v)
    {
        Vector3 along = Slope(t => surface(t, v), u), around = Slope(t => surface(u, t), v);
        // at a tip all points of a ring coincide, so the slope is taken a little further inside
        if (along.LengthSquared() < 1e-12f)
        {
            float inner = u < 0.5f ? u + 0.02f : u - 0.02f;
            along = Slope(t => surface(t, v), inner);
        }
        if (around.LengthSquared() < 1e-12f)
        {
            float inner = u < 0.5f ? u + 0.03f : u - 0.03f;
            around = Slope(t => surface(inner, t), v);
        }
        Vector3 normal = Space.Normal(Vector3.Cross(along * 1000f, around * 1000f));
        return normal == Vector3.Zero ? Vector3.UnitY : normal;
    }

    static Vector3 Slope(Func<float, Vector3> line, float t) => line(MathF.Min(t + Probe, 1f)) - line(MathF.Max(t - Probe, 0f));
}

using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A strip of the skin that repeats to the right. Its lower edge lies at the foot of every wall.</summary>
public readonly record struct Strip(float Foot, float Top)
{
    /// <summary>Share of the strip that is dirty from splashed soil.</summary>
    const float Splashed = 0.2f;

    /// <summary>The strip without the dirty lower part, for walls that begin above the ground.</summary>
    public Strip Dry => this with { Foot = Foot + (Top - Foot) * Splashed };
}

/// <summary>Walls of buildings, whose texture begins at the foot and repeats with each storey.</summary>
public sealed partial class MeshBuilder
{
    /// <summary>Length of a strip until it repeats, in storeys.</summary>
    const float StripLength = 4f;

    /// <summary>The clean middle of a strip, without dirt from the ground and the roof. It is used for level faces and for walls lower than half a
    /// storey.</summary>
    const float MiddleFrom = 0.3f, MiddleTo = 0.8f, Small = 0.5f;

    const float Level = 0.98f;

    /// <summary>Height of a strip in metres; higher walls repeat it. 0: the builder makes no walls.</summary>
    public float Storey { get; set; }

    /// <summary>Strip of the skin for the walls added next. Without one, faces are not textured as walls.</summary>
    public Strip Strip { get; set; }

    bool Walled => Storey > 0f && Strip != default;

    int Storeys(float height, bool level) =>
        Detail >= 1f ? Math.Max((int)(height / Storey / (level ? MiddleTo - MiddleFrom : 1f) + 0.5f), 1) : 1;

    /// <param name="right">metres along the wall</param>
    /// <param name="up">0 at the foot of this storey, 1 at its top</param>
    Vector2 OnStrip(float right, float up, float height, bool level, int storey)
    {
        if (level)
        {
            // every other strip is mirrored, so that level faces show no seams
            up = MiddleFrom + (MiddleTo - MiddleFrom) * (storey % 2 == 0 ? up : 1f - up);
        }
        else if (height < Storey * Small)
        {
            up = MiddleFrom + up * height / Storey;
        }
        Strip strip = storey > 0 && !level ? Strip.Dry : Strip;
        return new(right / (Storey * StripLength), strip.Foot + (strip.Top - strip.Foot) * up);
    }

    void Wall(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 normal)
    {
        bool level = MathF.Abs(normal.Y) > Level;
        Vector3 right = Space.Normal(Vector3.Cross(normal, level ? Vector3.UnitZ : Vector3.UnitY)), up = Vector3.Cross(right, normal);
        float Height(Vector3 way) => Vector3.Dot(way, up);
        if (MathF.Abs(Height(b - a) + Height(c - d)) > MathF.Abs(Height(d - a) + Height(c - b)))
            (a, b, c, d) = (b, c, d, a);
        if (Height(d - a) + Height(c - b) < 0f)
            (a, b, c, d) = (c, d, a, b);
        float height = MathF.Max(Height(d - a), Height(c - b)), shift = Vector3.Dot(normal, Shift);
        int storeys = Storeys(height, level);
        for (int k = 0; k < storeys; k++)
        {
            int first = vertices.Count, storey = k;
            void Corner(Vector3 foot, Vector3 top, float share)
            {
                Vector3 point = Vector3.Lerp(foot, top, (storey + share) / storeys);
                Add(point, normal, Colour, OnStrip(Vector3.Dot(point, right) + shift, share, height / storeys, level, storey));
            }

            Corner(a, d, 0f);
            Corner(b, c, 0f);
            Corner(b, c, 1f);
            Corner(a, d, 1f);
            indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
    }
}

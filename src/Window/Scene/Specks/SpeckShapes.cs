using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Converts a speck into the four corners that the shader draws.</summary>
static class SpeckShapes
{
    /// <summary>Number of smoke balls in the texture, and of ages of each.</summary>
    const int Balls = 4;

    const float Oldest = 2.999f;

    /// <summary>Least width of a line in pixels. Thinner lines would look dotted, so they are drawn fainter instead.</summary>
    const float ThinnestPixels = 1.4f;

    public static void Write(in Speck speck, in Eye eye, Vector3 sun, Span<Vertex> corners)
    {
        if (speck.Shape is SpeckShape.Streak or SpeckShape.Ribbon)
            Line(speck, eye, corners);
        else
            Disc(speck, eye, sun, corners);
    }

    /// <summary>Sets the texture coordinates to a part of a texture, from its upper left to its lower right corner.</summary>
    public static void Place(Span<Vertex> corners, Vector2 low, Vector2 high)
    {
        corners[0].Skin = new Vector2(low.X, high.Y);
        corners[1].Skin = high;
        corners[2].Skin = new Vector2(high.X, low.Y);
        corners[3].Skin = low;
    }

    static void Line(in Speck speck, in Eye eye, Span<Vertex> corners)
    {
        Vector3 look = speck.Position - eye.Position;
        float least = look.Length() * eye.Pixel * ThinnestPixels, size = MathF.Max(speck.Size, least), endSize = MathF.Max(speck.EndSize, least);
        Vector3 across = Space.Normal(Vector3.Cross(speck.Way, speck.Level ? -Vector3.UnitY : look)), side = across * size;
        Vector3 endSide = speck.Shape == SpeckShape.Ribbon ? across * endSize : side;
        // pieces of a ribbon have no soft ends, so that they join
        float end = speck.Shape == SpeckShape.Ribbon ? 0f : 1f;
        var colour = new Vector4(speck.Colour * (speck.Size / size), speck.Cover);
        var kind = new Surface(0f, -2f);
        Vector3 tip = speck.Position + speck.Way;
        corners[0] = new Vertex { Position = speck.Position - side, Skin = new(-1, -end), Colour = colour, Surface = kind };
        corners[1] = new Vertex { Position = speck.Position + side, Skin = new(1, -end), Colour = colour, Surface = kind };
        corners[2] = new Vertex { Position = tip + endSide, Skin = new(1, end), Colour = colour, Surface = kind };
        corners[3] = new Vertex { Position = tip - endSide, Skin = new(-1, end), Colour = colour, Surface = kind };
    }

    /// <summary>Direction of a speck's movement in the picture. Even a speck that flies straight ahead beside the camera moves towards the centre.</summary>
    static (float Aside, float Upwards) InPicture(in Speck speck, in Eye eye)
    {
        Vector3 place = speck.Position - eye.Position;
        float ahead = Vector3.Dot(speck.Way, eye.Forward) / MathF.Max(Vector3.Dot(place, eye.Forward), 0.1f);
        return (Vector3.Dot(speck.Way, eye.Right) - Vector3.Dot(place, eye.Right) * ahead, Vector3.Dot(speck.Way, eye.Up) - Vector3.Dot(place, eye.Up) * ahead);
    }

    static void Disc(in Speck speck, in Eye eye, Vector3 sun, Span<Vertex> corners)
    {
        float longer = MathF.Max(speck.Long, 1f);
        float turn = speck.Turn;
        if (longer > 1f)
        {
            var (aside, upwards) = InPicture(speck, eye);
            turn = MathF.Atan2(-aside, upwards);
            // round when seen from behind
            longer = 1f + (longer - 1f) * MathF.Min(1f, MathF.Sqrt((aside * aside + upwards * upwards) / (speck.Way.LengthSquared() + 1e-9f)));
        }
        (float sin, float cos) = MathF.SinCos(turn);
        bool flat = speck.Shape == SpeckShape.Flat;
        (Vector3 level, Vector3 upright, Vector3 ahead) = flat ? (Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitY) : (eye.Right, eye.Up, eye.Forward);
        Vector3 right = level * cos + upright * sin, up = upright * cos - level * sin;
        // direction of the sun in the rotated coordinates of the smoke texture
        var sunSeen = new Vector3(Vector3.Dot(sun, right), Vector3.Dot(sun, up), Vector3.Dot(sun, ahead));
        right *= speck.Size;
        up *= speck.Size * longer;
        var colour = new Vector4(speck.Colour, speck.Cover);
        // codes for the shader: -1 for lights, -2 for lines, otherwise the smoke ball and its age
        float shape = speck.Shape == SpeckShape.Glow ? -1f : (speck.Ball & 3) * Balls + MathF.Min(speck.Age, Oldest);
        var kind = new Surface(speck.Shape == SpeckShape.Mist ? -1f : speck.Heat, shape, speck.Glow, 1f);
        Vector3 place = speck.Position;
        corners[0] = new Vertex { Position = place - right - up, Normal = sunSeen, Skin = new(-1, -1), Colour = colour, Surface = kind };
        corners[1] = new Vertex { Position = place + right - up, Normal = sunSeen, Skin = new(1, -1), Colour = colour, Surface = kind };
        corners[2] = new Vertex { Position = place + right + up, Normal = sunSeen, Skin = new(1, 1), Colour = colour, Surface = kind };
        corners[3] = new Vertex { Position = place - right + up, Normal = sunSeen, Skin = new(-1, 1), Colour = colour, Surface = kind };
        if (speck.Shape != SpeckShape.Cloud)
            return;
        // clouds have a texture of their own, with sixteen shapes that do not age
        float part = 1f / Balls, x = speck.Ball % Balls * part, y = speck.Ball / Balls * part;
        Place(corners, new Vector2(x, y + part), new Vector2(x + part, y));
    }
}

using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Turns a speck into the four corners that the shader draws.</summary>
static class SpeckShapes
{
    /// <summary>Balls of smoke to a side of their texture.</summary>
    const int Balls = 4;

    /// <summary>Thinner lines would break up into dots. They get fainter instead.</summary>
    const float ThinnestPixels = 1.4f;

    public static void Write(in Speck speck, in Eye eye, Vector3 sun, Span<Vertex> corners)
    {
        if (speck.Shape is SpeckShape.Streak or SpeckShape.Ribbon)
            Line(speck, eye, corners);
        else
            Disc(speck, eye, sun, corners);
    }

    /// <summary>Shows a part of a texture, from its upper left to its lower right corner.</summary>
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
        Vector3 across = Space.Normal(Vector3.Cross(speck.Way, look)), side = across * size;
        Vector3 endSide = speck.Shape == SpeckShape.Ribbon ? across * endSize : side;
        // a ribbon shows only the middle of the soft shape, so that its pieces join
        (float start, float end) = speck.Shape == SpeckShape.Ribbon ? (0.5f, 0.5f) : (0f, 1f);
        var colour = new Vector4(speck.Colour * (speck.Size / size), speck.Cover);
        var kind = new Surface(0f, 2f);
        Vector3 tip = speck.Position + speck.Way;
        corners[0] = new Vertex { Position = speck.Position - side, Skin = new(0, start), Colour = colour, Surface = kind };
        corners[1] = new Vertex { Position = speck.Position + side, Skin = new(1, start), Colour = colour, Surface = kind };
        corners[2] = new Vertex { Position = tip + endSide, Skin = new(1, end), Colour = colour, Surface = kind };
        corners[3] = new Vertex { Position = tip - endSide, Skin = new(0, end), Colour = colour, Surface = kind };
    }

    static void Disc(in Speck speck, in Eye eye, Vector3 sun, Span<Vertex> corners)
    {
        (float sin, float cos) = MathF.SinCos(speck.Turn);
        Vector3 right = eye.Right * cos + eye.Up * sin, up = eye.Up * cos - eye.Right * sin;
        // the smoke was lit from its own right and top: tell it where the sun is from there
        var sunSeen = new Vector3(Vector3.Dot(sun, right), Vector3.Dot(sun, up), Vector3.Dot(sun, eye.Forward));
        right *= speck.Size;
        up *= speck.Size;
        float x = 0f, y = 0f, part = 1f;
        if (speck.Shape is SpeckShape.Smoke or SpeckShape.Mist or SpeckShape.Cloud)
            (x, y, part) = (speck.Ball % Balls / (float)Balls, speck.Ball / Balls / (float)Balls, 1f / Balls);
        var colour = new Vector4(speck.Colour, speck.Cover);
        // the shader knows lights by 1, lines by 2, mist by 3
        var kind = new Surface(speck.Heat, speck.Shape switch { SpeckShape.Glow => 1f, SpeckShape.Mist => 3f, _ => 0f }, speck.Glow);
        corners[0] = new Vertex { Position = speck.Position - right - up, Normal = sunSeen, Skin = new(x, y), Colour = colour, Surface = kind };
        corners[1] = new Vertex { Position = speck.Position + right - up, Normal = sunSeen, Skin = new(x + part, y), Colour = colour, Surface = kind };
        corners[2] = new Vertex { Position = speck.Position + right + up, Normal = sunSeen, Skin = new(x + part, y + part), Colour = colour, Surface = kind };
        corners[3] = new Vertex { Position = speck.Position - right + up, Normal = sunSeen, Skin = new(x, y + part), Colour = colour, Surface = kind };
    }
}

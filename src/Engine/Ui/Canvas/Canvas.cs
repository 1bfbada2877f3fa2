using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>A rectangle in logical pixels: x to the right, y down. The screen has at least 1280×720 of them.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Bottom => Y + Height;
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);
    public bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < Right && p.Y < Bottom;
    public Rect Grow(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);
}

public enum Weight : byte { Regular, Medium, SemiBold, Bold }

/// <summary>Style of a line of text. Text over the battle has an outline, so that it is readable on sky and sea.</summary>
public readonly record struct TextStyle(float Size, Weight Weight, Colour Colour, bool EqualDigits = false, bool Outlined = false);

/// <summary>A glass panel with its lower right corner cut off.</summary>
public readonly record struct Plate(Colour Top, Colour Bottom)
{
    public float Cut { get; init; }
    public Colour LineTop { get; init; }
    public Colour LineBottom { get; init; }
    public float LineWidth { get; init; } = 1f;

    /// <summary>Brightness of the blurred background that shows through, such as 0.7 for panels and 0.95 behind a pop-up. 0: a plain fill.</summary>
    public float Frost { get; init; }

    /// <summary>Width of the soft shadow, 22 for panels.</summary>
    public float Shadow { get; init; }

    /// <summary>Colour of the glow around the plate. The alpha is its strength, 0.16 for a main button.</summary>
    public Colour Glow { get; init; }
}

/// <summary>Drawing surface of the interface. The window implements it; tests count or record the calls.</summary>
public abstract class Canvas
{
    /// <summary>Saves transform, opacity and clip until the matching <see cref="Restore"/>.</summary>
    public abstract void Save();

    public abstract void Restore();

    public abstract void Transform(in Matrix3x2 local);

    public abstract void Fade(float alpha);

    /// <summary>Limits drawing to a rectangle in the current transform. Its upper and lower edge can fade out over a distance.</summary>
    public abstract void Clip(Rect area, float fadeEdge = 0f);

    public abstract void Plate(Rect area, in Plate plate);

    /// <summary>Fills a convex shape, with a colour for each corner or one for all.</summary>
    public abstract void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours);

    /// <summary>Draws a line through points. A closed line lies inside its corners, so that a frame covers the edge of its content.</summary>
    public abstract void Line(ReadOnlySpan<Vector2> points, float width, Colour colour, bool closed = false);

    /// <summary>Draws a part of a ring. 0 degrees is up, and angles go clockwise.</summary>
    public abstract void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour);

    public abstract void Disc(Vector2 centre, float radius, Colour colour);

    /// <summary>Draws one line of text, starting at a point on the baseline.</summary>
    public abstract void Text(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style);

    /// <summary>Draws a line icon in one colour.</summary>
    public abstract void Icon(string name, Rect area, Colour colour);

    /// <summary>Draws a picture by its address: "item:NAME", "plane:NAME", "target:NAME", or "icon:NAME" in the colour of the tint. With a part,
    /// given in shares from 0 to 1, only that part fills the area.</summary>
    public abstract void Picture(string address, Rect area, Colour tint, Rect? part = null);
}

/// <summary>Measures text. The results are the same with and without a window.</summary>
public interface ITextMeasure
{
    float Width(ReadOnlySpan<char> text, float size, Weight weight, bool equalDigits = false);

    /// <summary>Height of a capital letter above the baseline.</summary>
    float CapHeight(float size, Weight weight);
}

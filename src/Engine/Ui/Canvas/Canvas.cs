using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Logical pixels: x to the right, y down, 1280×720 for the smallest side that fits.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Bottom => Y + Height;
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);
    public bool Contains(Vector2 p) => p.X >= X && p.Y >= Y && p.X < Right && p.Y < Bottom;
    public Rect Grow(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);
}

public enum Weight : byte { Regular, Medium, SemiBold, Bold }

/// <summary>How a line of text is set. Text in the battle picture has an outline, so that it reads on sky and sea.</summary>
public readonly record struct TextStyle(float Size, Weight Weight, Colour Colour, bool EqualDigits = false, bool Outlined = false);

/// <summary>A plate of glass with its lower right corner cut off.</summary>
public readonly record struct Plate(Colour Top, Colour Bottom)
{
    public float Cut { get; init; }
    public Colour LineTop { get; init; }
    public Colour LineBottom { get; init; }
    public float LineWidth { get; init; } = 1f;

    /// <summary>0: plain fill. Above: the picture behind shines through, blurred, this bright: 0.7 for panels, 0.95 over the whole screen behind a
    /// pop-up.</summary>
    public float Frost { get; init; }

    /// <summary>How far the soft shadow reaches: 22 for panels.</summary>
    public float Shadow { get; init; }

    /// <summary>Light around the plate; its cover is the strength, 0.16 for a main button.</summary>
    public Colour Glow { get; init; }
}

/// <summary>What the interface is drawn on. The window implements it; tests count or record the calls.</summary>
public abstract class Canvas
{
    /// <summary>Remembers transform, cover and clip until the matching <see cref="Restore"/>.</summary>
    public abstract void Save();

    public abstract void Restore();

    public abstract void Transform(in Matrix3x2 local);

    public abstract void Fade(float alpha);

    /// <summary>Nothing is drawn outside the rectangle, in the current transform; the upper and lower edge may fade out over a distance.</summary>
    public abstract void Clip(Rect area, float fadeEdge = 0f);

    public abstract void Plate(Rect area, in Plate plate);

    /// <summary>A filled convex shape with a colour for each corner.</summary>
    public abstract void Fill(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours);

    /// <summary>A closed line lies inside its corners, so that a frame covers what it frames; an open one along its points.</summary>
    public abstract void Line(ReadOnlySpan<Vector2> points, float width, Colour colour, bool closed = false);

    /// <summary>Part of a ring; 0 degrees is up, clockwise.</summary>
    public abstract void Arc(Vector2 centre, float radius, float width, float from, float to, Colour colour);

    public abstract void Disc(Vector2 centre, float radius, Colour colour);

    /// <summary>One line of text; the position is its left end on the baseline.</summary>
    public abstract void Text(ReadOnlySpan<char> text, Vector2 baseline, in TextStyle style);

    /// <summary>A line drawing from the icon list, filled into the area in one colour.</summary>
    public abstract void Icon(string name, Rect area, Colour colour);

    /// <summary>A picture by its address: "item:NAME", "plane:NAME", "target:NAME", or "icon:NAME" in the colour of the tint.
    /// The area may show only a part of it, 0 to 1 of its width and height.</summary>
    public abstract void Picture(string address, Rect area, Colour tint, Rect? part = null);
}

/// <summary>Measures text without drawing it, the same with and without a window.</summary>
public interface ITextMeasure
{
    float Width(ReadOnlySpan<char> text, float size, Weight weight, bool equalDigits = false);

    /// <summary>From the baseline up to the top of a capital letter.</summary>
    float CapHeight(float size, Weight weight);
}

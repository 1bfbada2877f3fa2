using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum AutoSize : byte
{
    /// <summary>The text stays in its area. A line that is too long gets a smaller font, and is then cut with an ellipsis.</summary>
    None,

    /// <summary>The width adapts to the text.</summary>
    Width,

    /// <summary>Lines wrap at the width, and the height adapts.</summary>
    Height,
}

/// <summary>Text in one style.</summary>
public class UiText : UiObject
{
    /// <summary>Distance between two lines, as a multiple of the font size.</summary>
    protected const float LineHeight = 1.36f;

    /// <summary>Smallest font size of a long line, as a share of the normal size.</summary>
    const float Smallest = 0.8f;

    string text = "";
    readonly List<Range> lines = [];
    float shownSize;
    float? textWidth;
    bool broken, sizing, wraps;
    AutoSize autoSize;
    TextStyle style = Palette.TextStyleOf("body");

    public virtual string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value)
                return;
            text = value;
            Changed();
        }
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            style = value;
            Changed();
        }
    }

    public Colour Colour
    {
        get => style.Colour;
        set => style = style with { Colour = value };
    }

    public Align Align { get; set; }

    public Align VerticalAlign { get; set; } = Align.Centre;

    /// <summary>True when long text continues on the next line.</summary>
    public bool Wraps
    {
        get => wraps;
        set
        {
            wraps = value;
            Changed();
        }
    }

    public AutoSize AutoSize
    {
        get => autoSize;
        set
        {
            autoSize = value;
            wraps |= value == AutoSize.Height;
            Changed();
        }
    }

    /// <summary>Number of visible characters, for typing effects; −1 for all.</summary>
    public int VisibleCharacters { get; set; } = -1;

    /// <summary>Width of the text itself, not of its area.</summary>
    public float TextWidth
    {
        get
        {
            if (!broken)
                BreakLines();
            return textWidth ??= LongestLine(style.Size);
        }
    }

    public virtual float TextHeight => Lines.Count * style.Size * LineHeight;

    protected float LineStep => shownSize * LineHeight;

    protected virtual string Shown => text;

    List<Range> Lines
    {
        get
        {
            if (!broken)
                BreakLines();
            return lines;
        }
    }

    protected void Changed()
    {
        broken = false;
        Fit();
    }

    protected override void SizeChanged(Vector2 change)
    {
        broken = false;
        if (!sizing && autoSize == AutoSize.Height)
            Fit();
    }

    protected virtual void Fit()
    {
        if (autoSize == AutoSize.None || sizing)
            return;
        sizing = true;
        if (autoSize == AutoSize.Width)
            Size = new Vector2(MathF.Ceiling(TextWidth), MathF.Max(Height, MathF.Ceiling(TextHeight)));
        else
            Height = MathF.Ceiling(TextHeight);
        sizing = false;
    }

    void BreakLines()
    {
        broken = true;
        textWidth = null;
        shownSize = style.Size;
        lines.Clear();
        if (wraps && Width > 0f)
        {
            lines.AddRange(Root.Measure.Lines(Shown, Width, style.Size, style.Weight, style.EqualDigits));
            return;
        }
        int start = 0;
        for (int i = 0; i <= Shown.Length; i++)
        {
            if (i < Shown.Length && Shown[i] != '\n')
                continue;
            lines.Add(start..i);
            start = i + 1;
        }
        if (autoSize != AutoSize.None || Width <= 0f)
            return;
        // small text has wider letter spacing, so one reduction may not be enough
        const int Tries = 3;
        for (int i = 0; i < Tries && LongestLine(shownSize) is var wide && wide > Width; i++)
            shownSize = MathF.Max(style.Size * Smallest, shownSize * Width / wide);
    }

    float LongestLine(float size)
    {
        float longest = 0f;
        foreach (Range line in Lines)
            longest = MathF.Max(longest, Root.Measure.Width(Shown.AsSpan(line), size, style.Weight, style.EqualDigits));
        return longest;
    }

    protected internal override void Draw(Canvas canvas)
    {
        base.Draw(canvas);
        // this also computes the font size
        List<Range> all = Lines;
        TextStyle now = style with { Size = shownSize, Colour = Greyed ? style.Colour * Palette.Greyed : style.Colour };
        float y = Start(VerticalAlign, Height, all.Count * LineStep) + (LineStep + Root.Measure.CapHeight(shownSize, style.Weight)) / 2;
        foreach (Range line in all)
        {
            ReadOnlySpan<char> part = Shown.AsSpan(line);
            float width = Root.Measure.Width(part, shownSize, style.Weight, style.EqualDigits);
            if (VisibleCharacters >= 0)
                part = part[..Math.Clamp(VisibleCharacters - line.Start.Value, 0, part.Length)];
            var at = new Vector2(Start(Align, Width, width), y);
            if (width > Width + 1f && autoSize == AutoSize.None && Width > 0f)
                canvas.Text(Cut(part), at with { X = 0 }, now);
            else if (part.Length > 0)
                canvas.Text(part, at, now);
            y += LineStep;
        }
    }

    protected static float Start(Align align, float room, float length) => align switch
    {
        Align.Centre => (room - length) / 2,
        Align.End => room - length,
        _ => 0,
    };

    string Cut(ReadOnlySpan<char> line)
    {
        int length = line.Length;
        while (length > 1 && Root.Measure.Width(string.Concat(line[..length].TrimEnd(), "…"), shownSize, style.Weight, style.EqualDigits) > Width)
            length--;
        return string.Concat(line[..length].TrimEnd(), "…");
    }
}

using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum FillFrom : byte { Left, Right, Top, Bottom }

/// <summary>What shows a picture: an address, a tint, and how much of it is seen.</summary>
public interface IPicture
{
    /// <summary>"item:harrow", "icon:lock", "target:NAME"; empty for none.</summary>
    string Url { get; set; }

    Colour Colour { get; set; }

    /// <summary>0 to 1, for cool-downs.</summary>
    float FillAmount { get; set; }

    FillFrom FillFrom { get; set; }
}

/// <summary>A picture, a line drawing, or only what its look draws.</summary>
public sealed class UiImage : UiObject, IPicture
{
    float fillAmount = 1f;

    public string Url { get; set; } = "";

    public Colour Colour { get; set; } = Colour.White;

    public float FillAmount
    {
        get => fillAmount;
        set => fillAmount = Smooth.Clamp01(value);
    }

    public FillFrom FillFrom { get; set; }

    protected internal override void Draw(Canvas canvas)
    {
        if (fillAmount <= 0f)
            return;
        base.Draw(canvas);
        this.DrawPicture(canvas, new Rect(0, 0, Width, Height), Greyed);
    }
}

static class Pictures
{
    public static void DrawPicture(this IPicture picture, Canvas canvas, Rect area, bool greyed)
    {
        if (picture.Url.Length == 0 || picture.Url.StartsWith("ui://"))
            return;
        Colour tint = greyed ? picture.Colour * Palette.Greyed : picture.Colour;
        if (picture.FillAmount >= 1f)
        {
            canvas.Picture(picture.Url, area, tint);
            return;
        }
        Rect part = Part(picture.FillFrom, picture.FillAmount);
        var seen = new Rect(area.X + part.X * area.Width, area.Y + part.Y * area.Height, area.Width * part.Width, area.Height * part.Height);
        canvas.Save();
        canvas.Clip(seen);
        canvas.Picture(picture.Url, area, tint);
        canvas.Restore();
    }

    /// <summary>The part that is seen, in shares of the whole.</summary>
    public static Rect Part(FillFrom from, float amount) => from switch
    {
        FillFrom.Left => new Rect(0, 0, amount, 1),
        FillFrom.Right => new Rect(1 - amount, 0, amount, 1),
        FillFrom.Top => new Rect(0, 0, 1, amount),
        _ => new Rect(0, 1 - amount, 1, amount),
    };
}

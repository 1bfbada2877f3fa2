using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum FillFrom : byte { Left, Right, Top, Bottom }

/// <summary>An object that shows a picture, with a tint and a visible part.</summary>
public interface IPicture
{
    /// <summary>Address of the picture, such as "item:harrow", "icon:lock" or "target:NAME"; empty for none.</summary>
    string Url { get; set; }

    Colour Colour { get; set; }

    /// <summary>Share of the picture that is visible, 0 to 1, as for cool-downs.</summary>
    float FillAmount { get; set; }

    FillFrom FillFrom { get; set; }
}

/// <summary>A picture, a line icon, or only the look of the object.</summary>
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

    protected internal override void Draw(Canvas canvas) => Pictures.Draw(this, this, canvas);
}

static class Pictures
{
    /// <summary>Draws an object's look and the picture on top, both clipped to the visible part.</summary>
    public static void Draw(this IPicture picture, UiObject thing, Canvas canvas)
    {
        if (picture.FillAmount <= 0f)
            return;
        // these looks draw the share themselves, on a background that is always complete
        bool cut = picture.FillAmount < 1f && thing.Look is not ("ring" or "clock" or "heat" or "reload" or "gauge");
        if (cut)
        {
            Rect part = Part(picture.FillFrom, picture.FillAmount);
            canvas.Save();
            canvas.Clip(new Rect(part.X * thing.Width, part.Y * thing.Height, part.Width * thing.Width, part.Height * thing.Height));
        }
        Looks.Draw(thing, canvas);
        if (picture.Url.Length > 0 && !picture.Url.StartsWith("ui://"))
            canvas.Picture(picture.Url, new Rect(0, 0, thing.Width, thing.Height), thing.Greyed ? picture.Colour * Palette.Greyed : picture.Colour);
        if (cut)
            canvas.Restore();
    }

    /// <summary>The visible part, in shares of the whole.</summary>
    public static Rect Part(FillFrom from, float amount) => from switch
    {
        FillFrom.Left => new Rect(0, 0, amount, 1),
        FillFrom.Right => new Rect(1 - amount, 0, amount, 1),
        FillFrom.Top => new Rect(0, 0, 1, amount),
        _ => new Rect(0, 1 - amount, 1, amount),
    };
}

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

    protected internal override void Draw(Canvas canvas) => Pictures.Draw(this, this, canvas);
}

static class Pictures
{
    /// <summary>Draws a picture over the look of its object, both cut to the part that is seen.</summary>
    public static void Draw(this IPicture picture, UiObject thing, Canvas canvas)
    {
        if (picture.FillAmount <= 0f)
            return;
        // these draw the amount themselves, on a ground that is always whole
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

    /// <summary>The part that is seen, in shares of the whole.</summary>
    public static Rect Part(FillFrom from, float amount) => from switch
    {
        FillFrom.Left => new Rect(0, 0, amount, 1),
        FillFrom.Right => new Rect(1 - amount, 0, amount, 1),
        FillFrom.Top => new Rect(0, 0, 1, amount),
        _ => new Rect(0, 1 - amount, 1, amount),
    };
}

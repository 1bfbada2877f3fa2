using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum FillFrom : byte { Left, Right, Top, Bottom, Clock }

/// <summary>A picture, a line drawing (icon:NAME), or only what its look draws. Cool-downs show a part of it.</summary>
public class UiImage : UiObject
{
    float fillAmount = 1f;

    public virtual string Url { get; set; } = "";

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>0 to 1 of it is seen.</summary>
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
        DrawPicture(canvas, Url, new Rect(0, 0, Width, Height), Greyed ? Colour * Palette.Greyed : Colour);
    }

    internal void DrawPicture(Canvas canvas, string url, Rect area, Colour tint)
    {
        if (url.Length == 0 || url.StartsWith("ui://"))
            return;
        Rect part = Part();
        var seen = new Rect(area.X + part.X * area.Width, area.Y + part.Y * area.Height, area.Width * part.Width, area.Height * part.Height);
        if (url.StartsWith("icon:"))
        {
            canvas.Save();
            if (fillAmount < 1f)
                canvas.Clip(seen);
            canvas.Icon(url[5..], area, tint);
            canvas.Restore();
        }
        else
        {
            canvas.Picture(url, seen, tint, fillAmount < 1f ? part : null);
        }
    }

    /// <summary>The part that is seen, in shares of the whole. A clock shrinks from the top, as pictures have no wedges.</summary>
    internal Rect Part() => FillFrom switch
    {
        FillFrom.Left => new Rect(0, 0, fillAmount, 1),
        FillFrom.Right => new Rect(1 - fillAmount, 0, fillAmount, 1),
        FillFrom.Top => new Rect(0, 0, 1, fillAmount),
        _ => new Rect(0, 1 - fillAmount, 1, fillAmount),
    };
}

/// <summary>Shows whatever stands at an address: a picture, or a component of a package.</summary>
public class UiLoader : UiImage
{
    string url = "";

    /// <summary>The component that a ui:// address made, or one given by code.</summary>
    public UiComponent? Content { get; private set; }

    public override string Url
    {
        get => url;
        set
        {
            value ??= "";
            if (url == value)
                return;
            url = value;
            Hold(null);
            if (value.StartsWith("ui://"))
                Hold(Root.Packages.Create(value) as UiComponent);
        }
    }

    /// <summary>Shows a component that exists already; it belongs to the loader from then on.</summary>
    public void Hold(UiComponent? component)
    {
        Content?.Dispose();
        Content = component;
        if (component is null)
            return;
        component.Parent = Parent;
        component.Size = Size;
    }

    public override void Dispose()
    {
        Hold(null);
        base.Dispose();
    }

    protected override void SizeChanged(Vector2 change)
    {
        if (Content is not null)
            Content.Size = Size;
    }

    internal override void RenderInside(Canvas canvas)
    {
        base.RenderInside(canvas);
        Content?.RenderInside(canvas);
    }
}

/// <summary>A shape or an empty area that takes touches, and may hold something that lives in the scene.</summary>
public class UiGraph : UiObject
{
    public Colour? Colour { get; set; }

    /// <summary>A view of the scene's objects inside this area.</summary>
    public UiModel? Model { get; private set; }

    /// <summary>Shows a model in place of the one before, which is destroyed unless it is to be kept.</summary>
    public void Show(UiModel? model, bool keepOld = false)
    {
        if (Model is not null && !keepOld)
            Model.Dispose();
        Model = model;
    }

    public override void Dispose()
    {
        Show(null);
        base.Dispose();
    }

    protected override bool IsSolid => true;

    protected internal override void Draw(Canvas canvas)
    {
        base.Draw(canvas);
        Model?.Draw(canvas, new Rect(0, 0, Width, Height));
    }
}

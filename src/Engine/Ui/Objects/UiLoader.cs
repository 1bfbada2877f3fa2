using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Shows the picture or the package component at an address.</summary>
public sealed class UiLoader : UiComponent, IPicture
{
    string url = "";
    float fillAmount = 1f;

    public UiLoader() => Opaque = false;

    /// <summary>The component created from a ui:// address or given by code.</summary>
    public UiComponent? Content { get; private set; }

    public string Url
    {
        get => url;
        set
        {
            value ??= "";
            if (url == value)
                return;
            url = value;
            Hold(value.StartsWith("ui://") ? Root.Packages.Create(value) as UiComponent : null);
        }
    }

    public Colour Colour { get; set; } = Colour.White;

    public float FillAmount
    {
        get => fillAmount;
        set => fillAmount = Smooth.Clamp01(value);
    }

    public FillFrom FillFrom { get; set; }

    /// <summary>Shows an existing component, which then belongs to the loader.</summary>
    public void Hold(UiComponent? component)
    {
        Content?.Dispose();
        Content = component;
        if (component is null)
            return;
        component.Size = Size;
        component.Pin = Pin.Fill;
        AddChild(component);
    }

    protected internal override void Draw(Canvas canvas) => Pictures.Draw(this, this, canvas);
}

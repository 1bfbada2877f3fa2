using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Haze of a scene, as a small picture that all shaders read. Its first row holds the haze colour from the side away from the sun to the
/// sun's side, its second row the density from the start of the haze to its end. A scene without this component uses the haze of its
/// <see cref="Mood"/>.</summary>
public sealed class WColorBlend : Component
{
    /// <summary>Columns of the picture.</summary>
    public const int Width = 256;

    /// <summary>Distance at which exponential haze counts as opaque, as a multiple of the distance at which a third of the light is left.</summary>
    const float Closed = 8f;

    /// <summary>Share of the sun's haze colour when looking straight at the sun.</summary>
    const float Sunward = 0.9f;

    static readonly Curve swallowed = Curve.Of(static t => 1f - MathF.Exp(-Closed * t), 32), none = new(new Curve.Key(0f, 0f));

    public bool fogEnabled { get; set; } = true;

    public Gradient fogColor { get; set; } = new((0f, Vector3.One));

    public float fogStartDistance { get; set; }

    public float fogEndDistance { get; set; }

    /// <summary>Share of an object that the haze hides, from the start distance to the end distance.</summary>
    public Curve mixCure { get; set; } = Curve.Straight;

    /// <summary>Multiplies the painted sky.</summary>
    public Colour skyboxColor { get; set; } = Colour.White;

    /// <summary>Opacity of shallow water over the ground.</summary>
    public Curve waterAlphaCure { get; set; } = Curve.Straight;

    /// <summary>Pixels of the picture, row by row. They are light values and may exceed 1.</summary>
    public Vector3[]? blendTexture { get; private set; }

    public static WColorBlend Of(Mood mood)
    {
        var blend = new WColorBlend
        {
            fogColor = new((0f, mood.Haze), (1f, Vector3.Lerp(mood.Haze, mood.SunHaze, Sunward))),
            fogEndDistance = Closed / MathF.Max(mood.HazeDensity, Mood.Clearest),
            mixCure = swallowed,
            waterAlphaCure = none,
        };
        blend.BuildBlendTexture();
        return blend;
    }

    /// <summary>Rebuilds the picture from the current settings and uses it for the scene.</summary>
    public void SetParam()
    {
        BuildBlendTexture();
        World.View.ColorBlend = this;
    }

    public void BuildBlendTexture()
    {
        blendTexture = new Vector3[2 * Width];
        for (int i = 0; i < Width; i++)
        {
            float t = i / (Width - 1f);
            blendTexture[i] = fogColor.At(t);
            blendTexture[Width + i] = new Vector3(1f, mixCure.At(t), waterAlphaCure.At(t));
        }
    }

    protected internal override void OnStarted() => SetParam();

    protected override void OnRelease()
    {
        blendTexture = null;
        if (World.View.ColorBlend == this)
            World.View.ColorBlend = null;
    }
}

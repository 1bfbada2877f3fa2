using System.Numerics;

namespace Saltwing.Engine;

/// <summary>How the air of a scene hides what is far away. All shaders read it out of one small picture: its first row has the colour
/// of the haze from away from the sun to towards it, its second how much is hidden from where the haze begins to where
/// it ends. A scene without one has that of its <see cref="Mood"/>.</summary>
public sealed class WColorBlend : Component
{
    /// <summary>Columns of the picture.</summary>
    public const int Width = 256;

    /// <summary>Where haze that grows with the distance counts as closed, in times the way on which two thirds of the light are lost.</summary>
    const float Closed = 8f;

    /// <summary>Share of the sun's own haze that one sees straight before it.</summary>
    const float Sunward = 0.9f;

    static readonly Curve swallowed = Curve.Of(static t => 1f - MathF.Exp(-Closed * t), 32), none = new(new Curve.Key(0f, 0f));

    public bool fogEnabled { get; set; } = true;

    public Gradient fogColor { get; set; } = new((0f, Vector3.One));

    public float fogStartDistance { get; set; }

    public float fogEndDistance { get; set; }

    /// <summary>How much is hidden.</summary>
    public Curve mixCure { get; set; } = Curve.Straight;

    /// <summary>Multiplies the painted sky.</summary>
    public Colour skyboxColor { get; set; } = Colour.White;

    /// <summary>How much the water hides of the ground where it is shallow.</summary>
    public Curve waterAlphaCure { get; set; } = Curve.Straight;

    /// <summary>Row by row. Light, not paint: it may go beyond 1.</summary>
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

    /// <summary>Takes over what was set since.</summary>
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

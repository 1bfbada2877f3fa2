namespace Saltwing.Game;

/// <summary>Flames behind the nozzles: short and red while the plane is slow, long and blue while it boosts.</summary>
public sealed class EngineFlame : SpeedFollower
{
    const float flameNormalLen = 5f, flameMaxLen = 6.15f, flameMinLen = 2.2f;
    const float engineNormalColorStrength = 1f, engineMaxColorStrength = 2f, engineMinColorStrength = 0.35f;

    /// <summary>Factor by which the colour changes earlier than the length, so that it is complete before the top speed.</summary>
    const float ColourLead = 1.7f;

    /// <summary>Share of the light that is left at the lowest speed.</summary>
    const float Embers = 0.4f;

    static readonly Colour flameUpSpeedColor = new(1.0f, 1.25f, 1.7f);

    readonly List<Flame> flameRender = [];
    float[] lengths = [];

    /// <summary>Material of the glowing parts inside the nozzles.</summary>
    public Material? engine { get; init; }

    protected override void OnStarted()
    {
        base.OnStarted();
        Object.Collect(flameRender);
        lengths = [.. flameRender.Select(f => f.Length)];
    }

    protected override void Show(float above, float below)
    {
        float length = Mix(flameMinLen, flameNormalLen, flameMaxLen, above, below) / flameNormalLen;
        Colour colour = Colour.Lerp(Colour.White, flameUpSpeedColor, MathF.Min(ColourLead * above, 1f)).Fade(Smooth.Lerp(Embers, 1f, below));
        for (int i = 0; i < flameRender.Count; i++)
        {
            flameRender[i].Length = lengths[i] * length;
            flameRender[i].Colour = colour;
        }
        if (engine is not null)
            engine.Glow = Mix(engineMinColorStrength, engineNormalColorStrength, engineMaxColorStrength, above, below);
    }

    static float Mix(float least, float usual, float most, float above, float below) =>
        above > 0f ? Smooth.LerpUnclamped(usual, most, above) : Smooth.LerpUnclamped(least, usual, below);
}

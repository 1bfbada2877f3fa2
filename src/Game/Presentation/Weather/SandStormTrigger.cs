namespace Saltwing.Game;

/// <summary>Lets a storm of sand come up: within two seconds sky, sun and haze turn brown, then nothing but dust is left
/// of the sky.</summary>
public sealed class SandStormTrigger : Component
{
    public const float FadeTime = 2f;

    Sky? sky;
    Colour baseSkyColor, baseSunColor, baseFogColor;
    float baseFogDensity, fadeElapsed;
    bool fading;

    /// <summary>Multiply what the sky of the map has.</summary>
    public Colour skyBoxColor { get; set; } = new(0.86f, 0.70f, 0.53f);

    public Colour sunColor { get; set; } = new(0.95f, 0.74f, 0.52f);

    public Colour fogColor { get; set; } = new(1f, 0.86f, 0.69f);

    /// <summary>Times the haze of the map.</summary>
    public float fogDensity { get; set; } = 3.2f;

    /// <summary>Seconds of battle until the storm; 0: it waits to be called.</summary>
    public float startsAfter { get; set; }

    public void Begin()
    {
        if (sky is null)
            return;
        fadeElapsed = 0f;
        fading = true;
        Run(ChgCamera());
    }

    protected override void OnStarted() => Run(Capture());

    protected override void OnUpdate()
    {
        if (!fading || sky is null)
            return;
        fadeElapsed += Clock.Delta;
        float t = Smooth.Clamp01(fadeElapsed / FadeTime);
        sky.Tint = Colour.Lerp(baseSkyColor, skyBoxColor, t);
        sky.SunTint = Colour.Lerp(baseSunColor, sunColor, t);
        sky.HazeTint = Colour.Lerp(baseFogColor, fogColor, t);
        sky.HazeScale = Smooth.Lerp(baseFogDensity, fogDensity, t);
        fading = fadeElapsed < FadeTime;
    }

    protected override void OnRelease()
    {
        if (sky.Exists())
            sky.Tint = baseSkyColor;
    }

    IEnumerator<Wait> Capture()
    {
        yield return 1f;
        sky = World.View.Sky;
        if (sky is null)
            yield break;
        (baseSkyColor, baseSunColor, baseFogColor, baseFogDensity) = (sky.Tint, sky.SunTint, sky.HazeTint, sky.HazeScale);
        if (startsAfter <= 0f)
            yield break;
        yield return startsAfter;
        Begin();
    }

    IEnumerator<Wait> ChgCamera()
    {
        yield return 1f;
        Messenger.BroadcastEvent(Constant.SandStormState, true);
        yield return 1f;
        // the sky itself drowns in the dust; land and planes near by stay
        if (sky.Exists())
            sky.Buried = true;
    }
}

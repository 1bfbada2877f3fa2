namespace Saltwing.Game;

/// <summary>Starts a sandstorm: within two seconds sky, sun and haze turn brown, then dust hides the sky.</summary>
public sealed class SandStormTrigger : Component
{
    public const float FadeTime = 2f;

    /// <summary>The second wave of mission 5 begins with a line about the storm. It brings the storm if that has not come yet.</summary>
    const int TheWideThing = 10502;

    Sky? sky;
    Colour baseSkyColor, baseSunColor, baseFogColor;
    float baseFogDensity, fadeElapsed;
    bool fading, spokenOf;

    /// <summary>Factor for the colour of the map's sky.</summary>
    public Colour skyBoxColor { get; set; } = new(0.86f, 0.70f, 0.53f);

    public Colour sunColor { get; set; } = new(0.95f, 0.74f, 0.52f);

    public Colour fogColor { get; set; } = new(1f, 0.86f, 0.69f);

    /// <summary>Factor for the density of the map's haze.</summary>
    public float fogDensity { get; set; } = 3.2f;

    /// <summary>Seconds from the start of the battle to the storm; 0 if something else starts it.</summary>
    public float startsAfter { get; set; }

    public void Begin()
    {
        if (sky is null)
            return;
        fadeElapsed = 0f;
        fading = true;
        Run(ChgCamera());
    }

    protected override void OnStarted()
    {
        this.Listen<WaveBegan>(begun => spokenOf |= begun.Wave == TheWideThing);
        Run(Capture());
    }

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
        double latest = Clock.Time + startsAfter;
        yield return Wait.Until(() => spokenOf || Clock.Time >= latest);
        Begin();
    }

    IEnumerator<Wait> ChgCamera()
    {
        yield return 1f;
        Messenger.BroadcastEvent(Constant.SandStormState, true);
        yield return 1f;
        // hides the sky behind the dust; land and near planes stay visible
        if (sky.Exists())
            sky.Buried = true;
    }
}

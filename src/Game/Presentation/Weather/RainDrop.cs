namespace Saltwing.Game;

/// <summary>Drops on the lens. They fade in and out: during the whole battle on a rainy day, otherwise while the plane is in a wet cloud.</summary>
public sealed class RainDrop : Component
{
    /// <summary>Value of the shader for a dry lens. At 0 the lens is covered with drops.</summary>
    const float Clear = 0.9f;

    const float AskAgain = 0.2f;

    /// <summary>Number and speed of the drops: large ones in rain, a finer film in a cloud.</summary>
    static readonly (float Count, float Speed) rain = (7f, 0.12f), cloud = (13f, 0.04f);

    readonly Fade rainIn, rainOut, cloudIn, cloudOut;
    float dropValue = Clear, fadeFrom, fadeElapsed;
    bool active;

    public RainDrop()
    {
        rainIn = new Fade(() => rainFadeTime, 0f);
        rainOut = new Fade(() => rainFadeTime, Clear);
        cloudIn = new Fade(() => cloudFadeTime, 0f);
        cloudOut = new Fade(() => cloudFadeTime, Clear);
    }

    public float rainFadeTime { get; set; } = 6f;

    public float cloudFadeTime { get; set; } = 5f;

    public void Begin() => Start(rainIn, rainOut, rain);

    public void BeginCloud() => Start(cloudIn, cloudOut, cloud);

    public void End() => Stop(rainIn, rainOut);

    public void EndCloud() => Stop(cloudIn, cloudOut);

    protected override void OnAwake()
    {
        this.Listen(Constant.RAIN_DAY, OnRainState);
        this.Listen(Constant.EnterCloudState, OnCloudState);
    }

    void OnRainState(bool on) => OnState(on, Begin, End);

    void OnCloudState(bool on) => OnState(on, BeginCloud, EndCloud);

    protected override void OnStarted() => Run(BeginOnRainyDay());

    protected override void OnUpdate()
    {
        // one fade is updated at a time; a waiting one then ends at once, because all share fadeElapsed
        foreach (Fade fade in (ReadOnlySpan<Fade>)[rainIn, rainOut, cloudIn, cloudOut])
        {
            if (!fade.Running)
                continue;
            fadeElapsed += Clock.Delta;
            float seconds = fade.Seconds();
            dropValue = EaseTween.EaseOutQuad(fadeFrom, fade.Target, Smooth.Clamp01(fadeElapsed / seconds));
            if (fadeElapsed >= seconds)
            {
                fade.Running = false;
                active &= fade.Target == 0f;
            }
            break;
        }
        World.View.Drops.Amount = active ? 1f - dropValue / Clear : 0f;
    }

    protected override void OnRelease() => World.View.Drops.Amount = 0f;

    IEnumerator<Wait> BeginOnRainyDay()
    {
        // the weather is known only when the land is loaded, which is later than this component starts
        while (!PlayerPlaneGenReady.PilotFlies)
            yield return AskAgain;
        if (RainEffectMgr.Instance.GetRainDay())
            Begin();
    }

    /// <summary>Begins or ends the drops of a cloud. On a rainy day there are drops anyway.</summary>
    static void OnState(bool on, Action begin, Action end)
    {
        if (!RainEffectMgr.Instance.GetRainDay())
            (on ? begin : end)();
    }

    void Start(Fade into, Fade outOf, (float Count, float Speed) drops)
    {
        (World.View.Drops.Count, World.View.Drops.Speed) = drops;
        Turn(into, outOf);
    }

    void Stop(Fade into, Fade outOf)
    {
        if (active)
            Turn(outOf, into);
    }

    void Turn(Fade now, Fade other)
    {
        (fadeFrom, fadeElapsed, active) = (dropValue, 0f, true);
        (now.Running, other.Running) = (true, false);
    }

    sealed class Fade(Func<float> seconds, float target)
    {
        public bool Running;

        public Func<float> Seconds => seconds;

        public float Target => target;
    }
}

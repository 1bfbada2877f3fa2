namespace Saltwing.Game;

/// <summary>Water on the lens: for the whole battle on a rainy day, else as long as the plane is inside a wet cloud.
/// It comes and goes slowly.</summary>
public sealed class RainDrop : Component
{
    /// <summary>The lens is dry at this value and covered with drops at 0.</summary>
    const float Clear = 0.9f;

    const float AskAgain = 0.2f;

    /// <summary>How many drops and how fast they run: large ones in rain, a finer film in a cloud.</summary>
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
        // one fade at a time; they share the clock, so one that waited ends at once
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
        // the land, and with it the weather, is loaded after the lens
        while (!PlayerPlaneGenReady.PilotFlies)
            yield return AskAgain;
        if (RainEffectMgr.Instance.GetRainDay())
            Begin();
    }

    /// <summary>On a rainy day clouds change nothing.</summary>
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

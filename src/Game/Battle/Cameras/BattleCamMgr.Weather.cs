using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Particles of rain, sand and fireflies, which move along with the current camera.</summary>
public sealed partial class BattleCamMgr
{
    const int Ramp = 21;
    const float RampStep = 2f, RampWait = 0.1f, FirstRate = 0.1f;

    /// <summary>Fireflies that appear in a second at a rate of 1.</summary>
    const float FullRate = 42f;

    Routine? lightBugsTask;
    float bugRate;

    public SceneObject? RainParticle { get; private set; }

    public SceneObject? LightingBugs { get; private set; }

    /// <summary>Flying sand of a storm. <see cref="SandMask"/> is the gust in front of the lens when the storm begins.</summary>
    public SceneObject? Sand { get; private set; }

    public SceneObject? SandMask { get; private set; }

    SceneObject?[] Carried => [RainParticle, LightingBugs, Sand, SandMask];

    void MakeWeather()
    {
        (RainParticle, LightingBugs, Sand, SandMask) = (Weather.Rain(), Weather.Fireflies(), Weather.Sand(), Weather.Gust());
        SandMask.Add<SandStormCamMask>();
        Sand.Add<SandGusts>();
        foreach (SceneObject? effect in Carried)
        {
            effect!.SetParent(Object, keepWorldPose: false);
            effect.Active = effect == SandMask;
        }
        this.Listen(Constant.SandStormState, on =>
        {
            if (Sand.Exists())
                Sand.Active = on;
        });
        this.Listen(Constant.RAIN_DAY, OnRainDay);
        this.Listen(Constant.LIGHTING_BUGS, OnLightingBugs);
    }

    void CarryWeather(Camera next)
    {
        foreach (SceneObject? effect in Carried)
        {
            if (effect.Exists())
                effect.SetParent(next.Object, keepWorldPose: false);
        }
    }

    /// <summary>Ends the weather of clouds and swarms after the plane is lost. Rain that falls on the whole map goes on.</summary>
    void LeaveWeather()
    {
        if (RainParticle.Exists() && !RainEffectMgr.Instance.GetRainDay())
            RainParticle.Active = false;
        OnLightingBugs(false);
    }

    /// <summary>Switches the rain of a cloud. On a rainy day it stays on outside of clouds, too.</summary>
    void OnRainDay(bool on)
    {
        if (RainParticle.Exists())
            RainParticle.Active = on || RainEffectMgr.Instance.GetRainDay();
    }

    void OnLightingBugs(bool inside)
    {
        if (!LightingBugs.Exists())
            return;
        // several colliders of the plane enter and leave a swarm one after the other: the last event decides
        lightBugsTask?.Stop();
        if (inside)
            lightBugsTask = Run(_LightBugsShow());
        else if (LightingBugs.Active)
            lightBugsTask = Run(_LightBugsUnShow());
    }

    IEnumerator<Wait> _LightBugsShow()
    {
        SetBugs(FirstRate);
        LightingBugs!.Active = true;
        for (int i = 0; i < Ramp; i++)
        {
            SetBugs(bugRate + RampStep);
            yield return RampWait;
        }
    }

    IEnumerator<Wait> _LightBugsUnShow()
    {
        for (int i = 0; i < Ramp; i++)
        {
            SetBugs(bugRate - RampStep);
            yield return RampWait;
        }
        LightingBugs!.Active = false;
    }

    void SetBugs(float rate)
    {
        bugRate = rate;
        if (LightingBugs?.GetBelow<ParticleSystem>() is { } bugs)
            bugs.RateScale = MathF.Max(0f, rate / FullRate);
    }
}

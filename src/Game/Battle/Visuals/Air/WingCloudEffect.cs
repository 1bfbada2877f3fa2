namespace Saltwing.Game;

/// <summary>White clouds over the wings at high speed and in steep climbs.</summary>
public sealed class WingCloudEffect : Component
{
    const float FadeIn = 1f, FadeOut = 0.75f, FastShare = 0.9f, PullShare = 0.4f;

    readonly List<ParticleSystem> parArray = [];
    SpeedCtrl? speed;
    Colour[] colorArray = [];
    bool forced;

    /// <summary>Opacity of the clouds, 0 to 1.</summary>
    public float Cover { get; private set; }

    /// <summary>Object with the clouds. It is active only while they can be seen.</summary>
    public required SceneObject effect { get; init; }

    protected override void OnStarted()
    {
        speed = Object.GetAbove<SpeedCtrl>();
        effect.Collect(parArray);
        colorArray = [.. parArray.Select(p => p.StartColour)];
        effect.Active = false;
        this.Listen(Constant.MSG_AeroWingCloudEffect, on => forced = on);
    }

    protected override void OnUpdate()
    {
        if (speed is null)
            return;
        bool fast = speed.playerSpeed >= FastShare * speed.maxSpeed;
        bool slow = !fast && speed.playerSpeed <= FastShare * speed.originSpeed;
        bool pull = PlaneStick.Read().Y <= -PullShare;
        bool wanted = !slow && (fast || pull || forced);
        float before = Cover;
        Cover = Space.MoveTowards(Cover, wanted ? 1f : 0f, Clock.Delta / (wanted ? FadeIn : FadeOut));
        if (Cover == before)
            return;
        effect.Active = Cover > 0f;
        for (int i = 0; i < parArray.Count; i++)
            parArray[i].StartColour = colorArray[i] with { A = colorArray[i].A * Cover };
    }
}

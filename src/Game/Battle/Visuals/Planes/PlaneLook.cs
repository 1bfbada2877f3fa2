/*
 * Gives a plane its engine sound and its outer look. On waking it adds a looping engine sound and
 * notes its pitch; at the start it paints the plane, hangs on lights and other visual components;
 * then each update bends the pitch by the listener's distance. Pilotless units get the sound only.
 */
namespace Saltwing.Game;

/// <summary>Skin, effects and engine sound of a plane that the computer flies.</summary>
public sealed class PlaneLook : Component
{
    const float LowestPitch = 0.5f;

    /// <summary>
    /// Pitch the source had when created. OnUpdate overwrites the source's own pitch, so scaling
    /// must start from this kept value or it would compound.
    /// </summary>
    float enginePitch;

    public SoundSource flyAudio { get; private set; } = null!;

    protected override void OnStarted()
    {
        if (Get<UnitWrap>()?.unitAction is not { specificType: not UnitSpecificType.Pilotless } unit)
            return;
        PlanePaint.Wear(Object, unit.skin);
        PlaneOutSideCtrl.AttachPointEffects(Object);
        PlaneLife.Give(Object);
        Object.Add<CloakShow>().Follow(unit);
        if (unit is RobotPlaneBehaviour or MirrorPlaneAction)
            Object.Add<ShieldShow>();
    }

    protected override void OnAwake()
    {
        flyAudio = AddFlyAudio();
        flyAudio.Play();
        enginePitch = flyAudio.Pitch;
    }

    SoundSource AddFlyAudio() => Object.Add(new SoundSource
    {
        Clip = ASHelper.LoadClip(SoundKey.EngineUnit),
        Volume = ASHelper.GetRawVolume(SoundKey.EngineUnit),
        Loop = true,
        Spatial = 1f,
        MaxDistance = ASMgr.maxPlaneFlyDis,
    });

    /// <summary>Adapts the pitch of the engine to the distance: the closer, the higher.</summary>
    protected override void OnUpdate()
    {
        if (World.Sound.Listener is not { } ears)
            return;
        float near = 1f - Vector3.DistanceSquared(ears.Object.Position, Object.Position) / (ASMgr.maxPlaneFlyDis * ASMgr.maxPlaneFlyDis);
        // With a kept pitch of 1 this gives 1.5 at the listener, 1.25 at half of maxPlaneFlyDis,
        // and 0.5 from the full distance on.
        flyAudio.Pitch = enginePitch * Smooth.Clamp01(near) + LowestPitch;
    }
}

namespace Saltwing.Game;

/// <summary>Appearance and sounds of the player's plane besides its model: the camera's nodes, the engine, the speed lines of a boost and the sonic boom. It
/// reads the throttle and changes nothing in the rules.</summary>
public sealed class PlayerPlaneView : Component
{
    const float BoostPitch = 2.5f, SlowPitch = 0.8f, CruisePitch = 1f;

    /// <summary>Shortest time between two warnings that the energy is too low.</summary>
    const float EnergyWarnSeconds = 1f;

    /// <summary>Sounds of manoeuvres. One may still be heard when the next begins.</summary>
    readonly List<int> specialMoveSounds = [];

    PlayerPlaneCompentMgr rig = null!;
    SceneObject speedLines = null!, sonicBoom = null!;
    float pitchVelocity;
    double energyWarned = double.NegativeInfinity;
    bool over;

    public SoundSource planeAudioSource { get; private set; } = null!;
    public SceneObject cameraOffsetTF { get; private set; } = null!;
    public SceneObject cameraAero { get; private set; } = null!;
    public SceneObject camreaRot { get; private set; } = null!;
    public SceneObject cameraTF { get; private set; } = null!;

    protected override void OnAwake()
    {
        rig = Get<PlayerPlaneCompentMgr>()!;
        FindRigParts();
        StartEngine();
        this.Listen<SonicBoom>(_ => Boom());
        this.Listen<ManoeuvreHeard>(PlaySpecialMoveAudioClip);
        this.Listen(FightConst.PAUSE_CHANGED, OnPauseChanged);
        this.Listen<EnergyMissing>(_ => WarnLowEnergy());
        this.Listen(FightConst.BATTLE_OVER, OnBattleOver);
        this.Listen(Constant.MSG_PlayerFlySoundON, OnSoundSwitch);
        this.Listen(BattleEvents.CAMERA_CHANGED, ShowSpeed);
    }

    protected override void OnUpdate()
    {
        ShowSpeed();
        if (rig.speedCtrl is not { speedState: not SpeedCtrlType.none } throttle)
            return;
        float wanted = throttle.Held switch
        {
            SpeedCtrlType.none => CruisePitch,
            SpeedCtrlType.down => SlowPitch,
            _ => BoostPitch,
        };
        planeAudioSource.Pitch = Smooth.Damp(planeAudioSource.Pitch, wanted, ref pitchVelocity, throttle.EaseSeconds, Clock.Delta);
    }

    void ShowSpeed() => speedLines.Active = rig.speedCtrl is { IsRacing: true } && !BattleCamMgr.FromOutside;

    /// <summary>Moves the camera along with the plane and its manoeuvre.</summary>
    internal void MoveCamera()
    {
        AeroView view = rig.playerControl.CamAero;
        CarryCameraRoot(view.Heading);
        cameraAero.SetLocalPose(view.Position, Space.Euler(view.Angles));
        rig.zCam.Follow();
    }

    /// <summary>Turns the camera's root with the plane, or keeps it at a fixed heading, which shows some manoeuvres better.</summary>
    /// <param name="heading">fixed heading in the world; null to turn with the plane</param>
    void CarryCameraRoot(Quaternion? heading) =>
        cameraOffsetTF.LocalRotation = heading is { } kept ? Space.Inverse(Object.Rotation) * kept : Quaternion.Identity;

    protected override void OnRelease()
    {
        specialMoveSounds.ForEach(ASHelper.StopSound);
        // the free camera may be a child of the plane, and must not be destroyed with it
        if (BattleCamMgr.Exist && BattleCamMgr.Instance.tempCam is { } free && free.Object.Root == Object)
            free.Object.SetParent(null);
        cameraOffsetTF.Destroy();
    }

    void FindRigParts()
    {
        cameraOffsetTF = Object.Find(PlayerRig.CameraOffset)!;
        cameraAero = cameraOffsetTF.Find(PlayerRig.CameraAero)!;
        cameraTF = cameraOffsetTF.GetBelow<Camera>()!.Object;
        camreaRot = cameraTF.Parent!;
        speedLines = Object.FindDeep(PlayerRig.SpeedLines)!;
        sonicBoom = Object.FindDeep(PlayerRig.SonicBoom)!;
    }

    void PlaySpecialMoveAudioClip(ManoeuvreHeard heard) => specialMoveSounds.Add(ASHelper.PlaySoundFollow(heard.Sound, Object));

    void Boom()
    {
        sonicBoom.Active = false;
        sonicBoom.Active = true;
        ASHelper.PlaySound(SoundKey.SonicBoom);
    }

    void OnPauseChanged(bool paused)
    {
        foreach (ASWarp player in ASHelper.GetSounds(specialMoveSounds))
        {
            if (paused)
                player.audioSource.Pause();
            else if (!over)
                player.audioSource.Resume();
        }
    }

    /// <summary>Mutes the engine. A manoeuvre's sound that the result has paused does not go on during the flight home.</summary>
    void OnBattleOver()
    {
        over = true;
        OnSoundSwitch(false);
    }

    void OnSoundSwitch(bool on) => planeAudioSource.Mute = !on;

    void WarnLowEnergy()
    {
        if (Clock.Time < energyWarned + EnergyWarnSeconds)
            return;
        energyWarned = Clock.Time;
        ASHelper.PlaySound(SoundKey.LowEnergy);
    }

    void StartEngine()
    {
        planeAudioSource = Object.GetOrAdd<SoundSource>();
        planeAudioSource.Clip = ASHelper.LoadClip(SoundKey.EnginePlayer);
        planeAudioSource.Loop = true;
        planeAudioSource.Volume = ASHelper.GetRawVolume(SoundKey.EnginePlayer);
        planeAudioSource.Play();
        Object.GetOrAdd<JetLayers>();
    }
}

/// <summary>Gives a plane's rig the members that belong to its view, because the rules' own class does not know them.</summary>
public static class SeenOfRig
{
    extension(PlayerPlaneCompentMgr rig)
    {
        public PlayerPlaneView View => rig.Get<PlayerPlaneView>()!;
        public MovePlayerCam zCam => rig.View.cameraTF.Get<MovePlayerCam>()!;
        public SceneObject camreaRot => rig.View.camreaRot;
        public SoundSource planeAudioSource => rig.View.planeAudioSource;

        // Nothing in the game reads these three.
        public SceneObject cameraOffsetTF => rig.View.cameraOffsetTF;
        public SceneObject cameraAero => rig.View.cameraAero;
        public SceneObject cameraTF => rig.View.cameraTF;
    }
}

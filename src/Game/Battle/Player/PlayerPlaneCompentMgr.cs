/*
 * Collects the nodes and components of the player's plane in one place for the code that flies,
 * films and sounds it. PreInit has to come first, because Init takes the camera component from a
 * node found there. After that OnUpdate calls the flight step, but only when PlayerPlaneGenReady
 * has finished and the game is not paused.
 */
namespace Saltwing.Game;

/// <summary>Holds the parts of the player's plane together and gives the flight step its turn, once the battle has
/// begun and while it is not paused.</summary>
public sealed class PlayerPlaneCompentMgr : Component
{
    const float Full = 100f;

    SceneObject? speedLines, sonicBoom;

    public PlayerPlaneCtrl playerControl { get; private set; } = null!;
    public SpeedCtrl speedCtrl { get; private set; } = null!;
    public PlayerPlaneFlightRange playerAutoPilot { get; private set; } = null!;
    public MyPlaneBehaviour playerPlaneAction { get; private set; } = null!;
    public MovePlayerCam zCam { get; private set; } = null!;
    public PlayerPlaneGenReady genReady { get; private set; } = null!;
    public SoundSource planeAudioSource { get; private set; } = null!;

    /// <summary>The flight stick of the battle page.</summary>
    public JoyStick? stickControl { get; private set; }

    public SceneObject cameraOffsetTF { get; private set; } = null!;
    public SceneObject cameraAero { get; private set; } = null!;
    public SceneObject camreaRot { get; private set; } = null!;
    public SceneObject cameraTF { get; private set; } = null!;
    public SceneObject FighterTF { get; private set; } = null!;
    public SceneObject FightRotate { get; private set; } = null!;
    public SceneObject AeroRotate { get; private set; } = null!;
    public SceneObject LayerX { get; private set; } = null!;
    public SceneObject RealModel { get; private set; } = null!;
    public SceneObject ModelMaster { get; private set; } = null!;

    /// <summary>Finds the rig's nodes and starts the engine; before anything else.</summary>
    public void PreInit()
    {
        // Each node is looked up below one found earlier, so the order of these lines follows the
        // nesting of the rig.
        cameraOffsetTF = Node(Object, PlayerRig.CameraOffset);
        cameraAero = Node(cameraOffsetTF, PlayerRig.CameraAero);
        cameraTF = cameraOffsetTF.GetBelow<Camera>()!.Object;
        camreaRot = cameraTF.Parent!;
        FighterTF = Node(Object, PlayerRig.Fighter);
        FightRotate = Node(FighterTF, PlayerRig.FightRotate);
        AeroRotate = Node(FightRotate, PlayerRig.AeroRotate);
        LayerX = Node(AeroRotate, PlayerRig.LayerX);
        RealModel = Node(LayerX, PlayerRig.RealModel);
        ModelMaster = Node(LayerX, PlayerRig.ModelMaster);
        // Both effects are optional: a rig without them leaves null, which SetSpeedLines and
        // ShowSonicBoom accept.
        speedLines = Object.FindDeep(PlayerRig.SpeedLines);
        sonicBoom = Object.FindDeep(PlayerRig.SonicBoom);
        // Comes before the listeners, since they use planeAudioSource.
        StartEngine();
        this.Listen(FightConst.BATTLE_OVER, () => planeAudioSource.Mute = true);
        this.Listen<bool>(Constant.MSG_PlayerFlySoundON, on => planeAudioSource.Mute = !on);
        // The setting runs to 100 and the source to 1, so 80 becomes 0.8. Full is a float, which
        // keeps the division from dropping the fraction.
        this.ListenLobby<int>(ReceiveMsg.REFRESH_EFFECT_SETTING, volume => planeAudioSource.Volume = volume / Full);
    }

    public void Init()
    {
        playerPlaneAction = Get<MyPlaneBehaviour>()!;
        playerControl = Get<PlayerPlaneCtrl>()!;
        speedCtrl = Get<SpeedCtrl>()!;
        playerAutoPilot = Get<PlayerPlaneFlightRange>()!;
        genReady = Get<PlayerPlaneGenReady>()!;
        zCam = cameraTF.Get<MovePlayerCam>()!;
        stickControl = FightMainPageLogic.Exist ? FightMainPageLogic.inst.joystickControl : null;
        // All the parts are fetched before the first Init, so that one which looks at another
        // through this component, as zCam can, does not find null.
        playerControl.Init();
        speedCtrl.Init();
        playerAutoPilot.Init();
        zCam.Init(this);
        cameraTF.Add(new SpeedSight { Throttle = speedCtrl });
    }

    public void ResetFighterTFLocAndPos() => FighterTF.SetLocalPose(Vector3.Zero, Quaternion.Identity);

    /// <summary>Gives whether this changed anything.</summary>
    public bool SetSpeedLines(bool on)
    {
        if (speedLines is null || speedLines.Active == on)
            return false;
        speedLines.Active = on;
        return true;
    }

    public void ShowSonicBoom()
    {
        if (sonicBoom is null)
            return;
        // Switched off first, so that an effect still active from the last boom starts over.
        sonicBoom.Active = false;
        sonicBoom.Active = true;
    }

    protected override void OnUpdate()
    {
        if (!TimeEx.IsPaused && genReady is { IsFinished: true })
            playerControl.MyUpdate();
    }

    /// <summary>
    /// Destroys the camera branch by name, so it goes even if it no longer hangs below this object.
    /// The null check covers a plane whose PreInit never ran.
    /// </summary>
    protected override void OnDestroyed() => cameraOffsetTF?.Destroy();

    void StartEngine()
    {
        planeAudioSource = Object.GetOrAdd<SoundSource>();
        planeAudioSource.Clip = ASHelper.LoadClip(SoundKey.EnginePlayer);
        planeAudioSource.Loop = true;
        planeAudioSource.Volume = ASHelper.GetVolume(SoundKey.EnginePlayer);
        planeAudioSource.Play();
        Object.GetOrAdd<JetLayers>();
    }

    /// <summary>
    /// A missing node stops the setup at once with its name and parent, instead of failing later as
    /// a null somewhere in flight.
    /// </summary>
    static SceneObject Node(SceneObject parent, string name) =>
        parent.Find(name) ?? throw new InvalidOperationException($"the player's rig has no {name} below {parent.Name}");
}

namespace Saltwing.Battle;

/// <summary>Gives access to the components and nodes of the player's plane, and runs its flight step once the battle has begun and while it is not
/// paused.</summary>
public sealed class PlayerPlaneCompentMgr : Component
{
    public PlayerPlaneCtrl playerControl { get; private set; } = null!;
    public SpeedCtrl speedCtrl { get; private set; } = null!;
    public PlayerPlaneFlightRange playerAutoPilot { get; private set; } = null!;
    public PlayerPlaneGenReady genReady { get; private set; } = null!;

    /// <summary>Attributes of the plane, such as its speeds and HP.</summary>
    public PlaneAttribute planeProperty { get; private set; } = null!;

    public SceneObject FighterTF { get; private set; } = null!;
    public SceneObject FightRotate { get; private set; } = null!;
    public SceneObject AeroRotate { get; private set; } = null!;
    public SceneObject LayerX { get; private set; } = null!;
    public SceneObject RealModel { get; private set; } = null!;
    public SceneObject ModelMaster { get; private set; } = null!;

    /// <summary>Finds the nodes of the plane. Must be called before anything else.</summary>
    public void PreInit()
    {
        FighterTF = Node(Object, PlayerRig.Fighter);
        FightRotate = Node(FighterTF, PlayerRig.FightRotate);
        AeroRotate = Node(FightRotate, PlayerRig.AeroRotate);
        LayerX = Node(AeroRotate, PlayerRig.LayerX);
        RealModel = Node(LayerX, PlayerRig.RealModel);
        ModelMaster = Node(LayerX, PlayerRig.ModelMaster);
    }

    public void Init(PlaneAttribute plane)
    {
        planeProperty = plane;
        CollectComponents();
        playerControl.Init();
        speedCtrl.Init();
        playerAutoPilot.Init();
    }

    public void ResetFighterTFLocAndPos() => FighterTF.SetLocalPose(Vector3.Zero, Quaternion.Identity);

    /// <summary>True while the player flies the plane: the battle has begun and is not paused.</summary>
    public bool IsFlown => IsRunning && !TimeEx.IsPaused && genReady is { IsFinished: true };

    protected override void OnUpdate()
    {
        if (IsFlown)
            playerControl.MyUpdate();
    }

    void CollectComponents()
    {
        playerControl = Get<PlayerPlaneCtrl>()!;
        speedCtrl = Get<SpeedCtrl>()!;
        playerAutoPilot = Get<PlayerPlaneFlightRange>()!;
        genReady = Get<PlayerPlaneGenReady>()!;
    }

    static SceneObject Node(SceneObject parent, string name) =>
        parent.Find(name) ?? throw new InvalidOperationException($"the player's rig has no {name} below {parent.Name}");
}

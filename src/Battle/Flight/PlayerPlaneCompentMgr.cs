namespace Saltwing.Battle;

/// <summary>Holds the parts of the player's plane together and gives the flight step its turn, once the battle has
/// begun and while it is not paused.</summary>
public sealed class PlayerPlaneCompentMgr : Component
{
    public PlayerPlaneCtrl playerControl { get; private set; } = null!;
    public SpeedCtrl speedCtrl { get; private set; } = null!;
    public PlayerPlaneFlightRange playerAutoPilot { get; private set; } = null!;
    public PlayerPlaneGenReady genReady { get; private set; } = null!;

    /// <summary>What the plane can do.</summary>
    public PlaneAttribute planeProperty { get; private set; } = null!;

    public SceneObject FighterTF { get; private set; } = null!;
    public SceneObject FightRotate { get; private set; } = null!;
    public SceneObject AeroRotate { get; private set; } = null!;
    public SceneObject LayerX { get; private set; } = null!;
    public SceneObject RealModel { get; private set; } = null!;
    public SceneObject ModelMaster { get; private set; } = null!;

    /// <summary>Finds the rig's nodes; before anything else.</summary>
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

    /// <summary>The pilot has the plane: it does what his stick says.</summary>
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

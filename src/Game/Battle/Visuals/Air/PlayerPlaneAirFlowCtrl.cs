namespace Saltwing.Game;

/// <summary>Streaks of air around the player's plane. Their speed follows that of the plane, and in some manoeuvres they do not turn with it.</summary>
public sealed class PlayerPlaneAirFlowCtrl : Component
{
    const float Slow = 0.5f, Normal = 1f, Fast = 1.5f;

    readonly List<ParticleSystem> streaks = [];
    SceneObject? follow;
    Vector3 lastPosition;
    bool on = true, detached;

    public float SimulationSpeed { get; private set; } = Normal;

    protected override void OnAwake()
    {
        this.Listen(FightConst.SPEED_DOWN_STEP, () => Towards(Slow));
        this.Listen(FightConst.SPEED_UP_STEP, () => Towards(Fast));
        this.Listen(FightConst.SPEED_NORMAL_STEP, () => Towards(Normal));
        this.Listen(FightConst.SA_AIRFLOW_DETACH, OnDetach);
        this.Listen(Constant.AIRFLOW_ENABLE, enabled => on = enabled);
        this.Listen(BattleEvents.CAMERA_CHANGED, Show);
    }

    protected override void OnStarted() => Object.Collect(streaks);

    protected override void OnUpdate()
    {
        Show();
        if (!detached || !follow.Exists())
            return;
        Object.Position += follow.Position - lastPosition;
        lastPosition = follow.Position;
    }

    void Show()
    {
        bool shown = FightMgr.Inst is not { isInMovie: true } && !BattleCamMgr.FromOutside;
        foreach (ParticleSystem streak in streaks)
            streak.Shown = shown;
    }

    void Towards(float wanted)
    {
        SimulationSpeed = Smooth.Lerp(SimulationSpeed, on ? wanted : 0f, Clock.Delta);
        foreach (ParticleSystem streak in streaks)
            streak.Speed = SimulationSpeed;
    }

    /// <summary>Detaches the streaks from the plane, or attaches them again. Detached ones move with the plane but keep their direction.</summary>
    void OnDetach(bool detach, SceneObject target)
    {
        (detached, follow, lastPosition) = (detach, target, target.Position);
        Object.SetParent(detach ? null : target);
        if (!detach)
            Object.SetLocalPose(Vector3.Zero, Quaternion.Identity);
    }
}

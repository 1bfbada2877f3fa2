namespace Saltwing.Battle;

/// <summary>A state or a monitor of an AI pilot.</summary>
public interface PlaneAIState
{
    void Enter(PlaneAITempData d);

    /// <summary>Runs one frame. A monitor returns true when it has steered; then nothing after it runs.</summary>
    bool Execute(PlaneAITempData d);

    void Exit(PlaneAITempData d);
}

/// <summary>State machine of an AI pilot: one current state, and monitors that run before it and may take over.</summary>
public sealed class S_PlaneAI_Mac
{
    readonly List<PlaneAIState> monitors = [];

    /// <summary>One state for each kind of move, created in advance instead of during a fight.</summary>
    readonly S_PlaneAI_MBase[] moves = [.. Enumerable.Range(0, (int)SPlaneAIMT.fro + 1).Select(static kind => CreateMoveState((SPlaneAIMT)kind))];

    readonly S_PlaneAI_Search search = new();
    readonly S_PlaneAI_Cf cannonFight = new();
    readonly S_PlaneAI_Mf missileFight = new();

    public PlaneAIState? currentState { get; private set; }

    public void AddMonitor(PlaneAIState monitor) => monitors.Add(monitor);

    public void EnterMonitors(PlaneAITempData d)
    {
        foreach (PlaneAIState monitor in monitors)
            monitor.Enter(d);
    }

    public void Tick(PlaneAITempData d)
    {
        foreach (PlaneAIState monitor in monitors)
        {
            if (monitor.Execute(d))
                return;
        }
        currentState?.Execute(d);
    }

    public void ChangeState(PlaneAITempData d, PlaneAIState next)
    {
        currentState?.Exit(d);
        currentState = next;
        next.Enter(d);
    }

    public void ToSearch(PlaneAITempData d) => ChangeState(d, search);

    public void ToCannonFight(PlaneAITempData d) => ChangeState(d, cannonFight);

    public void ToMissileFight(PlaneAITempData d) => ChangeState(d, missileFight);

    public void ToMoveState(PlaneAITempData d, SPlaneAIMT kind) => ChangeState(d, GetMoveState(ResolveMoveSide(d, kind)));

    public S_PlaneAI_MBase GetMoveState(SPlaneAIMT kind)
    {
        if (kind is <= SPlaneAIMT.none or > SPlaneAIMT.fro)
        {
            Log.Error($"there is no move {kind}");
            kind = SPlaneAIMT.fli;
        }
        return moves[(int)kind];
    }

    /// <summary>Picks the left or the right version of a move: mostly the one that suits the direction the plane comes from, sometimes the other.</summary>
    public static SPlaneAIMT ResolveMoveSide(PlaneAITempData d, SPlaneAIMT kind)
    {
        if (!d.target.Exists() || AIMoveStateMgr.Instance.GetRow(kind) is not { canMirror: true, mirrorType: not SPlaneAIMT.none } row)
            return kind;
        int side = Vector3.Dot(d.planeObject.Forward, d.target.Right) > 0f ? 2 : 1;
        bool keeps = d.Chance.Value < AIKeepDirMgr.Instance.GetKeepDirChance(d.moveLevel);
        return row.mirrorSide == side == keeps ? kind : row.mirrorType;
    }

    static S_PlaneAI_MBase CreateMoveState(SPlaneAIMT kind)
    {
        S_PlaneAI_MBase move = kind switch
        {
            <= SPlaneAIMT.mdo => new S_PlaneAI_M_M(),
            SPlaneAIMT.nlc or SPlaneAIMT.nrc => new S_PlaneAI_M_NC(kind == SPlaneAIMT.nlc),
            SPlaneAIMT.nls or SPlaneAIMT.nrs => new S_PlaneAI_M_NS(),
            SPlaneAIMT.nlf or SPlaneAIMT.nrf => new S_PlaneAI_M_NF(kind == SPlaneAIMT.nlf),
            SPlaneAIMT.elc or SPlaneAIMT.erc => new S_PlaneAI_M_EC(kind == SPlaneAIMT.elc),
            _ => new S_PlaneAI_MCommon(),
        };
        move.Bind(kind);
        return move;
    }
}

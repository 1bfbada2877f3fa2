namespace Saltwing.Battle;

/// <summary>One thing that an AI pilot does or minds.</summary>
public interface PlaneAIState
{
    void Enter(PlaneAITempData d);

    /// <summary>One frame. A monitor that gives true has steered: nothing after it runs.</summary>
    bool Execute(PlaneAITempData d);

    void Exit(PlaneAITempData d);
}

/// <summary>The head of an AI pilot: one state at a time, and monitors that may take over before it.</summary>
public sealed class S_PlaneAI_Mac
{
    readonly List<PlaneAIState> monitors = [];

    /// <summary>One of each kind, made at the start and not in the middle of a fight.</summary>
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

    /// <summary>Flies a move to the side that suits the way the plane comes from, or now and then to the other.</summary>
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

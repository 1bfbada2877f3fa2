namespace Saltwing.Battle;

/// <summary>Base of the moves that an AI plane flies between two fights. The table row of its kind gives the heading, the speed and the duration.</summary>
public abstract class S_PlaneAI_MBase : PlaneAIState
{
    public SPlaneAIMT Kind { get; private set; }

    /// <summary>Factor on the plane's speed while it flies the move.</summary>
    public float SpeedScale { get; private set; } = 1f;

    protected Configs.AIMoveStateData? Row { get; private set; }

    protected float TurnRate { get; private set; }

    public void Bind(SPlaneAIMT kind)
    {
        Kind = kind;
        Row = AIMoveStateMgr.Instance.GetRow(kind);
    }

    public virtual void Enter(PlaneAITempData d)
    {
        d.stateStartTime = d.Now;
        SpeedScale = Row is not null && IsScaled(Row, d.moveLevel) ? Row.stateScale : 1f;
        TakeTurnRate(d);
    }

    public abstract bool Execute(PlaneAITempData d);

    public virtual void Exit(PlaneAITempData d) => SpeedScale = 1f;

    protected void TakeTurnRate(PlaneAITempData d) =>
        TurnRate = Row is not null && d.agile ? d.turnSpeed * Row.agileTurnScale : d.cruiseTurnSpeed;

    /// <summary>Switches to the search state when the time for moves is up. Returns true if it did.</summary>
    protected static bool GoesBackToSearch(PlaneAITempData d)
    {
        if (!PlaneAIAPI.MoveTimeUp(d))
            return false;
        d.machine.ToSearch(d);
        return true;
    }

    /// <summary>Rotation that the row asks for, relative to where the target is now.</summary>
    protected Quaternion TargetRotation(PlaneAITempData d)
    {
        if (Row is null || !d.target.Exists())
            return Quaternion.Identity;
        Quaternion heading = Row.yawFromTarget == 1
            ? Space.Look((d.planeObject.Position - d.target.Position) with { Y = 0f })
            : Space.Look(d.target.Forward with { Y = 0f });
        Vector3 offset = Row.useRearOffset == 1 && PlaneAIAPI.IsBehindTarget(d) ? Row.rearOffset : Row.frontOffset;
        return heading * Space.Euler(0f, offset.Y, 0f) * Space.Euler(offset.X, 0f, 0f);
    }

    bool IsScaled(Configs.AIMoveStateData row, int level) =>
        Kind is SPlaneAIMT.elc or SPlaneAIMT.erc
        || (row.scaleByLevel == 1 && (row.scaleLevelMode == 2 ? level < 5 : row.scaleLevelMode == 1 && level is >= 2 and <= 4));
}

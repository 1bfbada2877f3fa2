namespace Saltwing.Battle;

/// <summary>What comes next between two fights.</summary>
public static partial class PlaneAIAPI
{
    /// <summary>No pilot escorts a target that flies behind him.</summary>
    static readonly List<SPlaneAIMT> escorts = [SPlaneAIMT.elc, SPlaneAIMT.erc];

    public static void ChooseNextMove(PlaneAITempData d)
    {
        if (d.doAttack && HoldsTail(d))
            d.machine.ToSearch(d);
        else
            ChooseNextMove(d, IsTargetAhead(d) ? null : escorts);
    }

    public static void ChooseNextMove(PlaneAITempData d, List<SPlaneAIMT>? excluded)
    {
        Configs.AIMoveStateData? row = AIMoveStateMgr.Instance.PickExcept(
            excluded, d.moveLevel, TargetDistanceSqr(d), TargetSector(d), Altitude(d));
        d.machine.ToMoveState(d, row?.moveType ?? SPlaneAIMT.fri);
    }
}

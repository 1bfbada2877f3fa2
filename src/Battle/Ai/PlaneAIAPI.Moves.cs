namespace Saltwing.Battle;

/// <summary>Chooses the next move between two fights.</summary>
public static partial class PlaneAIAPI
{
    /// <summary>Escort moves, which are left out while the target is behind the plane.</summary>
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

namespace Saltwing.Battle;

/// <summary>What comes next between two fights.</summary>
public static partial class PlaneAIAPI
{
    const float AwaySqr = 1000f * 1000f;

    /// <summary>No pilot escorts a target that flies behind him.</summary>
    static readonly List<SPlaneAIMT> escorts = [SPlaneAIMT.elc, SPlaneAIMT.erc];

    public static void ChooseNextMove(PlaneAITempData d)
    {
        if (d.doAttack && (HoldsTail(d) || IsMissed(d)))
            d.machine.ToSearch(d);
        else
            ChooseNextMove(d, IsTargetAhead(d) ? null : escorts);
    }

    /// <summary>The last one does not let the player search for him: he comes back.</summary>
    static bool IsMissed(PlaneAITempData d) => d.targetUnit?.unitAction is MyPlaneBehaviour && TargetDistanceSqr(d) > AwaySqr
        && FightUnitsInfo.Instance.enemyUnitMangerList is [var last] && last.Object == d.planeObject;

    public static void ChooseNextMove(PlaneAITempData d, List<SPlaneAIMT>? excluded)
    {
        Configs.AIMoveStateData? row = AIMoveStateMgr.Instance.PickExcept(
            excluded, d.moveLevel, TargetDistanceSqr(d), TargetSector(d), Altitude(d));
        d.machine.ToMoveState(d, row?.moveType ?? SPlaneAIMT.fri);
    }
}

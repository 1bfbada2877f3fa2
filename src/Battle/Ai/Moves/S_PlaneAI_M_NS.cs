namespace Saltwing.Battle;

/// <summary>Flies at the target for a moment, then along a heading beside it. Experts keep the heading chosen until then; others adjust it to the
/// target in each frame.</summary>
public sealed class S_PlaneAI_M_NS : S_PlaneAI_MCommon
{
    const float AtTargetTime = 3f, WholeTime = 8f;

    public override bool Execute(PlaneAITempData d)
    {
        if (GoesBackToSearch(d))
            return false;
        bool expert = d.expertMode && d.moveLevel >= AIComAgrsMgr.Instance.GetNsMinLevel();
        if (d.Now > d.stateStartTime + WholeTime)
        {
            PlaneAIAPI.ChooseNextMove(d);
            return false;
        }
        bool atTarget = d.Now <= d.stateStartTime + AtTargetTime;
        if (atTarget == expert)
            d.moveRotation = TargetRotation(d);
        if (atTarget)
            PlaneAIAPI.TurnToTarget(d, TurnRate);
        else
            PlaneAIAPI.TurnTo(d, d.moveRotation, TurnRate);
        return true;
    }
}

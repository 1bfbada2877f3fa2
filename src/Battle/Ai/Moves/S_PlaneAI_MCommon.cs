/*
 * Reads the target's place once, on entry, and flies the heading taken from it until the hold time
 * is over and Next picks another move.
 */
namespace Saltwing.Battle;

/// <summary>Takes a heading and holds it for some seconds.</summary>
public class S_PlaneAI_MCommon : S_PlaneAI_MBase
{
    protected float holdTime;

    public override void Enter(PlaneAITempData d)
    {
        base.Enter(d);
        // A drawn time of 4 s and a scale of 1.5 hold the heading for 6 s.
        holdTime = d.Chance.OneOf(Row?.holdTimes) * AIKeepDirMgr.Instance.GetHoldTimeScale(d.moveLevel);
        d.moveRotation = TargetRotation(d);
    }

    public override bool Execute(PlaneAITempData d)
    {
        if (GoesBackToSearch(d))
            return true;
        if (d.Now > d.stateStartTime + holdTime)
            Next(d);
        PlaneAIAPI.TurnTo(d, d.moveRotation, TurnRate);
        return true;
    }

    protected virtual void Next(PlaneAITempData d) => PlaneAIAPI.ChooseNextMove(d);
}

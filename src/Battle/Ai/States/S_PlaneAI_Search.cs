namespace Saltwing.Battle;

/// <summary>Pursues the target until it is in range of missiles, then chooses how to fight.</summary>
public sealed class S_PlaneAI_Search : PlaneAIState
{
    const float CannonFightSqr = 1400f * 1400f, TailSqr = 1000f * 1000f;

    /// <summary>Seconds that a newly created plane flies straight on.</summary>
    const float FirstHold = 2f;

    /// <summary>Seconds between two decisions about a pursuer, and the chance of an evasion for each level of the pilot.</summary>
    const float TailThought = 2f, ChancePerLevel = 0.1f;

    Pursuit pursuit;
    bool first = true;
    double tailThought = double.NegativeInfinity;

    public void Enter(PlaneAITempData d) => d.stateStartTime = d.Now;

    public bool Execute(PlaneAITempData d)
    {
        if (first)
        {
            if (d.Now < d.stateStartTime + FirstHold)
                return true;
            first = false;
            d.stateStartTime = d.Now;
        }
        if (d.Now > d.stateStartTime + d.searchTime)
            PlaneAIAPI.ChooseNextMove(d);
        else if (PlaneAIAPI.CanMissileHit(d))
            ChooseFight(d);
        else
            Pursue(d, d.agile ? d.turnSpeed * 2f : d.turnSpeed);
        return true;
    }

    public void Exit(PlaneAITempData d) => d.searchLeftTime = d.Now;

    static void ChooseFight(PlaneAITempData d)
    {
        if (d.doAttack && d.fireType != FireType.Missile && PlaneAIAPI.TargetDistanceSqr(d) < CannonFightSqr)
            d.machine.ToCannonFight(d);
        else if (d.doAttack && d.fireType != FireType.Cannon)
            d.machine.ToMissileFight(d);
        else
            PlaneAIAPI.ChooseNextMove(d);
    }

    void Pursue(PlaneAITempData d, float rate)
    {
        if (pursuit.Ducks(d, rate))
            return;
        if (d.expertMode && !d.manoeuvring && PlaneAIAPI.TargetDistanceSqr(d) < TailSqr && PlaneAIAPI.IsTargetOnTail(d) && RollTailEvade(d))
            PlaneAIAPI.StartEvasive(d, PlaneAISAType.IB);
        else
            PlaneAIAPI.TurnToLead(d, rate);
    }

    bool RollTailEvade(PlaneAITempData d)
    {
        if (d.Now < tailThought + TailThought)
            return false;
        tailThought = d.Now;
        return d.Chance.Value < d.moveLevel * ChancePerLevel;
    }
}

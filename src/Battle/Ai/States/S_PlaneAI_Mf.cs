namespace Saltwing.Battle;

/// <summary>A fight with missiles: fires one, or two in quick succession.</summary>
public sealed class S_PlaneAI_Mf : PlaneAIState
{
    const float ExtraTurn = 20f;

    /// <summary>Seconds between two decisions to fire. A pilot on the player's tail comes back to this state every other frame.</summary>
    const float ThoughtTime = 0.1f;

    Pursuit pursuit;
    RateOfFire thoughts;
    bool secondPending;
    float secondDelay;

    public void Enter(PlaneAITempData d) => secondPending = false;

    public bool Execute(PlaneAITempData d)
    {
        if (!pursuit.Ducks(d, d.turnSpeed))
            PlaneAIAPI.TurnToLead(d, d.turnSpeed + ExtraTurn);
        if (secondPending)
        {
            if (d.Now > d.lastMissileTime + secondDelay)
            {
                Fire(d);
                secondPending = false;
            }
            return true;
        }
        if (thoughts.Fires(d.plane.Clock, ThoughtTime) && PlaneAIAPI.RollMissileFire(d))
        {
            Fire(d);
            secondPending = d.Chance.Value <= d.doubleMissileChance && d.doubleMissileChance > 0f;
            secondDelay = d.Chance.Value > 0.5f ? 0.5f : 1f;
        }
        if (!secondPending)
            PlaneAIAPI.ChooseNextMove(d);
        return true;
    }

    public void Exit(PlaneAITempData d) { }

    /// <summary>False while the target is invisible to missiles.</summary>
    public static bool Sees(PlaneAITempData d) => d.targetUnit?.targetManager is not { targetType: MisTgtType.invisible };

    static void Fire(PlaneAITempData d)
    {
        d.lastMissileTime = d.Now;
        if (d.doAttack && Sees(d))
            d.plane.Missile();
    }
}

namespace Saltwing.Battle;

/// <summary>A fight with the cannon: keeps the nose ahead of the target and fires one burst.</summary>
public sealed class S_PlaneAI_Cf : PlaneAIState
{
    /// <summary>Seconds that the pilot has to bring the nose round before the burst.</summary>
    const float AimTime = 1f;
    const float ExtraTurn = 20f;

    Pursuit pursuit;
    RateOfFire rounds;
    float burst, interval;

    public void Enter(PlaneAITempData d)
    {
        d.stateStartTime = d.Now;
        if (S_PlaneAI_Mf.Sees(d) && PlaneAIAPI.RollMissileFire(d))
        {
            d.lastMissileTime = d.Now;
            d.plane.Missile();
        }
        (burst, interval) = (d.plane.cannonProperty.durarion, d.plane.cannonProperty.frequency);
    }

    public bool Execute(PlaneAITempData d)
    {
        if (!pursuit.Ducks(d, d.turnSpeed))
            PlaneAIAPI.TurnToLead(d, d.turnSpeed + ExtraTurn);
        double aimedAt = d.stateStartTime + AimTime;
        if (d.Now <= aimedAt)
            return true;
        if (d.Now >= aimedAt + burst || !PlaneAIAPI.CanFireCannon(d))
        {
            PlaneAIAPI.ChooseNextMove(d);
        }
        else if (rounds.Fires(d.plane.Clock, interval))
        {
            d.plane.Cannon();
        }
        return true;
    }

    public void Exit(PlaneAITempData d) { }
}

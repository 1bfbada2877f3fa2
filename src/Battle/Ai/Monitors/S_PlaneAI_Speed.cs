/*
 * Picks a wanted speed from the positions of plane and target, and damps the current speed towards
 * it, faster in a fight than without a target. Wanted tries its rules in order, and the first that
 * fits decides: close range, a boosting player behind, the player's tail, and last the base speed
 * times the scale of the current move.
 */
namespace Saltwing.Battle;

/// <summary>Sets the plane's speed: slows down behind a close target, speeds up when the target is behind.</summary>
public sealed class S_PlaneAI_Speed : PlaneAIState
{
    const float CloseSqr = 200f * 200f, SameWay = 60f, ChasedWay = 30f;
    const float FiringSqr = 450f * 450f, CatchUp = 1.3f;
    const float CalmTime = 2f, FightTime = 0.5f;

    float change;

    public void Enter(PlaneAITempData d) { }

    public bool Execute(PlaneAITempData d)
    {
        UnitAttribute own = d.plane.unitProperty;
        float wanted = d.target.Exists() ? Wanted(d, d.target, own) : own.BaseSpeed;
        own.CurSpeed = Smooth.Damp(own.BaseCurSpeed, wanted, ref change, d.target.Exists() ? FightTime : CalmTime, d.Delta);
        return false;
    }

    public void Exit(PlaneAITempData d) { }

    /// <summary>Speed of an enemy on the player's tail: closes in, then matches the player's speed without boost.</summary>
    static float Follow(PlaneAITempData d, UnitAttribute own)
    {
        // The cast needs the player's plane as the target, so Wanted comes here only after
        // HoldsTail.
        float speed = ((MyPlaneBehaviour)d.targetUnit!.unitAction).speedCtrl.originSpeed;
        // For a player at 300 the plane wants 390 from 500 units away and 300 from 400 units away,
        // but no more than its own top speed.
        return MathF.Min(PlaneAIAPI.TargetDistanceSqr(d) > FiringSqr ? speed * CatchUp : speed, own.BaseTopSpeed);
    }

    static float Wanted(PlaneAITempData d, SceneObject target, UnitAttribute own)
    {
        bool behind = !PlaneAIAPI.IsTargetAhead(d);
        if (PlaneAIAPI.TargetDistanceSqr(d) < CloseSqr)
        {
            if (behind)
                return own.BaseTopSpeed;
            // A close target ahead whose heading differs by 60° or more falls through to the last
            // rules.
            if (Space.Angle(d.planeObject.Forward, target.Forward) < SameWay)
                return own.BaseMinSpeed;
        }
        else if (behind && d.plane.playerType == PlayerType.Enemy && d.targetUnit?.unitAction is MyPlaneBehaviour { IsSpeedUp: true }
            && Space.Angle(d.planeObject.Forward, target.Forward) < ChasedWay)
        {
            return own.BaseTopSpeed;
        }
        if (PlaneAIAPI.HoldsTail(d))
            return Follow(d, own);
        return own.BaseSpeed * (d.machine.currentState is S_PlaneAI_MBase move ? move.SpeedScale : 1f);
    }
}

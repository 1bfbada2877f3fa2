/*
 * Runs in two phases: Approach steers to a point 300 units beside the target until TargetSector
 * reports the wanted side, then Escort flies 45° off the target's heading. Both follow the target
 * call by call, unlike the fixed heading of the base class. The timer, not holdTime, limits each
 * phase.
 */
namespace Saltwing.Battle;

/// <summary>Flies up beside the target, then crosses its path.</summary>
public sealed class S_PlaneAI_M_EC(bool left) : S_PlaneAI_MCommon
{
    const float SideDistance = 300f, CrossAngle = 45f, ApproachTime = 12.1f, EscortTime = 3.9f;

    /// <summary>Results of <see cref="PlaneAIAPI.TargetSector(PlaneAITempData)"/> for a plane ahead of its target, and for one beside it.</summary>
    const int RightAhead = 1, LeftAhead = 8, RightBeside = 2, LeftBeside = 7;

    bool escorting;
    float timer;

    public override void Enter(PlaneAITempData d)
    {
        base.Enter(d);
        escorting = false;
        timer = 0f;
    }

    public override bool Execute(PlaneAITempData d)
    {
        if (GoesBackToSearch(d))
            return true;
        timer += d.Delta;
        if (!d.target.Exists())
        {
            // With no target to steer by, the plane keeps its heading, and the shorter limit
            // applies in either phase.
            if (timer > EscortTime)
                PlaneAIAPI.ChooseNextMove(d);
            return true;
        }
        if (escorting)
            Escort(d, d.target);
        else
            Approach(d, d.target);
        return true;
    }

    void Approach(PlaneAITempData d, SceneObject target)
    {
        PlaneAIAPI.TurnToPoint(d, target.Position + target.Right * (left ? -SideDistance : SideDistance), TurnRate);
        (int own, int other) = left ? (LeftBeside, RightBeside) : (RightBeside, LeftBeside);
        int sector = PlaneAIAPI.TargetSector(d);
        if (sector == own)
        {
            escorting = true;
            // Escort counts from zero; after an approach of 5 s it would otherwise be over at
            // once.
            timer = 0f;
        }
        else if (timer > ApproachTime || sector is RightAhead or LeftAhead || sector == other)
        {
            // The approach has failed: it took too long, or the plane came out ahead of the target
            // or on its other side.
            PlaneAIAPI.ChooseNextMove(d);
        }
    }

    void Escort(PlaneAITempData d, SceneObject target)
    {
        Vector3 way = Space.Rotate(Space.Euler(0f, left ? CrossAngle : -CrossAngle, 0f), target.Forward);
        PlaneAIAPI.TurnTo(d, Space.Look(way), TurnRate);
        if (timer > EscortTime)
            PlaneAIAPI.ChooseNextMove(d);
    }
}

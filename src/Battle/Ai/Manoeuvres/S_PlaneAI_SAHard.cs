/*
 * Answers an incoming missile with a roll to the other side. Execute first notes the time of the
 * threat, then waits for the delay and for the missile to come within 900 units before it calls
 * StartEvasive. Later calls fly the roll and return true.
 */
namespace Saltwing.Battle;

/// <summary>Evasion of expert pilots: rolls away from a missile at the last moment and keeps the nose on the target meanwhile.</summary>
public sealed class S_PlaneAI_SAHard : PlaneAIState
{
    const float ReactDelay = 0.1f, AwareDistanceSqr = 900f * 900f;

    public void Enter(PlaneAITempData d) { }

    public bool Execute(PlaneAITempData d)
    {
        if (d.manoeuvring)
        {
            if (PlaneAIAPI.CanFireCannon(d))
                PlaneAIAPI.TurnToLead(d, d.turnSpeed);
            PlaneAiSaApi.Fly(d, d.manoeuvre);
            return true;
        }
        if (!d.missileIncoming || !d.threat.Exists())
            return false;
        if (!d.threatNoticed)
        {
            d.threatNoticed = true;
            d.threatTime = d.Now;
        }
        else if (d.Now > d.threatTime + ReactDelay && d.threatDistSqr < AwareDistanceSqr)
        {
            Vector3 way = d.threat.Position - d.planeObject.Position;
            // Only a threat in the front half is dodged. One on the right makes the second product
            // positive and gives a roll to the left.
            if (Vector3.Dot(way, d.planeObject.Forward) > 0f)
                PlaneAIAPI.StartEvasive(d, Vector3.Dot(way, d.planeObject.Right) > 0f ? PlaneAISAType.L : PlaneAISAType.R);
        }
        return false;
    }

    public void Exit(PlaneAITempData d) { }
}

namespace Saltwing.Battle;

/// <summary>Starts and resets evasive manoeuvres.</summary>
public static partial class PlaneAIAPI
{
    /// <summary>Starts a manoeuvre. A loop levels out on the heading opposite to the one that the plane has now.</summary>
    public static void StartEvasive(PlaneAITempData d, PlaneAISAType type)
    {
        d.manoeuvring = true;
        d.manoeuvre = type;
        d.recoverRotation = Space.Look(-d.planeObject.Forward);
    }

    /// <summary>Ends the manoeuvre and forgets the threat, so that the next missile is noticed anew.</summary>
    public static void ResetEvasiveState(PlaneAITempData d)
    {
        d.manoeuvring = d.threatNoticed = d.missileIncoming = false;
        d.threatDistSqr = 0f;
    }
}

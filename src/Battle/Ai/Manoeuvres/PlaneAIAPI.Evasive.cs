namespace Saltwing.Battle;

/// <summary>Begins and forgets manoeuvres.</summary>
public static partial class PlaneAIAPI
{
    /// <summary>Loops end on the way back, upright.</summary>
    public static void StartEvasive(PlaneAITempData d, PlaneAISAType type)
    {
        d.manoeuvring = true;
        d.manoeuvre = type;
        d.recoverRotation = Space.Look(-d.planeObject.Forward);
    }

    /// <summary>The next missile is a new one.</summary>
    public static void ResetEvasiveState(PlaneAITempData d)
    {
        d.manoeuvring = d.threatNoticed = d.missileIncoming = false;
        d.threatDistSqr = 0f;
    }
}

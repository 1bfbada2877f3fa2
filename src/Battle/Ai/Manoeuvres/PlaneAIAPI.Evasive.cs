namespace Saltwing.Battle;

/// <summary>Starts manoeuvres.</summary>
public static partial class PlaneAIAPI
{
    /// <summary>Loops end on the way back, upright.</summary>
    public static void StartEvasive(PlaneAITempData d, PlaneAISAType type)
    {
        d.manoeuvring = true;
        d.manoeuvre = type;
        d.recoverRotation = Space.Look(-d.planeObject.Forward);
    }
}

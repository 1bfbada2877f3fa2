namespace Saltwing.Rooms;

/// <summary>Kind of target named in a hit report.</summary>
public static class TargetKind
{
    public const int Plane = 1, Hold = 2, Drone = 3;
}

namespace Saltwing.Rooms;

/// <summary>What a report of a hit speaks of.</summary>
public static class TargetKind
{
    public const int Plane = 1, Hold = 2, Drone = 3;
}

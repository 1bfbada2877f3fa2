using System.Numerics;

namespace Saltwing.Engine;

/// <summary>One point of a white line of foam on the water.</summary>
/// <param name="Across">unit vector to the right of the line</param>
/// <param name="Time">time at which the point was created</param>
/// <param name="Strength">0 at the start and end of a line, 1 for full white</param>
public readonly record struct WakePoint(Vector3 Place, Vector3 Across, double Time, float Strength);

using System.Numerics;

namespace Saltwing.Engine;

/// <summary>One place of a white line on the water.</summary>
/// <param name="Across">unit vector to the line's right</param>
/// <param name="Time">when it was left behind</param>
/// <param name="Strength">0: nothing, starts and ends a line; 1: all white</param>
public readonly record struct WakePoint(Vector3 Place, Vector3 Across, double Time, float Strength);

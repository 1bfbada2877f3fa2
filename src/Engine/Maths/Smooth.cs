using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Interpolation and damping of plain numbers, angles and vectors.</summary>
public static class Smooth
{
    /// <summary>Shortest signed turn from one angle to another, between −180 and 180.</summary>
    public static float DeltaAngle(float from, float to)
    {
        float delta = Space.Turn(to - from);
        return delta > 180f ? delta - 360f : delta;
    }

    public static float Clamp01(float t) => t > 0f ? (t < 1f ? t : 1f) : 0f;

    public static float Lerp(float a, float b, float t) => a + (b - a) * Clamp01(t);

    public static float LerpUnclamped(float a, float b, float t) => a + (b - a) * t;

    /// <summary>Position of a value between a and b, 0 to 1.</summary>
    public static float InverseLerp(float a, float b, float value) => a == b ? 0f : Clamp01((value - a) / (b - a));

    /// <summary>Moves a value smoothly towards a target (critically damped spring). The caller keeps the velocity between calls.</summary>
    public static float Damp(float value, float target, ref float velocity, float smoothTime, float dt,
        float speedLimit = float.PositiveInfinity)
    {
        if (dt <= 0f)
            return value;
        smoothTime = MathF.Max(0.0001f, smoothTime);
        float omega = 2f / smoothTime;
        float x = omega * dt;
        float decay = 1f / (1f + x + 0.48f * x * x + 0.235f * x * x * x);
        float most = speedLimit * smoothTime;
        float change = Math.Clamp(value - target, -most, most);
        float middle = value - change;
        float temp = (velocity + omega * change) * dt;
        velocity = (velocity - omega * temp) * decay;
        float result = middle + (change + temp) * decay;
        if (target - value > 0f == result > target)
        {
            result = target;
            velocity = 0f;
        }
        return result;
    }

    public static float DampAngle(float value, float target, ref float velocity, float smoothTime, float dt,
        float speedLimit = float.PositiveInfinity) =>
        Damp(value, value + DeltaAngle(value, target), ref velocity, smoothTime, dt, speedLimit);

    public static Vector3 Damp(Vector3 value, Vector3 target, ref Vector3 velocity, float smoothTime, float dt)
    {
        return new Vector3(
            Damp(value.X, target.X, ref velocity.X, smoothTime, dt),
            Damp(value.Y, target.Y, ref velocity.Y, smoothTime, dt),
            Damp(value.Z, target.Z, ref velocity.Z, smoothTime, dt));
    }
}

using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Left-handed space: x right, y up, z forward, degrees. Euler angles turn about z, then x, then y,
/// so +x lowers the nose, +y turns right and +z rolls left.</summary>
public static class Space
{
    public const float ToRadians = MathF.PI / 180f;
    public const float ToDegrees = 180f / MathF.PI;

    /// <summary>The golden angle in radians. Any number of steps by it are spread evenly around a circle.</summary>
    public const float GoldenAngle = 2.399963f;

    /// <summary>Squared distance below which two vectors count as equal.</summary>
    const float SameSquared = 1e-10f;

    public static Quaternion Euler(float x, float y, float z) =>
        Quaternion.CreateFromYawPitchRoll(y * ToRadians, x * ToRadians, z * ToRadians);

    public static Quaternion Euler(Vector3 angles) => Euler(angles.X, angles.Y, angles.Z);

    /// <summary>Euler angles of a rotation, each from 0 to 360.</summary>
    public static Vector3 ToEuler(Quaternion q)
    {
        // s is the sine of the pitch. Near ±1 yaw and roll turn about the same axis, so the roll is taken as 0.
        float s = 2f * (q.W * q.X - q.Y * q.Z);
        float x, y, z;
        if (MathF.Abs(s) > 0.99999f)
        {
            x = MathF.CopySign(90f, s);
            y = 2f * MathF.Atan2(q.Y, q.W) * ToDegrees;
            z = 0f;
        }
        else
        {
            x = MathF.Asin(s) * ToDegrees;
            y = MathF.Atan2(2f * (q.W * q.Y + q.X * q.Z), 1f - 2f * (q.X * q.X + q.Y * q.Y)) * ToDegrees;
            z = MathF.Atan2(2f * (q.W * q.Z + q.X * q.Y), 1f - 2f * (q.X * q.X + q.Z * q.Z)) * ToDegrees;
        }
        return new Vector3(Turn(x), Turn(y), Turn(z));
    }

    /// <summary>Brings an angle into the range from 0 to 360.</summary>
    public static float Turn(float angle)
    {
        float turn = angle - MathF.Floor(angle / 360f) * 360f;
        return turn >= 360f ? 0f : turn;
    }

    public static Vector3 Rotate(Quaternion rotation, Vector3 v) => Vector3.Transform(v, rotation);

    /// <summary>Rotation that points forward along a direction, with up as close as possible to the given one. A zero direction gives no rotation; a
    /// direction parallel to up still gives a valid one.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        float length = forward.Length();
        if (!(length > 1e-12f))
            return Quaternion.Identity;
        Vector3 z = forward / length;
        Vector3 x = Vector3.Cross(up, z);
        float side = x.Length();
        if (!(side > 1e-6f * MathF.Max(1f, up.Length())))
        {
            // parallel to up: the shortest turn from straight ahead
            return Between(Vector3.UnitZ, z);
        }
        x /= side;
        Vector3 y = Vector3.Cross(z, x);
        return Quaternion.Normalize(Quaternion.CreateFromRotationMatrix(new Matrix4x4(
            x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1)));
    }

    public static Quaternion Look(Vector3 forward) => Look(forward, Vector3.UnitY);

    /// <summary>The shortest turn that brings one direction onto another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        from = Normal(from);
        to = Normal(to);
        float dot = Vector3.Dot(from, to);
        if (dot < -0.999999f)
        {
            Vector3 axis = Vector3.Cross(Vector3.UnitX, from);
            if (axis.LengthSquared() < 1e-6f)
                axis = Vector3.Cross(Vector3.UnitY, from);
            return Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), MathF.PI);
        }
        Vector3 cross = Vector3.Cross(from, to);
        return Quaternion.Normalize(new Quaternion(cross, 1f + dot));
    }

    /// <summary>Unit vector of the same direction, or zero for a zero vector.</summary>
    public static Vector3 Normal(Vector3 v)
    {
        float length = v.Length();
        return length > 1e-12f ? v / length : Vector3.Zero;
    }

    public static Quaternion AngleAxis(float angle, Vector3 axis) =>
        Quaternion.CreateFromAxisAngle(Normal(axis), angle * ToRadians);

    /// <summary>Angle between two directions, 0 to 180; 0 when one of them is zero.</summary>
    public static float Angle(Vector3 a, Vector3 b)
    {
        float lengths = MathF.Sqrt(a.LengthSquared() * b.LengthSquared());
        return lengths < 1e-15f ? 0f : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1f, 1f)) * ToDegrees;
    }

    public static float Angle(Quaternion a, Quaternion b)
    {
        float dot = MathF.Min(MathF.Abs(Quaternion.Dot(a, b)), 1f);
        return dot > 0.999999f ? 0f : MathF.Acos(dot) * 2f * ToDegrees;
    }

    /// <summary>Turns a rotation towards another by at most some degrees.</summary>
    public static Quaternion RotateTowards(Quaternion from, Quaternion to, float most)
    {
        float angle = Angle(from, to);
        return angle == 0f ? to : Quaternion.Slerp(from, to, MathF.Min(1f, most / angle));
    }

    /// <summary>Moves a point towards another by at most a distance, without overshooting.</summary>
    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float most)
    {
        Vector3 way = to - from;
        float length = way.Length();
        return length <= most || length == 0f ? to : from + way / length * most;
    }

    public static float MoveTowards(float from, float to, float most) =>
        MathF.Abs(to - from) <= most ? to : from + MathF.Sign(to - from) * most;

    public static Vector3 ProjectOnPlane(Vector3 v, Vector3 normal)
    {
        float square = normal.LengthSquared();
        return square < 1e-12f ? v : v - normal * (Vector3.Dot(v, normal) / square);
    }

    public static bool Same(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < SameSquared;

    public static bool IsFinite(Vector3 v) => float.IsFinite(v.X) && float.IsFinite(v.Y) && float.IsFinite(v.Z);

    public static Quaternion Inverse(Quaternion q) => Quaternion.Conjugate(q);
}

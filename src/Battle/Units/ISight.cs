namespace Saltwing.Battle;

/// <summary>The player's view. Missiles lock only on targets in view, so the rules have to know where the player looks.</summary>
public interface ISight
{
    Vector3 Position { get; }

    /// <summary>Vertical field of view in degrees.</summary>
    float FieldOfView { get; }

    float Far { get; }

    /// <summary>Converts a point to the viewport: x and y from 0 at the lower left to 1, z the distance ahead, negative behind.</summary>
    Vector3 ToViewport(Vector3 point);
}

/// <summary>A fixed view from behind a plane, for battles without a display.</summary>
public sealed class PlainSight(SceneObject plane) : ISight
{
    const float Aspect = 1458f / 640f;

    static readonly Vector3 seat = new(0f, 3.5f, -16f);

    public Vector3 Position => plane.ToWorld(seat);

    public float FieldOfView => 60f;

    public float Far => 20000f;

    public Vector3 ToViewport(Vector3 point)
    {
        Vector3 way = plane.ToLocal(point) - seat;
        float half = MathF.Tan(FieldOfView / 2f * Space.ToRadians) * MathF.Max(MathF.Abs(way.Z), 1e-6f);
        return new Vector3(way.X / (2f * half * Aspect) + 0.5f, way.Y / (2f * half) + 0.5f, way.Z);
    }
}

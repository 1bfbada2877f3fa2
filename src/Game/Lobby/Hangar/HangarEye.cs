using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Position, rotation and field of view of the hangar's camera.</summary>
readonly record struct EyePose(Vector3 Position, Quaternion Rotation, float FieldOfView)
{
    public static EyePose Between(in EyePose from, in EyePose to, float share) => new(Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Slerp(from.Rotation, to.Rotation, share), float.Lerp(from.FieldOfView, to.FieldOfView, share));
}

/// <summary>Calculates a camera position from which an item fills its place on the screen, also while the camera moves around it. Near a wall the
/// camera comes closer and widens its field of view.</summary>
sealed class HangarEye
{
    /// <summary>Field of view in degrees. With more distance it could be smaller, but the hall is not large enough.</summary>
    const float FieldOfView = 38.5f;

    /// <summary>Limits of the distance. Small items are not enlarged, and very large ones are cut off, because a wide angle would distort them. In a
    /// high window the camera may go further back, as there is less room at the sides.</summary>
    const float Nearest = 13f, Farthest = 66f;

    /// <summary>Number of approximation steps. Each one removes more than half of the remaining error.</summary>
    const int Steps = 8;

    /// <summary>Space for the camera between the walls, above the crates and below the lamps.</summary>
    static readonly Vector3 hallLow = new(-28f, 1.5f, -46f), hallHigh = new(28f, 17f, 46f);

    /// <summary>Slope of the roof towards the walls, and its height above the middle as far as this slope is extended. The camera
    /// drifts a little and must not go through the roof.</summary>
    const float RoofSlope = 0.6f, RoofHeight = 32.5f;

    readonly Vector3 middle, side;
    readonly Vector2 screen;

    float distance = 44f;

    /// <summary>Position of the item on the screen, relative to the screen's middle.</summary>
    Vector2 shown;

    /// <param name="corners">corners of the item, in the coordinates of the hangar</param>
    /// <param name="middle">axis around which the camera moves; its height is replaced by that of the item</param>
    /// <param name="side">direction from the item to the camera</param>
    public HangarEye(List<Vector3> corners, Vector3 middle, Vector3 side, Rect place, Vector2 screen)
    {
        (this.middle, this.side, this.screen) = (middle, Vector3.Normalize(side), screen);
        if (corners.Count > 0)
            this.middle.Y = corners.Average(static corner => corner.Y);
        Vector2 wanted = new(place.X + place.Width / 2f - screen.X / 2f, screen.Y / 2f - place.Y - place.Height / 2f);
        for (int i = 0; i < Steps && corners.Count > 0; i++)
        {
            var (low, high) = Seen(corners);
            Vector2 size = high - low;
            distance = Math.Clamp(distance * MathF.Max(size.X / place.Width, size.Y / place.Height), Nearest, Farthest * screen.Y / UiRoot.LeastHeight);
            shown += wanted - (low + high) / 2f;
        }
    }

    /// <summary>Size in pixels of one unit at a distance of one unit.</summary>
    float PixelsAtOne => screen.Y / 2f / MathF.Tan(FieldOfView / 2f * Space.ToRadians);

    /// <param name="turned">rotation around the item in degrees</param>
    public EyePose At(float turned)
    {
        Vector3 back = Space.Rotate(Space.Euler(0f, turned, 0f), side), ahead = Space.ToEuler(Space.Look(-back));
        float free = MathF.Min(distance, Room(back)), pixels = PixelsAtOne * free / distance;
        return new(middle + back * free, Space.Euler(ahead.X + Degrees(shown.Y / pixels), ahead.Y - Degrees(shown.X / pixels), 0f),
            2f * Degrees(screen.Y / 2f / pixels));

        static float Degrees(float slope) => MathF.Atan(slope) * Space.ToDegrees;
    }

    /// <summary>The largest possible distance in a direction.</summary>
    float Room(Vector3 way)
    {
        float rise = way.Y + RoofSlope * MathF.Abs(way.X), roof = rise > 0f ? (RoofHeight - middle.Y) / rise : float.MaxValue;
        return MathF.Max(Nearest, MathF.Min(MathF.Min(Along(0), Along(1)), MathF.Min(Along(2), roof)));

        float Along(int axis) => way[axis] == 0f ? float.MaxValue : ((way[axis] > 0f ? hallHigh[axis] : hallLow[axis]) - middle[axis]) / way[axis];
    }

    /// <summary>The item's bounds on the screen, relative to the middle.</summary>
    (Vector2 Low, Vector2 High) Seen(List<Vector3> corners)
    {
        EyePose eye = At(0f);
        float pixels = screen.Y / 2f / MathF.Tan(eye.FieldOfView / 2f * Space.ToRadians);
        Quaternion back = Quaternion.Conjugate(eye.Rotation);
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Vector3 corner in corners)
        {
            Vector3 seen = Space.Rotate(back, corner - eye.Position);
            Vector2 point = new Vector2(seen.X, seen.Y) * (pixels / MathF.Max(seen.Z, 1f));
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        }
        return (low, high);
    }
}

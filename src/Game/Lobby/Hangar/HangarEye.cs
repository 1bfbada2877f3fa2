using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Where the eye is, and how wide it is open.</summary>
readonly record struct EyePose(Vector3 Position, Quaternion Rotation, float FieldOfView)
{
    public static EyePose Between(in EyePose from, in EyePose to, float share) => new(Vector3.Lerp(from.Position, to.Position, share),
        Quaternion.Slerp(from.Rotation, to.Rotation, share), float.Lerp(from.FieldOfView, to.FieldOfView, share));
}

/// <summary>Stands so that a thing fills a place of the screen, and goes on doing so all the way round the thing: where a wall is near, the eye comes
/// closer and opens.</summary>
sealed class HangarEye
{
    /// <summary>Degrees. From farther away it would need no more, but the hall ends.</summary>
    const float FieldOfView = 38.5f;

    /// <summary>Small things stay small. What would have to be seen from farther away is cut rather than bent; a high window has less room
    /// at the sides.</summary>
    const float Nearest = 13f, Farthest = 66f;

    /// <summary>Each leaves less than half of what is still wrong.</summary>
    const int Steps = 8;

    /// <summary>Between the walls, above the crates and below the lamps.</summary>
    static readonly Vector3 hallLow = new(-28f, 1.5f, -46f), hallHigh = new(28f, 17f, 46f);

    /// <summary>Towards the walls the roof comes down: so much a step to the side, and so high it would be above the middle. The eye drifts,
    /// and must not drift through it.</summary>
    const float RoofSlope = 0.6f, RoofHeight = 32.5f;

    readonly Vector3 middle, side;
    readonly Vector2 screen;

    float distance = 44f;

    /// <summary>Where the screen shows the middle, from its own.</summary>
    Vector2 shown;

    /// <param name="corners">of the thing, in the hangar</param>
    /// <param name="middle">what the eye goes round, at any height</param>
    /// <param name="side">towards the eye</param>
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

    /// <summary>Of what is one unit large, one unit away.</summary>
    float PixelsAtOne => screen.Y / 2f / MathF.Tan(FieldOfView / 2f * Space.ToRadians);

    /// <param name="turned">degrees round the thing</param>
    public EyePose At(float turned)
    {
        Vector3 back = Space.Rotate(Space.Euler(0f, turned, 0f), side), ahead = Space.ToEuler(Space.Look(-back));
        float free = MathF.Min(distance, Room(back)), pixels = PixelsAtOne * free / distance;
        return new(middle + back * free, Space.Euler(ahead.X + Degrees(shown.Y / pixels), ahead.Y - Degrees(shown.X / pixels), 0f),
            2f * Degrees(screen.Y / 2f / pixels));

        static float Degrees(float slope) => MathF.Atan(slope) * Space.ToDegrees;
    }

    /// <summary>How far the eye can go that way.</summary>
    float Room(Vector3 way)
    {
        float rise = way.Y + RoofSlope * MathF.Abs(way.X), roof = rise > 0f ? (RoofHeight - middle.Y) / rise : float.MaxValue;
        return MathF.Max(Nearest, MathF.Min(MathF.Min(Along(0), Along(1)), MathF.Min(Along(2), roof)));

        float Along(int axis) => way[axis] == 0f ? float.MaxValue : ((way[axis] > 0f ? hallHigh[axis] : hallLow[axis]) - middle[axis]) / way[axis];
    }

    /// <summary>The frame around the thing, from the middle of the screen.</summary>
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

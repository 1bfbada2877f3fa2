using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public enum AniType { Curve, Straight }

/// <summary>Animation of a lock: the corners of the frame fly in from outside and settle on the target.</summary>
public sealed class TargetLockAni : Component
{
    const float farDistance = 1250f, nearDistance = 50f, nearRadius = 150f, farRadius = 75f, FirstScale = 2f;
    const int MostPoints = 11;
    const string Piece = "piece";

    /// <summary>Path of one corner, from the outside to its final position.</summary>
    sealed class MoveAni
    {
        public required Vector2[] points;
    }

    readonly List<UiObject> images = [];
    MoveAni[] paths = [];
    UiComponent component = null!;
    AniType aniType;
    float nearLength, farLength, elapsed, duration;
    Vector2 firstOffset;

    public float curveRadius { get; private set; }

    public float straightLength { get; private set; }

    public void Init(UiComponent frame, AniType kind, int points, float near, float far)
    {
        (component, aniType, nearLength, farLength) = (frame, kind, near, far);
        for (int i = 1; i <= 10 && frame.GetChild(Piece + i) is { } image; i++)
            images.Add(image);
        if (images.Count > 0)
            firstOffset = images[0].Position + images[0].Size / 2 - frame.Size / 2;
        int count = kind == AniType.Curve ? Math.Min(points, MostPoints) : 2;
        paths = [.. images.Select(_ => new MoveAni { points = new Vector2[count] })];
    }

    public void StartMove(float distance, float seconds)
    {
        if (images.Count == 0)
            return;
        BuildPaths(distance);
        (elapsed, duration) = (0f, seconds);
        Place();
    }

    /// <summary>Position of a corner's middle at a share of its path, relative to the middle of the frame.</summary>
    public Vector2 PointAt(int piece, float share) => Along(paths[piece].points, share);

    protected override void OnUpdate()
    {
        if (elapsed >= duration)
            return;
        elapsed += Clock.Delta;
        Place();
    }

    void BuildPaths(float distance)
    {
        curveRadius = ByDistance(distance, nearRadius, farRadius);
        straightLength = ByDistance(distance, nearLength, farLength);
        Vector2[] first = paths[0].points;
        if (aniType == AniType.Curve)
            CurveTo(firstOffset, first);
        else
            (first[0], first[1]) = (firstOffset + Vector2.Normalize(firstOffset) * straightLength, firstOffset);
        for (int k = 1; k < paths.Length; k++)
        {
            // each of four corners is turned by another 90 degrees
            Matrix3x2 turn = Matrix3x2.CreateRotation(MathF.Tau / images.Count * k);
            for (int i = 0; i < first.Length; i++)
                paths[k].points[i] = Vector2.Transform(first[i], turn);
        }
    }

    /// <summary>Interpolates by distance, because a close target gets a wider sweep.</summary>
    static float ByDistance(float distance, float near, float far) =>
        Smooth.Lerp(near, far, (distance - nearDistance) / (farDistance - nearDistance));

    /// <summary>Fills the points with a path along the involute of a circle.</summary>
    void CurveTo(Vector2 end, Vector2[] points)
    {
        Vector2 start = Involute(0);
        for (int i = 0; i < points.Length; i++)
        {
            Vector2 way = Involute(i) - start;
            points[^(i + 1)] = end + new Vector2(way.X, -way.Y);
        }
    }

    Vector2 Involute(int step)
    {
        float angle = (step + 1) * 30f * Space.ToRadians;
        (float sin, float cos) = MathF.SinCos(angle);
        return new Vector2(cos + angle * sin, sin - angle * cos) * curveRadius;
    }

    /// <summary>Moves the corners to their positions at the current time.</summary>
    void Place()
    {
        float share = elapsed < duration ? elapsed / duration : 1f;
        for (int i = 0; i < images.Count; i++)
        {
            UiObject image = images[i];
            image.Position = component.Size / 2 + PointAt(i, share) - image.Size / 2;
            image.Scale = new Vector2(FirstScale + (1f - FirstScale) * share);
            image.Alpha = MathF.Min(1f, 2f * share);
        }
    }

    /// <summary>Point on a smooth curve through all points.</summary>
    static Vector2 Along(Vector2[] p, float share)
    {
        if (share >= 1f)
            return p[^1];
        float at = MathF.Max(0f, share) * (p.Length - 1);
        int i = Math.Min((int)at, p.Length - 2);
        float t = at - i;
        Vector2 a = p[Math.Max(0, i - 1)], b = p[i], c = p[i + 1], d = p[Math.Min(p.Length - 1, i + 2)];
        return 0.5f * (2f * b + (c - a) * t + (2f * a - 5f * b + 4f * c - d) * (t * t) + (3f * b - a - 3f * c + d) * (t * t * t));
    }
}

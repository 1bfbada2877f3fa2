using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public enum AniType { Curve, Straight }

/// <summary>The corners of a lock frame fly in from outside and settle on the target when it is locked.</summary>
public sealed class TargetLockAni : Component
{
    const float farDistance = 1250f, nearDistance = 50f, nearRadius = 150f, farRadius = 75f, FirstScale = 2f;
    const int MostPoints = 11;
    const string Piece = "piece";

    /// <summary>The way of one corner, from far out to where it rests.</summary>
    sealed class MoveAni
    {
        public required Vector2[] points;
    }

    readonly List<UiObject> images = [];
    MoveAni[] paths = [];
    UiComponent component = null!;
    AniType aniType;
    int pointCount;
    float nearLength, farLength, duration;
    Vector2 firstOffset;

    public float curveRadius { get; private set; }

    public float straightLength { get; private set; }

    public void Init(UiComponent frame, AniType kind, int points, float near, float far)
    {
        (component, aniType, pointCount, nearLength, farLength) = (frame, kind, Math.Min(points, MostPoints), near, far);
        for (int i = 1; i <= 10 && frame.GetChild(Piece + i) is { } image; i++)
            images.Add(image);
        if (images.Count > 0)
            firstOffset = images[0].Position + images[0].Size / 2 - frame.Size / 2;
    }

    public void StartMove(float distance, float seconds)
    {
        if (images.Count == 0)
            return;
        BuildPaths(distance);
        duration = seconds;
        StopRoutines();
        Rest();
        Run(Move());
    }

    /// <summary>Where the middle of a corner is at a share of its way, from the middle of the frame.</summary>
    public Vector2 PointAt(int piece, float share) => Along(paths[piece].points, share);

    void BuildPaths(float distance)
    {
        curveRadius = ByDistance(distance, nearRadius, farRadius);
        straightLength = ByDistance(distance, nearLength, farLength);
        Vector2[] first = aniType == AniType.Curve
            ? CurveTo(firstOffset)
            : [firstOffset + Vector2.Normalize(firstOffset) * straightLength, firstOffset];
        paths = new MoveAni[images.Count];
        for (int k = 0; k < paths.Length; k++)
        {
            // a quarter turn further for each of four corners
            var turn = Matrix3x2.CreateRotation(MathF.Tau / images.Count * k);
            paths[k] = new MoveAni { points = Array.ConvertAll(first, p => Vector2.Transform(p, turn)) };
        }
    }

    /// <summary>A close target gets a wider sweep.</summary>
    static float ByDistance(float distance, float near, float far) =>
        Smooth.Lerp(near, far, (distance - nearDistance) / (farDistance - nearDistance));

    /// <summary>Along the involute of a circle.</summary>
    Vector2[] CurveTo(Vector2 end)
    {
        var points = new Vector2[pointCount];
        Vector2 start = Involute(0);
        for (int i = 0; i < pointCount; i++)
        {
            Vector2 way = Involute(i) - start;
            points[pointCount - 1 - i] = end + new Vector2(way.X, -way.Y);
        }
        return points;
    }

    Vector2 Involute(int step)
    {
        float angle = (step + 1) * 30f * Space.ToRadians;
        (float sin, float cos) = MathF.SinCos(angle);
        return new Vector2(cos + angle * sin, sin - angle * cos) * curveRadius;
    }

    IEnumerator<Wait> Move()
    {
        for (float elapsed = 0f; elapsed < duration; elapsed += Clock.Delta)
        {
            float p = elapsed / duration;
            for (int i = 0; i < images.Count; i++)
                Place(i, PointAt(i, p), FirstScale + (1f - FirstScale) * p, MathF.Min(1f, 2f * p));
            yield return Wait.Frame;
        }
        Rest();
    }

    void Rest()
    {
        for (int i = 0; i < images.Count; i++)
            Place(i, paths[i].points[^1], 1f, 1f);
    }

    void Place(int i, Vector2 from, float scale, float alpha)
    {
        UiObject image = images[i];
        image.Position = component.Size / 2 + from - image.Size / 2;
        image.Scale = new Vector2(scale);
        image.Alpha = alpha;
    }

    /// <summary>A smooth curve through all points.</summary>
    static Vector2 Along(Vector2[] p, float share)
    {
        float at = Smooth.Clamp01(share) * (p.Length - 1);
        int i = Math.Min((int)at, p.Length - 2);
        float t = at - i;
        Vector2 a = p[Math.Max(0, i - 1)], b = p[i], c = p[i + 1], d = p[Math.Min(p.Length - 1, i + 2)];
        return 0.5f * (2f * b + (c - a) * t + (2f * a - 5f * b + 4f * c - d) * (t * t) + (3f * b - a - 3f * c + d) * (t * t * t));
    }
}

namespace Saltwing.Battle;

/// <summary>Moves a unit along a smooth curve through given points. Used for ships, drones and lorries.</summary>
public sealed class MoveByBezierControl : Component
{
    const int samplesPerPoint = 20;

    readonly List<Vector3> track = [];
    Route? route;
    int targetIndex;

    /// <summary>Sums of the squared lengths of the track's segments: of all of them, and of those already passed.</summary>
    float totalSqLength, passedSqLength;

    /// <summary>Progress along the route in percent.</summary>
    public int posPercentage { get; private set; }

    /// <summary>Starts a route. A route that was not finished is dropped.</summary>
    public void InitPoint(Route next)
    {
        route = next;
        track.Clear();
        (targetIndex, posPercentage, totalSqLength, passedSqLength) = (0, 0, 0f, 0f);
        GetTrackPoint(next.Points);
        if (next.FromStart)
            Object.Position = track[0];
    }

    protected override void OnUpdate()
    {
        if (route is null)
            return;
        if (targetIndex == track.Count)
        {
            Action? atEnd = route.AtEnd;
            Destroy();
            atEnd?.Invoke();
            return;
        }
        MoveStep((route.FixedStep != 0 ? route.FixedStep / Clock.FixedDelta : route.Unit!.Speed()) * Clock.Delta);
        // a new lap begins at 0
        float done = targetIndex == 0 ? 0f : passedSqLength + Vector3.DistanceSquared(track[targetIndex - 1], Object.Position);
        posPercentage = (int)MathF.Round(100f * MathF.Min(done / totalSqLength, 1f));
    }

    protected override void OnLateUpdate()
    {
        if (route is null || targetIndex == track.Count || track[targetIndex] - Object.Position is var way && way == Vector3.Zero)
            return;
        Object.Rotation = Space.RotateTowards(Object.Rotation, Space.Look(way), route.TurnRate * Clock.Delta);
    }

    /// <summary>Moves the unit along its track by a distance, which may pass several points.</summary>
    void MoveStep(float distance)
    {
        // at most one lap, or a route whose points are all in one place would never end
        for (int passed = 0; passed < track.Count && targetIndex < track.Count; passed++)
        {
            Vector3 way = track[targetIndex] - Object.Position;
            float left = way.Length();
            if (left > distance)
            {
                Object.Position += way * (distance / left);
                return;
            }
            Object.Position = track[targetIndex];
            distance -= left;
            passedSqLength += Stretch(targetIndex);
            targetIndex++;
            if (route!.Loops && targetIndex == track.Count)
                targetIndex = 0;
        }
    }

    float Stretch(int index) => index == 0 ? 0f : Vector3.DistanceSquared(track[index - 1], track[index]);

    void GetTrackPoint(Vector3[] points)
    {
        Vector3[] path = PathControlPointGenerator(points);
        int count = samplesPerPoint * points.Length;
        for (int i = 1; i < count; i++)
        {
            Vector3 place = Interp(path, i / (float)count);
            track.Add(route!.Drives ? place with { Y = Ground.HeightAt(place.X, place.Z) + SiteFactory.Foot } : place);
            totalSqLength += Stretch(track.Count - 1);
        }
    }

    /// <summary>Adds a control point at each end, which sets the direction of the curve there. A closed route joins without a kink.</summary>
    static Vector3[] PathControlPointGenerator(Vector3[] p)
    {
        const float Same = 1e-10f;
        bool ring = Vector3.DistanceSquared(p[0], p[^1]) < Same;
        return [ring ? p[^2] : 2f * p[0] - p[1], .. p, ring ? p[1] : 2f * p[^1] - p[^2]];
    }

    static Vector3 Interp(Vector3[] c, float t)
    {
        float s = t * (c.Length - 3);
        int k = Math.Min((int)s, c.Length - 4);
        float u = s - k;
        return 0.5f * ((3f * c[k + 1] - c[k] - 3f * c[k + 2] + c[k + 3]) * (u * u * u)
            + (2f * c[k] - 5f * c[k + 1] + 4f * c[k + 2] - c[k + 3]) * (u * u) + (c[k + 2] - c[k]) * u + 2f * c[k + 1]);
    }
}

namespace Saltwing.Game;

/// <summary>The shape of a manoeuvre as seen from outside: a sequence of turns, and the path that they make.</summary>
static class FlightPath
{
    /// <param name="Share">share of the whole time</param>
    /// <param name="Speed">relative to the cruising speed</param>
    readonly record struct Turn(float Share, float Up = 0f, float Roll = 0f, float Speed = 1f);

    const int Steps = 96;

    static readonly Dictionary<SAType, Turn[]> manoeuvres = new()
    {
        [SAType.LR] = [new(0.3f), new(0.08f, Roll: 60f), new(0.12f, Up: 22f), new(0.3f, Roll: 300f), new(0.2f)],
        [SAType.Up] = [new(0.25f), new(0.15f, Up: 80f), new(0.25f), new(0.15f, Up: -80f), new(0.2f)],
        [SAType.Immel] = [new(0.2f), new(0.4f, Up: 180f), new(0.15f, Roll: 180f), new(0.25f)],
        [SAType.Sanke] = [new(0.3f), new(0.15f, Up: 105f, Speed: 0.3f), new(0.1f, Speed: 0.1f), new(0.15f, Up: -105f, Speed: 0.3f), new(0.3f)],
        [SAType.BF] = [new(0.2f), new(0.6f, Up: 360f), new(0.2f)],
        [SAType.HiYoYo] = [new(0.15f), new(0.15f, Up: 45f), new(0.1f, Roll: 120f), new(0.25f, Up: 90f), new(0.1f, Roll: -120f), new(0.1f, Up: 15f), new(0.15f)],
        [SAType.EarlyTurn] = [new(0.25f), new(0.1f, Roll: 80f), new(0.3f, Up: 130f), new(0.1f, Roll: -80f), new(0.25f)],
        [SAType.Obarrel] = [new(0.15f), new(0.1f, Up: 25f), new(0.5f, Up: 110f, Roll: 360f), new(0.1f, Up: -25f), new(0.15f)],
    };

    /// <summary>Poses at equal time steps. The path fits into a sphere of radius 1 around its middle.</summary>
    public static (Vector3 Place, Quaternion Heading)[] Of(SAType manoeuvre)
    {
        var way = new List<(Vector3 Place, Quaternion Heading)>();
        Vector3 at = Vector3.Zero;
        Quaternion heading = Quaternion.Identity;
        foreach (Turn turn in manoeuvres.GetValueOrDefault(manoeuvre, [new(1f)]))
        {
            int steps = Math.Max(1, (int)(turn.Share * Steps));
            for (int step = 0; step < steps; step++)
            {
                heading = Quaternion.Normalize(heading * Space.Euler(-turn.Up / steps, 0f, turn.Roll / steps));
                at += Space.Rotate(heading, Vector3.UnitZ) * turn.Speed;
                way.Add((at, heading));
            }
        }
        Vector3 low = way.Aggregate(at, (corner, pose) => Vector3.Min(corner, pose.Place)), high =
            way.Aggregate(at, (corner, pose) => Vector3.Max(corner, pose.Place));
        float size = MathF.Max((high - low).Length() / 2f, 1f);
        return [.. way.Select(pose => ((pose.Place - (low + high) / 2f) / size, pose.Heading))];
    }
}

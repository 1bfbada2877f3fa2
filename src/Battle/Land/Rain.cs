/*
 * Carve scatters drops over the map, groups them into square tiles and lets Run follow each one
 * downhill, changing the shared height array in place. At reads height and slope between grid
 * points, and Spread changes the same four points with the same weights, so a drop meets the
 * ground as earlier ones left it. The fixed seed and the kept order within a tile make the result
 * independent of thread timing.
 */
namespace Saltwing.Battle;

/// <summary>Simulates erosion: raindrops run down the slopes, pick up earth where they are fast and leave it where they slow down. This carves
/// valleys and makes hills look real.</summary>
static class Rain
{
    const int LongestWay = 70;
    const float Inertia = 0.12f, Carries = 1.1f, Digs = 0.22f, Drops = 0.25f, DriesTo = 0.985f, TopSpeed = 5f;

    /// <summary>Side length in cells of the tiles that are processed in parallel. No drop runs further than half across the next tile, so that drops
    /// from every other tile never meet.</summary>
    const int Piece = 2 * LongestWay + 6;

    public static void Carve(float[] heights, int points, int drops)
    {
        var random = new Random(5);
        ILookup<(int X, int Y), Vector2> pieces = Enumerable.Range(0, drops)
            .Select(_ => new Vector2(2f + random.NextSingle() * (points - 6), 2f + random.NextSingle() * (points - 6)))
            .ToLookup(static drop => ((int)drop.X / Piece, (int)drop.Y / Piece));
        // Even and odd columns and rows form four groups: tiles (0,0), (2,0) and (0,2) share turn
        // 0, while (1,0) waits for turn 1.
        for (int turn = 0; turn < 4; turn++)
        {
            Parallel.ForEach(pieces.Where(piece => piece.Key.X % 2 + piece.Key.Y % 2 * 2 == turn), piece =>
            {
                foreach (Vector2 drop in piece)
                {
                    if (heights[(int)drop.Y * points + (int)drop.X] >= 2f)
                        Run(heights, points, drop.X, drop.Y);
                }
            });
        }
    }

    static void Run(float[] heights, int points, float x, float y)
    {
        float wayX = 0f, wayY = 0f, speed = 1f, water = 1f, load = 0f;
        for (int step = 0; step < LongestWay; step++)
        {
            float here = At(heights, points, x, y, out float riseX, out float riseY);
            wayX = wayX * Inertia - riseX * (1f - Inertia);
            wayY = wayY * Inertia - riseY * (1f - Inertia);
            float length = MathF.Sqrt(wayX * wayX + wayY * wayY);
            // Level ground gives no direction, and the division below needs a length above zero.
            if (length < 1e-4f)
                return;
            wayX /= length;
            wayY /= length;
            float nextX = x + wayX, nextY = y + wayY;
            if (nextX < 2f || nextY < 2f || nextX > points - 5 || nextY > points - 5)
                return;
            float climb = At(heights, points, nextX, nextY, out _, out _) - here;
            float capacity = MathF.Max(-climb, 0.06f) * speed * water * Carries;
            // Uphill, the drop fills the dip behind it, at most to the height of the next point.
            // Downhill, it leaves a quarter of any excess load or digs, which makes the amount
            // negative. With climb -0.5, speed and water 1 and no load, capacity is 0.55 and 0.121
            // is dug. The 0.9 limit keeps digging from taking more than the height difference.
            float left = climb > 0f ? MathF.Min(climb, load)
                : load > capacity ? (load - capacity) * Drops
                : -MathF.Min((capacity - load) * Digs, -climb * 0.9f);
            load -= left;
            Spread(heights, points, x, y, left);
            // The floor of 0.05 keeps the root defined and the drop moving after a steep climb.
            speed = MathF.Min(MathF.Sqrt(MathF.Max(speed * speed - climb * 0.12f, 0.05f)), TopSpeed);
            water *= DriesTo;
            (x, y) = (nextX, nextY);
            // Tested after the exchange of earth, so the first point below sea level is still
            // changed.
            if (here < 0f)
                return;
        }
    }

    static void Spread(float[] heights, int points, float x, float y, float amount)
    {
        int i = (int)x, j = (int)y, k = j * points + i;
        float u = x - i, v = y - j;
        heights[k] += amount * (1 - u) * (1 - v);
        heights[k + 1] += amount * u * (1 - v);
        heights[k + points] += amount * (1 - u) * v;
        heights[k + points + 1] += amount * u * v;
    }

    static float At(float[] heights, int points, float x, float y, out float riseX, out float riseY)
    {
        int i = (int)x, j = (int)y, k = j * points + i;
        float u = x - i, v = y - j;
        float a = heights[k], b = heights[k + 1], c = heights[k + points], d = heights[k + points + 1];
        riseX = (b - a) * (1 - v) + (d - c) * v;
        riseY = (c - a) * (1 - u) + (d - b) * u;
        return (a * (1 - u) + b * u) * (1 - v) + (c * (1 - u) + d * u) * v;
    }
}

namespace Saltwing.Battle;

/// <summary>Removes the thin spikes that the rain simulation leaves on steep ridges, where rows of them look like a comb.</summary>
static class Frost
{
    /// <summary>Metres that a point may rise above its second highest neighbour, and the share of the excess that is kept.</summary>
    const float Stands = 12f, Stays = 0.2f;

    /// <summary>Distances to the neighbours in cells, one for each pass: wide spikes first, then thin ones.</summary>
    static readonly int[] reaches = [3, 2, 1, 2, 1];

    public static void Crumble(float[] heights, int points)
    {
        var before = new float[heights.Length];
        foreach (int reach in reaches)
        {
            heights.CopyTo(before, 0);
            int away = reach;
            Parallel.For(away, points - away, j =>
            {
                for (int k = j * points + away; k < (j + 1) * points - away; k++)
                {
                    // for most points two neighbours are high enough, so that the others need not be compared
                    float stands = before[k] - Stands * away;
                    if (before[k - away] >= stands && before[k + away] >= stands)
                        continue;
                    float over = stands - SecondHighest(before, k, away, points * away);
                    if (over > 0f)
                        heights[k] -= over * (1f - Stays);
                }
            });
        }
    }

    static float SecondHighest(float[] heights, int k, int aside, int down)
    {
        float first = float.MinValue, second = float.MinValue;
        foreach (int other in (ReadOnlySpan<int>)[k - down - aside, k - down, k - down + aside, k - aside, k + aside, k + down - aside, k + down,
            k + down + aside])
        {
            float height = heights[other];
            second = MathF.Max(second, MathF.Min(first, height));
            first = MathF.Max(first, height);
        }
        return second;
    }
}

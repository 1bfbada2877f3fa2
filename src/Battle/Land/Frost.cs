namespace Saltwing.Battle;

/// <summary>Breaks off the needles that rain leaves on steep crests: rows of them look like a comb.</summary>
static class Frost
{
    /// <summary>Metres by which a point may stand above the second highest of those around it, and the share that stays of what is more.</summary>
    const float Stands = 12f, Stays = 0.2f;

    /// <summary>How many cells away the others stand: broad teeth first, then thin ones.</summary>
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
                    // nearly everywhere two neighbours are high enough, and the others need no look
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

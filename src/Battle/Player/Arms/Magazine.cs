namespace Saltwing.Battle;

/// <summary>The rounds of one arm. Each comes back by itself, at its own time.</summary>
public sealed class Magazine(Clock clock, int capacity)
{
    struct Round
    {
        public double Left, Back;
        public bool Away;
    }

    Round[] rounds = new Round[capacity];

    public int Capacity => rounds.Length;

    public int Ready
    {
        get
        {
            int ready = 0;
            foreach (ref readonly Round round in rounds.AsSpan())
                ready += round.Away ? 0 : 1;
            return ready;
        }
    }

    /// <summary>Until the next round is back; 0 while one is there.</summary>
    public float SecondsLeft
    {
        get
        {
            double next = double.PositiveInfinity;
            foreach (ref readonly Round round in rounds.AsSpan())
            {
                if (!round.Away)
                    return 0f;
                next = Math.Min(next, round.Back);
            }
            return rounds.Length == 0 ? 0f : (float)Math.Max(next - clock.Time, 0.0);
        }
    }

    /// <summary>How far a round has come on its way back, from 0 to 1.</summary>
    public float Share(int round) =>
        rounds[round] is { Away: true } r ? Smooth.Clamp01((float)((clock.Time - r.Left) / Math.Max(r.Back - r.Left, 1e-3))) : 1f;

    /// <returns>the round that leaves; −1 when there is none</returns>
    public int Take(float reload)
    {
        int first = Array.FindIndex(rounds, static round => !round.Away);
        if (first >= 0)
            rounds[first] = new Round { Away = true, Left = clock.Time, Back = clock.Time + reload };
        return first;
    }

    /// <returns>a round that has come back since it was last asked for; −1 when there is none</returns>
    public int Return()
    {
        for (int i = 0; i < rounds.Length; i++)
        {
            if (!rounds[i].Away || clock.Time < rounds[i].Back)
                continue;
            rounds[i].Away = false;
            return i;
        }
        return -1;
    }

    /// <summary>Another size, and full.</summary>
    public void Fill(int capacity) => rounds = new Round[capacity];
}

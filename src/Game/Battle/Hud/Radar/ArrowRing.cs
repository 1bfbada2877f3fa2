using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Puts the arrows to units out of view on their line around the picture. Where many units lie in one direction, their arrows stand side by
/// side. When the player's plane rolls, they follow along the line.</summary>
sealed class ArrowRing(UiComponent layer)
{
    /// <summary>An arrow that points almost straight up, or to what lies straight behind, keeps its side for so long.</summary>
    const float Undecided = 25f;

    /// <summary>Logical pixels between two arrows, and what words below the upper one and a star above the lower one add. Beside words, so many are
    /// enough; at the foot they stand between the arrows.</summary>
    const float Apart = 30f, Words = 27f, Star = 21f, BesideWords = 58f, AcrossWords = 96f;

    /// <summary>Two arrows change places once they are so many pixels past one another.</summary>
    const float Past = 24f;

    /// <summary>Words come back to a crowded line when so much of it is free.</summary>
    const float Roomy = 0.9f;

    readonly ArrowLine line = new();
    readonly List<ScreenRadarItem> shown = [];
    readonly List<float> gaps = [];
    readonly List<(float Sum, int Count)> blocks = [];
    ScreenRadarItem? told;
    bool crowded;

    static readonly Comparison<ScreenRadarItem> byRank = static (a, b) => a.Place.Rank.CompareTo(b.Place.Rank);

    public void Arrange(List<ScreenRadarItem> items, float dt)
    {
        line.Lay();
        shown.Clear();
        ScreenRadarItem? goal = null;
        for (int i = 0; i < items.Count; i++)
        {
            ScreenRadarItem item = items[i];
            if (item.IsOut)
            {
                Choose(item);
            }
            else if (item.isHide || item.View.Alpha <= 0f)
            {
                item.Hide(true);
                continue;
            }
            else
            {
                item.Place.Leaving = true;
            }
            shown.Add(item);
            if (item is { IsGoal: true, IsFriend: false } && (goal is null || Weight(item) < Weight(goal)))
                goal = item;
        }
        told = goal;
        if (shown.Count > 0)
            Stand(dt);
    }

    /// <summary>Among the enemies whom the mission is about, the nearest one is told about; who is told about stays so among equals.</summary>
    float Weight(ScreenRadarItem item) => item.MapItem!.distance * (item == told ? 0.8f : 1f);

    /// <summary>Where the arrow belongs. From one upper end to the other it does not run all the way: it fades, and comes there.</summary>
    void Choose(ScreenRadarItem item)
    {
        RingPlace place = item.Place;
        float turn = MathF.Abs(item.Angle);
        bool onLeft = item.Angle < 0f;
        if (item.isHide || turn > Undecided && (turn < 180f - Undecided || !item.IsBehind))
            place.OnLeft = onLeft;
        else if (place.OnLeft != onLeft)
            turn = turn < 90f ? 0f : 180f;
        place.Wish = line.PlaceOf(MathF.Min(turn, item.Lowest), place.OnLeft);
        place.Leaving = !item.isHide && MathF.Abs(place.Wish - place.At) > (line.Last - line.First) / 2f;
        if (item.isHide || place.Leaving && item.View.Alpha <= 0f)
            place.Begin();
    }

    void Stand(float dt)
    {
        Sort();
        float room = line.Last - line.First, bare = Apart * (shown.Count - 1), more = Gaps(words: true);
        crowded = bare + more > room * (crowded ? Roomy : 1f);
        if (crowded)
            more = Gaps(words: false);
        // too many for the line: they stand closer
        float apart = Apart * Smooth.Clamp01((room - more) / MathF.Max(bare, 1f));
        Spread(apart, line.Last - apart * (shown.Count - 1) - more);
        for (int i = 0; i < shown.Count; i++)
        {
            RingPlace place = shown[i].Place;
            place.Rank = i;
            place.Move(dt);
            Vector2 point = line.PointAt(place.At);
            shown[i].Stand(layer.Size / 2f + point, Speaks(shown[i], !crowded), ArrowLine.Lowness(point), dt);
        }
    }

    bool Speaks(ScreenRadarItem item, bool words) => item.IsWanted || words && item.IsGoal && (item.IsFriend || item == told);

    /// <summary>In the order in which they stood, until one is well past the other.</summary>
    void Sort()
    {
        shown.Sort(byRank);
        for (int i = 1; i < shown.Count; i++)
        {
            for (int j = i; j > 0 && IsPast(shown[j - 1].Place, shown[j].Place); j--)
                (shown[j - 1], shown[j]) = (shown[j], shown[j - 1]);
        }
    }

    static bool IsPast(RingPlace before, RingPlace after) => before.Wish - after.Wish > (after.IsNew ? 0f : Past);

    /// <summary>Fills in what neighbours need beside the usual gap, for words and stars, and returns the sum.</summary>
    float Gaps(bool words)
    {
        gaps.Clear();
        float sum = 0f;
        for (int i = 1; i < shown.Count; i++)
        {
            ScreenRadarItem left = shown[i - 1], right = shown[i];
            Vector2 way = line.WayAt((left.Place.Wish + right.Place.Wish) / 2f);
            (ScreenRadarItem above, ScreenRadarItem below) = way.Y < 0f ? (right, left) : (left, right);
            float need = Apart;
            if (way.Y == 0f)
            {
                need = Speaks(left, words) ? AcrossWords : Apart;
            }
            else if (Speaks(above, words) || below.IsGoal)
            {
                float high = Apart + (Speaks(above, words) ? Words : 0f) + (below.IsGoal ? Star : 0f);
                float wide = Speaks(above, words) || Speaks(below, words) ? BesideWords : Apart;
                need = MathF.Max(need, MathF.Min(high / MathF.Abs(way.Y), wide / MathF.Max(MathF.Abs(way.X), 1e-3f)));
            }
            gaps.Add(need - Apart);
            sum += gaps[^1];
        }
        return sum;
    }

    /// <summary>Each one as near to where it belongs as the gaps allow.</summary>
    /// <param name="last">for the first arrow, so that all others find room behind it</param>
    void Spread(float apart, float last)
    {
        blocks.Clear();
        float before = 0f;
        for (int i = 0; i < shown.Count; i++)
        {
            before += i > 0 ? apart + gaps[i - 1] : 0f;
            (float sum, int count) = (shown[i].Place.Wish - before, 1);
            // arrows that would overlap share their middle
            while (blocks.Count > 0 && blocks[^1] is var (others, many) && others / many > sum / count)
            {
                (sum, count) = (sum + others, count + many);
                blocks.RemoveAt(blocks.Count - 1);
            }
            blocks.Add((sum, count));
        }
        int next = 0;
        before = 0f;
        for (int b = 0; b < blocks.Count; b++)
        {
            float start = Math.Clamp(blocks[b].Sum / blocks[b].Count, line.First, MathF.Max(line.First, last));
            for (int i = 0; i < blocks[b].Count; i++, next++)
            {
                before += next > 0 ? apart + gaps[next - 1] : 0f;
                shown[next].Place.Target = start + before;
            }
        }
    }
}

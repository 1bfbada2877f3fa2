using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Puts the arrows to units out of view on two arcs at the sides of the picture and in a row at its foot, clear of the aim, the player's plane
/// and the panels. Where many units lie in one direction, their arrows stand side by side.</summary>
sealed class ArrowRing(UiComponent layer)
{
    /// <summary>From the edges of the picture to the arcs.</summary>
    const float FromSide = 170f, FromTop = 112f;

    /// <summary>The arcs begin and end so many degrees from the top; between them messages come and the player's plane flies.</summary>
    const float First = 24f, Last = 138f;

    /// <summary>In a battle between people they begin so far below the plates of the pilots.</summary>
    const float BelowPlates = 20f;

    /// <summary>On the right it ends so early while the button for manoeuvres stands below.</summary>
    const float LastAboveThumb = 108f;

    /// <summary>Arrows to what lies below stand so far above the edge, between messages and speech, and at most so far from the middle:
    /// there the buttons begin.</summary>
    const float FromFoot = 72f, FootSide = 200f;

    /// <summary>An arrow that points almost straight up or down keeps its side for so long.</summary>
    const float Undecided = 25f;

    /// <summary>Logical pixels between two arrows, and what words below the upper one and a star above the lower one add. Beside words, so many are
    /// enough.</summary>
    const float Apart = 30f, Words = 27f, Star = 21f, BesideWords = 58f;

    /// <summary>Two arrows change places once they are so many pixels past one another.</summary>
    const float Past = 24f;

    /// <summary>Logical pixels a second: an eye can follow an arrow that is no faster.</summary>
    const float Fastest = 500f;

    /// <summary>Words come back to a crowded arc when so much of it is free.</summary>
    const float Roomy = 0.9f;

    readonly List<ScreenRadarItem>[] lanes = [[], [], []];
    readonly bool[] crowded = new bool[3];
    readonly List<(float Bare, float More)> gaps = [];
    readonly List<(float Sum, int Count)> blocks = [];
    ScreenRadarItem? told;
    Vector2 half;

    static readonly Comparison<ScreenRadarItem> byRank = static (a, b) => a.Place.Rank.CompareTo(b.Place.Rank);

    public void Arrange(List<ScreenRadarItem> items, float dt)
    {
        half = UiObject.Root.Size / 2f - new Vector2(FromSide, FromTop);
        for (int i = 0; i < lanes.Length; i++)
            lanes[i].Clear();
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
            lanes[(int)item.Place.Lane].Add(item);
            if (item is { IsGoal: true, IsFriend: false } && (goal is null || Weight(item) < Weight(goal)))
                goal = item;
        }
        told = goal;
        for (int i = 0; i < lanes.Length; i++)
            Arrange(lanes[i], (RingLane)i, dt);
    }

    /// <summary>Among the enemies whom the mission is about, the nearest one is told about; who is told about stays so among equals.</summary>
    float Weight(ScreenRadarItem item) => item.MapItem!.distance * (item == told ? 0.8f : 1f);

    /// <summary>Where the arrow belongs. It fades before it goes to another side.</summary>
    void Choose(ScreenRadarItem item)
    {
        RingPlace place = item.Place;
        RingLane lane = LaneOf(item);
        if (item.isHide)
            place.Begin(lane);
        place.Leaving = lane != place.Lane;
        if (place.Leaving && item.View.Alpha <= 0f)
            place.Begin(lane);
        if (place.Leaving)
            return;
        (float first, float last) = Ends(lane);
        place.Wish = lane == RingLane.Foot ? Math.Clamp(item.Foot, first, last) : Along(MathF.Abs(item.Angle), first, last);
    }

    static RingLane LaneOf(ScreenRadarItem item)
    {
        if (item.IsBelow)
            return RingLane.Foot;
        if (!item.isHide && item.Place.Lane != RingLane.Foot && MathF.Abs(item.Angle) is <= Undecided or >= 180f - Undecided)
            return item.Place.Lane;
        return item.Angle < 0f ? RingLane.Left : RingLane.Right;
    }

    /// <summary>Degrees on the arc for an arrow that points so many degrees away from straight up.</summary>
    static float Along(float turn, float first, float last) =>
        turn < 90f ? first + turn * (90f - first) / 90f : 90f + (turn - 90f) * (last - 90f) / 90f;

    (float First, float Last) Ends(RingLane lane)
    {
        if (lane == RingLane.Foot)
            return (-FootSide, FootSide);
        FightPage.FighterMainFrame? page = FightMainPageLogic.Instance.page;
        bool overThumb = lane == RingLane.Right && page is { aeroGroup: { Visible: true, Alpha: > 0f } };
        float first = First;
        if (page is { pvpRoomInfo.Visible: true })
        {
            float high = (UiObject.Root.Height / 2f - page.pvpKillInfo.Y - BelowPlates) / half.Y;
            first = MathF.Max(first, MathF.Acos(Smooth.Clamp01(high)) * Space.ToDegrees);
        }
        return (first, overThumb ? LastAboveThumb : Last);
    }

    void Arrange(List<ScreenRadarItem> lane, RingLane which, float dt)
    {
        if (lane.Count == 0)
            return;
        Sort(lane, which);
        (float first, float last) = Ends(which);
        (float bare, float more) = Gaps(lane, which, words: true);
        crowded[(int)which] = bare + more > (last - first) * (crowded[(int)which] ? Roomy : 1f);
        if (crowded[(int)which])
            (bare, more) = Gaps(lane, which, words: false);
        // too many for the arc: they stand closer
        float closer = Smooth.Clamp01((last - first - more) / MathF.Max(bare, 1f));
        Spread(lane, closer, first, last - bare * closer - more);
        for (int i = 0; i < lane.Count; i++)
        {
            RingPlace place = lane[i].Place;
            place.Rank = i;
            place.Move(dt, Fastest / Way(which, place.Target).Length());
            lane[i].Stand(layer.Size / 2f + PointAt(which, place.At), Speaks(lane[i], !crowded[(int)which]), dt);
        }
    }

    bool Speaks(ScreenRadarItem item, bool words) => item.IsWanted || words && item.IsGoal && (item.IsFriend || item == told);

    /// <summary>In the order in which they stood, until one is well past the other.</summary>
    void Sort(List<ScreenRadarItem> lane, RingLane which)
    {
        lane.Sort(byRank);
        for (int i = 1; i < lane.Count; i++)
        {
            for (int j = i; j > 0 && IsPast(lane[j - 1], lane[j], which); j--)
                (lane[j - 1], lane[j]) = (lane[j], lane[j - 1]);
        }
    }

    bool IsPast(ScreenRadarItem before, ScreenRadarItem after, RingLane which)
    {
        float past = before.Place.Wish - after.Place.Wish;
        return past > 0f && (after.Place.IsNew || past * Way(which, after.Place.Wish).Length() > Past);
    }

    /// <summary>Fills in the gaps between neighbours, and returns their sum: what the arrows need, and what words and stars add.</summary>
    (float Bare, float More) Gaps(List<ScreenRadarItem> lane, RingLane which, bool words)
    {
        gaps.Clear();
        (float Bare, float More) sum = (0f, 0f);
        for (int i = 1; i < lane.Count; i++)
        {
            ScreenRadarItem above = lane[i - 1], below = lane[i];
            Vector2 way = Way(which, (above.Place.Wish + below.Place.Wish) / 2f);
            float step = way.Length(), need = Apart;
            bool speaks = Speaks(above, words);
            if (speaks || below.IsGoal || which == RingLane.Foot && Speaks(below, words))
            {
                float high = Apart + (speaks ? Words : 0f) + (below.IsGoal ? Star : 0f), wide = speaks || Speaks(below, words) ? BesideWords : Apart;
                need = MathF.Max(need, MathF.Min(high * step / MathF.Max(MathF.Abs(way.Y), 1e-3f), wide * step / MathF.Max(MathF.Abs(way.X), 1e-3f)));
            }
            gaps.Add((Apart / step, (need - Apart) / step));
            sum = (sum.Bare + gaps[^1].Bare, sum.More + gaps[^1].More);
        }
        return sum;
    }

    /// <summary>Each one as near to where it belongs as the gaps allow.</summary>
    /// <param name="closer">the share of the gaps that there is room for</param>
    /// <param name="last">for the first arrow, so that all others find room behind it</param>
    void Spread(List<ScreenRadarItem> lane, float closer, float first, float last)
    {
        blocks.Clear();
        float before = 0f;
        for (int i = 0; i < lane.Count; i++)
        {
            before += i > 0 ? gaps[i - 1].Bare * closer + gaps[i - 1].More : 0f;
            (float sum, int count) = (lane[i].Place.Wish - before, 1);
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
            float start = Math.Clamp(blocks[b].Sum / blocks[b].Count, first, MathF.Max(first, last));
            for (int i = 0; i < blocks[b].Count; i++, next++)
            {
                before += next > 0 ? gaps[next - 1].Bare * closer + gaps[next - 1].More : 0f;
                lane[next].Place.Target = start + before;
            }
        }
    }

    /// <summary>From the middle of the picture.</summary>
    Vector2 PointAt(RingLane lane, float at)
    {
        if (lane == RingLane.Foot)
            return new Vector2(at, UiObject.Root.Height / 2f - FromFoot);
        (float sin, float cos) = MathF.SinCos(at * Space.ToRadians);
        return new Vector2(lane == RingLane.Left ? -sin : sin, -cos) * half;
    }

    /// <summary>Logical pixels from one degree of an arc to the next.</summary>
    Vector2 Way(RingLane lane, float at)
    {
        if (lane == RingLane.Foot)
            return Vector2.UnitX;
        (float sin, float cos) = MathF.SinCos(at * Space.ToRadians);
        return new Vector2(cos, sin) * half * Space.ToRadians;
    }
}

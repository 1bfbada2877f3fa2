using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shares the picture among the markers: none stands on a panel, and no text on another. The unit that matters more speaks first, the
/// others wait until there is room.</summary>
/// <param name="texts">what the mission asks for, and what people say: nothing of any marker may cross it</param>
/// <param name="news">what is read in passing: only words wait for it</param>
sealed class MarkerRoom(IReadOnlyList<UiObject> texts, IReadOnlyList<UiObject> news, IReadOnlyList<UiObject> panels)
{
    const float Margin = 4f;

    /// <summary>Of the ring of the aim, with its marks.</summary>
    const float AimSize = 60f;

    /// <summary>A marker that has lost its text needs a little more room to get it back.</summary>
    const float Again = 8f;

    readonly List<TargetScreenInfo> order = [];

    /// <summary>First the aim and the arrows, which a frame may cross, then panels, then what is read, then news and other markers.</summary>
    readonly List<Rect> taken = [];

    /// <summary>Where the first three of them end.</summary>
    int arrowsEnd, panelsEnd, textsEnd;

    static readonly Comparison<TargetScreenInfo> byWeight = static (a, b) => Weight(a).CompareTo(Weight(b));

    public void Share(List<TargetScreenInfo> markers)
    {
        taken.Clear();
        if (FightMainPageLogic.Instance.aimCtrl is { } aim)
            taken.Add(new Rect(aim.ReticlePos.X - AimSize / 2f, aim.ReticlePos.Y - AimSize / 2f, AimSize, AimSize));
        IReadOnlyList<ScreenRadarItem> arrows = RadarMap.Instance.Arrows;
        for (int i = 0; i < arrows.Count; i++)
        {
            if (!arrows[i].isHide)
                taken.Add(arrows[i].Area);
        }
        arrowsEnd = taken.Count;
        Take(panels);
        panelsEnd = taken.Count;
        Take(texts);
        textsEnd = taken.Count;
        Take(news);
        order.Clear();
        for (int i = 0; i < markers.Count; i++)
        {
            if (!markers[i].IsParked)
                order.Add(markers[i]);
        }
        order.Sort(byWeight);
        for (int i = 0; i < order.Count; i++)
            Place(order[i]);
        for (int i = 0; i < order.Count; i++)
            PlaceHint(order[i]);
    }

    void Take(IReadOnlyList<UiObject> parts)
    {
        for (int i = 0; i < parts.Count; i++)
        {
            if (parts[i].IsShown)
                taken.Add(parts[i].Bounds.Grow(Margin));
        }
    }

    void Place(TargetScreenInfo marker)
    {
        Rect frame = marker.FrameArea;
        marker.Covered = Meets(frame, textsEnd, arrowsEnd)
            || marker.IsGoal && Meets(marker.StarArea, textsEnd, panelsEnd)
            || marker.LockShown == MisLockState.locked && Meets(marker.TagArea, textsEnd, panelsEnd);
        if (marker.Covered)
            return;
        if (marker.WantsWords)
        {
            Rect words = marker.WordsArea;
            // at the edge of the picture words would be cut off, and an arrow points there already
            bool leaves = marker.radarItem is { isHide: false };
            // a wanted target has its text before a panel or an arrow, too, but not across another text; a guarded friend has it across those of others
            marker.GiveWay(leaves || Meets(marker.Silent ? words.Grow(Again) : words,
                marker.IsGuarded ? textsEnd : taken.Count, marker.IsWanted || marker.IsGuarded ? panelsEnd : 0));
            if (!marker.Silent)
                taken.Add(words);
        }
        taken.Add(frame);
        if (marker.LockShown == MisLockState.locked)
            taken.Add(marker.TagArea);
    }

    /// <summary>Who it is comes before what to do with it.</summary>
    void PlaceHint(TargetScreenInfo marker)
    {
        if (marker.Covered || !marker.WantsHint)
            return;
        Rect hint = marker.HintArea;
        // its own words stand right above it, and what is looked at stands in the aim
        marker.Unhinted = Meets(marker.Unhinted ? new Rect(hint.X - Again, hint.Y, hint.Width + 2f * Again, hint.Height + Again) : hint, taken.Count,
            arrowsEnd);
        if (!marker.Unhinted)
            taken.Add(hint);
    }

    bool Meets(Rect area, int end, int first = 0)
    {
        for (int i = first; i < end; i++)
        {
            Rect other = taken[i];
            if (area.X < other.Right && other.X < area.Right && area.Y < other.Bottom && other.Y < area.Bottom)
                return true;
        }
        return false;
    }

    /// <summary>The least comes first, among equals the nearest. Who speaks goes on while another one is hardly nearer.</summary>
    static float Weight(TargetScreenInfo marker)
    {
        const float Farthest = 1e5f, GoesOn = 0.9f;
        float rank = marker.LockShown == MisLockState.locked ? 0f : marker.IsWanted ? 1f : marker.IsGuarded ? 2f : marker.IsGoal ? 3f : 4f;
        return rank + MathF.Min(marker.Distance * (marker.Silent ? 1f : GoesOn) / Farthest, 0.99f);
    }
}

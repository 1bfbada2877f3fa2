using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Lays out the markers on the screen, so that none covers a panel and no text covers another. Markers of more important units get their text first,
/// the others wait until there is room.</summary>
/// <param name="texts">texts of the mission and of its dialogue, which no part of a marker may cover</param>
/// <param name="news">short messages, which frames may cover but texts may not</param>
sealed class MarkerRoom(IReadOnlyList<UiObject> texts, IReadOnlyList<UiObject> news, IReadOnlyList<UiObject> panels)
{
    const float Margin = 4f;

    /// <summary>Size of the crosshair with its marks.</summary>
    const float AimSize = 60f;

    /// <summary>Extra room that a marker needs before its hidden text is shown again, so that it does not flicker.</summary>
    const float Again = 8f;

    readonly List<TargetScreenInfo> order = [];

    /// <summary>Areas that are taken, in this order: crosshair and arrows (which a frame may cross), panels, texts, then short messages and the markers
    /// laid out so far.</summary>
    readonly List<Rect> taken = [];

    /// <summary>Ends of the first three groups in <see cref="taken"/>.</summary>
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
            // the stick and the buttons for fingers are there for everybody, but transparent while the player steers with something else
            if (parts[i] is { IsShown: true, FullAlpha: > 0f })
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
            // at the edge of the screen the text would be cut off, and an arrow points to the unit already
            bool leaves = marker.radarItem is { isHide: false };
            // the text of a wanted target may cover panels and arrows, but no other text; that of a guarded friend may cover those of other markers, too
            marker.GiveWay(leaves || Meets(marker.Silent ? words.Grow(Again) : words,
                marker.IsGuarded ? textsEnd : taken.Count, marker.IsWanted || marker.IsGuarded ? panelsEnd : 0));
            if (!marker.Silent)
                taken.Add(words);
        }
        taken.Add(frame);
        if (marker.LockShown == MisLockState.locked)
            taken.Add(marker.TagArea);
    }

    /// <summary>Places the hint of what to do with a unit, after the names of all units have got their room.</summary>
    void PlaceHint(TargetScreenInfo marker)
    {
        if (marker.Covered || !marker.WantsHint)
            return;
        Rect hint = marker.HintArea;
        // the marker's own text stands right above the hint, and a unit that the player looks at lies under the crosshair: both are allowed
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

    /// <summary>Sort key: lower values come first, and the nearer of two equal units. A marker that shows its text keeps its place until another unit is
    /// clearly nearer.</summary>
    static float Weight(TargetScreenInfo marker)
    {
        const float Farthest = 1e5f, GoesOn = 0.9f;
        float rank = marker.LockShown == MisLockState.locked ? 0f : marker.IsWanted ? 1f : marker.IsGuarded ? 2f : marker.IsGoal ? 3f : 4f;
        return rank + MathF.Min(marker.Distance * (marker.Silent ? 1f : GoesOn) / Farthest, 0.99f);
    }
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shares the picture among the markers: none stands on a panel, and no text on another. The unit that matters more speaks first.</summary>
/// <param name="goals">what the mission asks for: nothing of any marker may cross it</param>
sealed class MarkerRoom(UiObject goals, IReadOnlyList<UiObject> panels)
{
    const float Margin = 4f;

    /// <summary>A marker that has lost its text needs a little more room to get it back.</summary>
    const float Again = 8f;

    /// <summary>Besides the chosen one and those that the mission is about, only so many enemies are marked.</summary>
    const int MostEnemies = 3;

    /// <summary>Closer than this share of the larger frame two units stand in one place, and the first has the only mark. A unit that has lost its
    /// mark needs more.</summary>
    const float Together = 0.33f, Apart = 0.5f;

    readonly List<TargetScreenInfo> order = [];
    int enemies, panelPlaces;
    readonly List<Rect> taken = [], frames = [];

    static readonly Comparison<TargetScreenInfo> byWeight = static (a, b) => Weight(a).CompareTo(Weight(b));

    public void Share(List<TargetScreenInfo> markers)
    {
        taken.Clear();
        frames.Clear();
        for (int i = 0; i < panels.Count; i++)
        {
            if (panels[i].IsShown)
                taken.Add(panels[i].Bounds.Grow(Margin));
        }
        panelPlaces = taken.Count;
        if (goals.IsShown)
            taken.Add(goals.Bounds.Grow(Margin));
        int fixedPlaces = taken.Count;
        order.Clear();
        for (int i = 0; i < markers.Count; i++)
        {
            if (!markers[i].IsParked)
                order.Add(markers[i]);
        }
        order.Sort(byWeight);
        enemies = 0;
        for (int i = 0; i < order.Count; i++)
            Place(order[i], fixedPlaces);
        for (int i = 0; i < order.Count; i++)
            PlaceHint(order[i]);
    }

    void Place(TargetScreenInfo marker, int fixedPlaces)
    {
        Rect frame = marker.FrameArea;
        bool many = marker is { playerType: PlayerType.Enemy, IsWanted: false, IsGoal: false } && ++enemies > MostEnemies;
        marker.Covered = many || marker.radarItem is { IsOut: true } || Meets(frame, fixedPlaces)
            || marker.IsGoal && Meets(marker.StarArea, fixedPlaces, panelPlaces)
            || marker.LockShown == MisLockState.locked && Meets(marker.TagArea, fixedPlaces, panelPlaces)
            || IsRepeated(frame, marker.Covered);
        if (marker.Covered)
            return;
        frames.Add(frame);
        if (marker.WantsWords)
        {
            Rect words = marker.WordsArea;
            // a wanted target has its text before a panel, too, but not across another text; a guarded friend has it across those of other units
            marker.Silent = Meets(marker.Silent ? words.Grow(Again) : words, marker.IsGuarded ? fixedPlaces : taken.Count,
                marker.IsWanted || marker.IsGuarded ? panelPlaces : 0);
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
        // its own words stand right above it
        marker.Unhinted = Meets(marker.Unhinted ? new Rect(hint.X - Again, hint.Y, hint.Width + 2f * Again, hint.Height + Again) : hint, taken.Count);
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

    bool IsRepeated(Rect frame, bool before)
    {
        for (int i = 0; i < frames.Count; i++)
        {
            float room = MathF.Max(frame.Width, frames[i].Width) * (before ? Apart : Together);
            if (Vector2.DistanceSquared(frames[i].Centre, frame.Centre) < room * room)
                return true;
        }
        return false;
    }

    /// <summary>The least comes first, among equals the nearest. Of the parts of a ship far away, the one that missiles see speaks.</summary>
    static float Weight(TargetScreenInfo marker)
    {
        const float Farthest = 1e5f;
        float rank = marker.LockShown == MisLockState.locked ? 0f : marker.IsWanted ? 1f : marker.IsGuarded ? 2f : 3f;
        return rank + MathF.Min(marker.Distance / Farthest, 0.99f);
    }
}

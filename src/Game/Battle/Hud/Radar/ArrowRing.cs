using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Puts the arrows to units out of view on two arcs at the sides of the picture, clear of the aim, the player's plane
/// and the panels. Units in one direction share an arrow and a number.</summary>
sealed class ArrowRing(UiComponent layer)
{
    /// <summary>From the edges of the picture to the arcs.</summary>
    const float FromSide = 170f, FromTop = 112f;

    /// <summary>The arcs begin and end so many degrees from the top; between them messages come and the player's plane flies.</summary>
    const float First = 24f, Last = 138f;

    /// <summary>On the right it ends so early while the button for manoeuvres stands below.</summary>
    const float LastAboveThumb = 108f;

    /// <summary>Arrows to what lies below stand so far above the edge, between messages and speech, and at most so far from the middle:
    /// there the buttons begin.</summary>
    const float FromFoot = 72f, FootSide = 200f;

    /// <summary>An arrow that points almost straight up or down keeps its side for so long.</summary>
    const float Undecided = 12f;

    /// <summary>Logical pixels between two arrows: bare ones, one with words below, and two with words and stars. Once together they stay so a little
    /// longer.</summary>
    const float Apart = 46f, WordsApart = 58f, StarsApart = 78f, Longer = 14f;

    /// <summary>How strong the nearest arrow, the others, and those to friends are.</summary>
    const float Strongest = 1f, Strong = 0.85f, Quiet = 0.6f;

    /// <summary>More arrows than these no longer tell the player where to turn.</summary>
    const int Most = 4;

    readonly List<ScreenRadarItem> order = [];
    readonly List<(ScreenRadarItem Item, Vector2 Place, int Count)> shown = [];

    static readonly Comparison<ScreenRadarItem> byWeight = static (a, b) => Weight(a).CompareTo(Weight(b));

    public void Arrange(List<ScreenRadarItem> items, float dt)
    {
        order.Clear();
        shown.Clear();
        for (int i = 0; i < items.Count; i++)
        {
            if (items[i].IsOut)
                order.Add(items[i]);
        }
        order.Sort(byWeight);
        for (int i = 0; i < order.Count; i++)
            Put(order[i]);
        bool goalTold = false;
        for (int i = 0; i < shown.Count; i++)
        {
            var (item, place, count) = shown[i];
            float strength = item.IsFriend && !item.IsGoal ? Quiet : i == 0 ? Strongest : Strong;
            // a friend whom the mission is about is never too many
            item.Stand(place, count, strength, speaks: item.IsWanted || item.IsGoal && (item.IsFriend || !goalTold), dt);
            goalTold |= item.IsGoal && !item.IsFriend;
        }
    }

    void Put(ScreenRadarItem item)
    {
        Vector2 place = PlaceOf(item);
        for (int i = 0; i < shown.Count; i++)
        {
            float room = RoomBetween(item, shown[i].Item) + (item.isHide ? Longer : 0f);
            if (Vector2.DistanceSquared(shown[i].Place, place) > room * room)
                continue;
            // friends are not counted among enemies
            if (shown[i].Item.MapItem!.Side == item.MapItem!.Side)
                shown[i] = shown[i] with { Count = shown[i].Count + 1 };
            item.Hide(true);
            return;
        }
        if (shown.Count < Most)
            shown.Add((item, place, 1));
        else
            item.Hide(true);
    }

    static float RoomBetween(ScreenRadarItem a, ScreenRadarItem b) =>
        a.IsGoal && b.IsGoal ? StarsApart : a.IsGoal || b.IsGoal || a.IsWanted || b.IsWanted ? WordsApart : Apart;

    /// <summary>The least comes first: whom the missiles are after, then what the mission is about, then the nearest enemy. Who is shown
    /// stays so among equals.</summary>
    static float Weight(ScreenRadarItem item)
    {
        float weight = item.MapItem!.distance * (item.isHide ? 1f : 0.8f);
        return item.IsWanted ? float.MinValue
            : item.IsGoal ? weight - RadarMap.radarRange
            : item.IsFriend ? weight + RadarMap.radarRange : weight;
    }

    /// <summary>In the layer, which is small and stands in the middle.</summary>
    Vector2 PlaceOf(ScreenRadarItem item)
    {
        float turn = MathF.Abs(item.Angle);
        if (item.Side == 0 || turn is > Undecided and < 180f - Undecided)
            item.Side = item.Angle < 0f ? -1 : 1;
        if (item.Foot is { } foot)
            return layer.Size / 2f + new Vector2(Math.Clamp(foot, -FootSide, FootSide), UiObject.Root.Height / 2f - FromFoot);
        bool overThumb = item.Side > 0 && FightMainPageLogic.Instance.page is { aeroGroup: { Visible: true, Alpha: > 0f } };
        float last = overThumb ? LastAboveThumb : Last;
        float along = turn < 90f ? First + turn * (90f - First) / 90f : 90f + (turn - 90f) * (last - 90f) / 90f;
        (float sin, float cos) = MathF.SinCos(along * Space.ToRadians);
        Vector2 half = UiObject.Root.Size / 2f - new Vector2(FromSide, FromTop);
        return layer.Size / 2f + new Vector2(item.Side * sin, -cos) * half;
    }
}

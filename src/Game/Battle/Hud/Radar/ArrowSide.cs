using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>One half of an <see cref="ArrowLine"/>: from the middle of the foot around the buttons to an arc at the side of the picture.</summary>
/// <param name="side">−1 is left</param>
sealed class ArrowSide(float side)
{
    /// <summary>From the edges of the picture to the arcs.</summary>
    const float FromSide = 170f, FromTop = 112f;

    /// <summary>The arcs begin so many degrees from the top; between them messages come and the player's plane flies.</summary>
    const float Top = 24f, Beside = 90f;

    /// <summary>In a battle between people they begin so far below the plates of the pilots.</summary>
    const float BelowPlates = 20f;

    /// <summary>On the right the arc ends so early while the button for manoeuvres stands below. Arrows pass it as if it were so narrow.</summary>
    const float BottomAboveThumb = 108f, Thumb = 30f;

    /// <summary>The foot's row stands so far above the edge, between messages and speech. Above its ends the line turns to the side.</summary>
    const float FromFoot = 72f;

    public const float Elbow = 50f;

    /// <summary>How far from the middle the row ends and the line turns, how far above the foot, and at how many degrees from the top the arc takes it up.
    /// Where the buttons for the speed are shown, it leaves room for them and for the words below the arrows.</summary>
    static readonly (float End, float Turn, float Rise, float Bottom) free = (250f, 285f, Elbow, 138f), besideButtons = (185f, 195f, 100f, 124f);

    /// <summary>Bends of an arc below and above its middle.</summary>
    const int Lower = 4, Upper = 8;

    /// <summary>The places where the arc begins and where it is level with the aim.</summary>
    const int Corner = 3, Level = Corner + Lower, Count = Level + Upper + 1;

    readonly Vector2[] points = new Vector2[Count];
    readonly float[] places = new float[Count];

    public static float Foot => UiObject.Root.Height / 2f - FromFoot;

    public float Length => places[^1];

    public void Lay(FightPage.FighterMainFrame? page, bool aboveThumb)
    {
        Vector2 half = UiObject.Root.Size / 2f - new Vector2(FromSide, FromTop);
        float top = Top;
        if (page is { pvpRoomInfo.Visible: true })
        {
            float high = (UiObject.Root.Height / 2f - page.pvpKillInfo.Y - BelowPlates) / half.Y;
            top = MathF.Max(top, MathF.Acos(Smooth.Clamp01(high)) * Space.ToDegrees);
        }
        (float end, float turnAt, float rise, float bottom) = side > 0f && page is { speedCtrlGroup.Visible: true } and ({ _speedUp.Alpha: > 0f } or { _speedDown.Alpha: > 0f })
            ? besideButtons : free;
        points[0] = new Vector2(0f, Foot);
        points[1] = new Vector2(side * end, Foot);
        points[2] = new Vector2(side * turnAt, Foot - rise);
        for (int i = Corner; i < Count; i++)
        {
            float turn = i < Level
                ? Smooth.Lerp(aboveThumb ? BottomAboveThumb : bottom, Beside, (i - Corner) / (float)Lower)
                : Smooth.Lerp(Beside, top, (i - Level) / (float)Upper);
            (float sin, float cos) = MathF.SinCos(turn * Space.ToRadians);
            points[i] = new Vector2(side * sin, -cos) * half;
        }
        for (int i = 1; i < Count; i++)
            places[i] = places[i - 1] + (aboveThumb && i == Corner ? Thumb : Vector2.Distance(points[i - 1], points[i]));
    }

    /// <summary>What lies below has its arrow at the foot, and what lies behind at the lower end of the arc.</summary>
    public float PlaceOf(float turn) => turn < Beside ? Smooth.Lerp(Length, places[Level], turn / Beside)
        : turn < ScreenRadarItem.Behind ? Smooth.Lerp(places[Level], places[Corner], (turn - Beside) / (ScreenRadarItem.Behind - Beside))
        : Smooth.Lerp(places[Corner], 0f, (turn - ScreenRadarItem.Behind) / (180f - ScreenRadarItem.Behind));

    public Vector2 PointAt(float place)
    {
        int i = BendBefore(place);
        return Vector2.Lerp(points[i], points[i + 1], Smooth.InverseLerp(places[i], places[i + 1], place));
    }

    /// <summary>Away from the foot.</summary>
    public Vector2 WayAt(float place)
    {
        int i = BendBefore(place);
        return Vector2.Normalize(points[i + 1] - points[i]);
    }

    int BendBefore(float place)
    {
        int i = 0;
        while (i < Count - 2 && places[i + 1] < place)
            i++;
        return i;
    }
}

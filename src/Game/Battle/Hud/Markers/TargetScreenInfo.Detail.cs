using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>How much a marker tells. A locked unit has its frame, name, distance and hull; the others have a small mark
/// that grows as they come near, and say how far they are.</summary>
public sealed partial class TargetScreenInfo
{
    const float WholeFrame = 64f, NearFrame = 40f, FarFrame = 24f;
    const float Near = 300f, Far = 1500f, SpeaksWithin = 1100f, FriendSpeaksWithin = 500f;
    const float FadeTime = 0.15f;

    /// <summary>Heights of a line of text, and of the hull's bar with its gap.</summary>
    const float Line = 18f, Bar = 11f;

    const float WordGap = 6f;

    /// <summary>So close to the aim all texts stand on the far side of the frame.</summary>
    static readonly Vector2 besideAim = new(95f, 100f);

    UiImage? mark;
    float whole, nameShown, distanceShown, hintShown, frame, wordsWidth;
    bool above, together, isChosen;

    /// <summary>The player is after it, or his missiles are.</summary>
    internal bool IsWanted => isChosen || LockShown is MisLockState.locking or MisLockState.locked;

    /// <summary>A panel lies over the unit, or an arrow points to it.</summary>
    internal bool Covered { get; set; }

    /// <summary>Others need the room for their texts.</summary>
    internal bool Silent { get; set; }

    /// <summary>What the player has to do with it stands below, unless others need the room.</summary>
    internal bool Unhinted { get; set; }

    internal bool WantsHint => markerCom.discoveryText.Visible;

    internal Rect HintArea => AreaOf(markerCom.discoveryText);

    /// <summary>To the player.</summary>
    internal float Distance { get; private set; } = float.MaxValue;

    internal bool WantsWords => NameWanted || DistanceWanted;

    internal Rect FrameArea => Around(markerCom.Position + markerCom.Size / 2f, new Vector2(frame));

    internal Rect WordsArea
    {
        get
        {
            Vector2 middle = markerCom.Position + markerCom.Size / 2f;
            float width = wordsWidth + 2f * WordGap;
            return new Rect(middle.X - width / 2f, markerCom.Y + markerCom.nameText.Y, width, Line);
        }
    }

    internal Rect StarArea => AreaOf(markerCom.goalMark);

    /// <summary>Where it says that it is locked.</summary>
    internal Rect TagArea => AreaOf(markerCom.lockedText);

    /// <summary>The mission is about it.</summary>
    internal bool IsGoal => markerCom.goalMark.Visible;

    bool IsFriend => playerType == PlayerType.Friend;

    /// <summary>The mission is about this friend: who he is, where and how, is always told.</summary>
    internal bool IsGuarded => IsFriend && IsGoal;

    bool NameWanted => markerCom.nameText.Text.Length > 0 && (IsWanted || markerCom.goalMark.Visible || IsFriend && Distance < FriendSpeaksWithin);

    bool DistanceWanted => IsWanted || IsGuarded || !IsFriend && Distance < SpeaksWithin;

    void StartQuiet()
    {
        (whole, nameShown, distanceShown, hintShown, above, together, isChosen, Covered, Silent, Unhinted) =
            (0f, 0f, 0f, 0f, false, false, false, false, false, false);
        Distance = float.MaxValue;
    }

    void ShowDetail(float dt)
    {
        float step = dt / FadeTime;
        whole = Move(whole, IsWanted || IsGuarded, step);
        nameShown = Move(nameShown, !Silent && NameWanted, step);
        distanceShown = Move(distanceShown, !Silent && DistanceWanted, step);
        markerCom.Alpha = Move(markerCom.Alpha, !Covered, step);
        hintShown = Move(hintShown, !Unhinted, step);
        markerCom.discoveryText.Alpha = hintShown;
        markerCom.nameText.Alpha = nameShown;
        markerCom.distanceText.Alpha = distanceShown;
        markerCom.hullGroup.Alpha = whole;
        markerCom.wordsPlate.Alpha = whole * MathF.Max(nameShown, distanceShown);
        markerCom.wordsPlate.Visible = markerCom.distanceText.Visible || markerCom.nameText.Text.Length > 0;
        float quiet = Smooth.Lerp(NearFrame, FarFrame, Smooth.InverseLerp(Near, Far, Distance));
        // whole pixels on both sides of the middle
        frame = 2f * MathF.Round(Smooth.Lerp(quiet, IsGuarded ? quiet : WholeFrame, whole) / 2f);
        if (mark is not null)
        {
            mark.Size = new Vector2(frame);
            mark.Position = (markerCom.Size - mark.Size) / 2f;
        }
        PlaceWords();
    }

    void PlaceWords()
    {
        ChooseSide();
        FightPage.TargetMarker m = markerCom;
        float middle = m.Width / 2f, edge = frame / 2f + 3f, side = above ? -1f : 1f;
        float bar = whole > 0f ? Bar : 0f, words = edge + bar + Line / 2f;
        m.hullGroup.Position = new Vector2(middle - m.hpBar.Width / 2f, middle + side * (edge + Bar / 2f) - m.hpBar.Height / 2f);
        // room for words that wait to be shown too, or they would come and go
        float name = nameShown > 0f || NameWanted ? m.nameText.TextWidth : 0f;
        float distance = m.distanceText.Visible && (distanceShown > 0f || DistanceWanted) ? m.distanceText.TextWidth : 0f;
        wordsWidth = name + distance + (name > 0f && distance > 0f ? WordGap : 0f);
        float left = MathF.Round(middle - wordsWidth / 2f), y = MathF.Round(middle + side * words - Line / 2f);
        m.nameText.Position = new Vector2(left, y);
        m.wordsPlate.Position = new Vector2(left - WordGap, y);
        m.wordsPlate.Width = wordsWidth + 2f * WordGap;
        m.distanceText.Position = new Vector2(left + wordsWidth - distance, y);
        float below = MathF.Round(middle + edge + (above || wordsWidth <= 0f ? 0f : bar + Line));
        m.strongholdText.Y = below;
        // not on the eye
        m.discoveryText.Width = MathF.Ceiling(m.discoveryText.TextWidth) + 2f * WordGap;
        m.discoveryText.Position =
            new Vector2(MathF.Round(middle - m.discoveryText.Width / 2f), MathF.Max(below, middle + m.discoveryProgress.Height / 2f + 2f));
        float locked = together ? side * (words + Line) : -side * (edge + Line / 2f);
        m.lockedText.Y = MathF.Round(middle + locked - Line / 2f);
        float over = (above ? bar + Line : 0f) + (m.lockedText.Visible && above == together ? Line : 0f);
        m.goalMark.Y = MathF.Min(middle - edge - over, m.neutralFrame.Visible ? m.neutralFrame.Y : middle) - m.goalMark.Height;
    }

    /// <summary>The ring of the aim must not cross the words.</summary>
    void ChooseSide()
    {
        const float Indifferent = 14f;
        if (!IsWanted || FightMainPageLogic.Instance.aimCtrl is not { } aim)
        {
            above = together = false;
            return;
        }
        Vector2 off = markerCom.Position + markerCom.Size / 2f - aim.ReticlePos;
        together = MathF.Abs(off.X) < besideAim.X && MathF.Abs(off.Y) < besideAim.Y;
        if (!together)
            above = false;
        else if (MathF.Abs(off.Y) > Indifferent)
            above = off.Y < 0f;
    }

    static float Move(float value, bool on, float step) => Space.MoveTowards(value, on ? 1f : 0f, step);

    Rect AreaOf(UiObject part) => new(markerCom.X + part.X, markerCom.Y + part.Y, part.Width, part.Height);

    static Rect Around(Vector2 middle, Vector2 size) => new(middle.X - size.X / 2f, middle.Y - size.Y / 2f, size.X, size.Y);
}

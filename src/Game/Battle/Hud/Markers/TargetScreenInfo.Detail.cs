using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Size and visibility of a marker's parts. Every marker has name, distance and hull. Those of near units are larger and clearer, and the player's
/// target stands out.</summary>
public sealed partial class TargetScreenInfo
{
    const float WholeFrame = 64f, NearFrame = 40f, FarFrame = 12f;

    /// <summary>Distance up to which a marker has its full size and opacity. At four times this distance half of them is left.</summary>
    const float Near = 300f;

    /// <summary>Opacity of the farthest markers: frames and texts.</summary>
    const float Faint = 0.4f, Legible = 0.7f;

    const float FadeTime = 0.15f;

    /// <summary>Seconds that a text stays hidden after another one has covered its place.</summary>
    const float Patience = 0.3f;

    /// <summary>Height of a line of text, and of the hull's bar with its gap: large and small.</summary>
    const float Line = 18f, Bar = 11f, SmallBar = 7f;

    const float LargeLetters = 14f, SmallLetters = 12f;

    const float WordGap = 6f;

    /// <summary>Distance from the crosshair below which all texts stand on the far side of the frame.</summary>
    static readonly Vector2 besideAim = new(95f, 100f);

    UiImage? mark;
    float whole, nameShown, distanceShown, hintShown, frame, wordsWidth;
    bool above, together, isChosen;
    double crossedAt;

    /// <summary>True for the unit that the player has selected, or that his missiles lock on.</summary>
    internal bool IsWanted => isChosen || LockShown is MisLockState.locking or MisLockState.locked;

    /// <summary>True while a panel covers the unit.</summary>
    internal bool Covered { get; set; }

    /// <summary>True while the text is hidden because other texts need its place, or needed it a moment ago. The delay keeps it from flickering.</summary>
    internal bool Silent { get; private set; }

    /// <summary>True while the hint below the marker is hidden, because others need its place.</summary>
    internal bool Unhinted { get; set; }

    internal bool WantsHint => markerCom.discoveryText.Visible;

    internal Rect HintArea => AreaOf(markerCom.discoveryText);

    /// <summary>Distance to the player.</summary>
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

    /// <summary>Area of the word that tells that the unit is locked.</summary>
    internal Rect TagArea => AreaOf(markerCom.lockedText);

    /// <summary>True for a unit that the mission is about.</summary>
    internal bool IsGoal => markerCom.goalMark.Visible;

    bool IsFriend => playerType == PlayerType.Friend;

    /// <summary>True for a friend that the mission is about. Name, place and hull of such a unit are always shown.</summary>
    internal bool IsGuarded => IsFriend && IsGoal;

    bool NameWanted => markerCom.nameText.Text.Length > 0;

    bool DistanceWanted => markerCom.distanceText.Visible;

    void StartQuiet()
    {
        (whole, nameShown, distanceShown, hintShown, above, together, isChosen, Covered, Silent, Unhinted) =
            (0f, 0f, 0f, 0f, false, false, false, false, false, false);
        (Distance, crossedAt) = (float.MaxValue, double.NegativeInfinity);
    }

    /// <param name="crossed">whether another text stands in the place of this marker's text</param>
    internal void GiveWay(bool crossed)
    {
        if (crossed)
            crossedAt = Clock.Time;
        Silent = crossed || !IsWanted && Clock.Time < crossedAt + Patience;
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
        float near = MathF.Sqrt(Near / MathF.Max(Near, Distance));
        float strength = Smooth.Lerp(Smooth.Lerp(Faint, 1f, near), 1f, whole);
        markerCom.lockableGroup.Alpha = strength;
        // texts stay clearer than frames, because faint letters are hard to read
        float legible = Smooth.Lerp(Legible, 1f, strength);
        markerCom.nameText.Alpha = nameShown * legible;
        markerCom.distanceText.Alpha = distanceShown * legible;
        markerCom.wordsPlate.Alpha = whole * MathF.Max(nameShown, distanceShown);
        markerCom.wordsPlate.Visible = markerCom.distanceText.Visible || markerCom.nameText.Text.Length > 0;
        SetLetters(whole > 0f ? LargeLetters : SmallLetters);
        float quiet = Smooth.Lerp(FarFrame, NearFrame, near);
        // an even number, so that both sides of the middle are whole pixels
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
        float bar = m.hpBar.Visible ? Smooth.Lerp(SmallBar, Bar, whole) : 0f, words = edge + bar + Line / 2f;
        m.hpBar.Size = new Vector2(frame + 4f * whole, whole > 0f ? 4f : 3f);
        m.shieldFrame.Width = m.shieldImage.Width = m.hpBar.Width;
        m.hullGroup.Position = new Vector2(middle - m.hpBar.Width / 2f, MathF.Round(middle + side * (edge + bar / 2f) - m.hpBar.Height / 2f));
        // hidden words keep their room, or they would appear and vanish in turns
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
        // below the eye that shows how far the unit is discovered
        m.discoveryText.Width = MathF.Ceiling(m.discoveryText.TextWidth) + 2f * WordGap;
        m.discoveryText.Position =
            new Vector2(MathF.Round(middle - m.discoveryText.Width / 2f), MathF.Max(below, middle + m.discoveryProgress.Height / 2f + 2f));
        float locked = together ? side * (words + Line) : -side * (edge + Line / 2f);
        m.lockedText.Y = MathF.Round(middle + locked - Line / 2f);
        float over = (above ? bar + Line : 0f) + (m.lockedText.Visible && above == together ? Line : 0f);
        m.neutralFrame.Y = MathF.Round(middle - edge - m.sideImage.Height - over);
        m.goalMark.Y = MathF.Min(middle - edge - over, m.neutralFrame.Visible ? m.neutralFrame.Y : middle) - m.goalMark.Height;
    }

    /// <summary>Puts the texts above or below the frame, away from the crosshair.</summary>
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

    void SetLetters(float size)
    {
        if (markerCom.nameText.Style.Size == size)
            return;
        markerCom.nameText.Style = markerCom.nameText.Style with { Size = size };
        markerCom.distanceText.Style = markerCom.distanceText.Style with { Size = size };
    }

    static float Move(float value, bool on, float step) => Space.MoveTowards(value, on ? 1f : 0f, step);

    Rect AreaOf(UiObject part) => new(markerCom.X + part.X, markerCom.Y + part.Y, part.Width, part.Height);

    static Rect Around(Vector2 middle, Vector2 size) => new(middle.X - size.X / 2f, middle.Y - size.Y / 2f, size.X, size.Y);
}

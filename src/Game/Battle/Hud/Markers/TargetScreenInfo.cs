/*
 * Keeps a marker over its unit and up to date. Init prepares the lock animations and buff icons of
 * a view; SetInfo then ties the marker to a unit and clears what an earlier one left, and only
 * after that can an arrow be attached. Read copies the unit's state into the view, while
 * OnLateUpdate moves or parks the marker and refreshes distance and details. MarkerRoom uses
 * IsParked, Distance and LockShown to choose and sort the markers it lays out.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The marker of a unit on the screen: name, distance, hull, and the frame that closes while it is locked.</summary>
public sealed partial class TargetScreenInfo : Component
{
    /// <summary>
    /// The number of points matters only to the curved path, the sweeps only to the straight ones.
    /// A corner starts 150 outside its place for a target at distance 50, 50 at 1250, and so 100 at
    /// 650.
    /// </summary>
    const int LockPoints = 8;
    const float NearSweep = 150f, FarSweep = 50f;

    /// <summary>Seconds between two updates of the distance. A number that changes faster cannot be read.</summary>
    const float DistanceInterval = 0.2f;

    /// <summary>Share of white in the colour of texts, because the plain colour of the enemy is hard to read over the sea.</summary>
    const float LetterLight = 0.4f;

    FightPage.TargetMarker markerCom = null!;
    SceneObject? target;
    UnitSpecificType specificType;
    TargetLockAni[] lockAnis = [];
    /// <summary>
    /// Entry of lockAnis that fits the kind of unit, or null for a kind without a lock animation.
    /// </summary>
    TargetLockAni? lockAni;
    TeamBuffIcons buffs = null!;
    double nextDistance;
    /// <summary>
    /// Values of isHpHidden and isOffRadar at the last Read, which acts only when they change.
    /// </summary>
    bool hullHidden, offRadar;

    public FightPage.TargetMarker View => markerCom;

    public SceneObject? Target => target;

    public PlayerType playerType { get; private set; }

    public InvisibleState invisibleState { get; private set; }

    /// <summary>Arrow that points to the unit while it is outside of the screen.</summary>
    public ScreenRadarItem? radarItem { get; set; }

    /// <summary>True while the marker is hidden because its unit is not on the screen.</summary>
    internal bool IsParked { get; private set; } = true;

    /// <summary>
    /// Starts as true and keeps its last value while there is no arrow with a map item to measure
    /// by.
    /// </summary>
    public bool inRadarRange { get; private set; } = true;

    /// <summary>Progress of the player's missiles in locking on this unit.</summary>
    public MisLockState LockShown { get; private set; }

    public void Init(FightPage.TargetMarker component)
    {
        markerCom = component;
        lockAnis = [Animate(component.enemyLockAni, AniType.Curve), Animate(component.groundLockAni, AniType.Straight),
            Animate(component.strongholdLockAni, AniType.Straight)];
        buffs = new TeamBuffIcons(component.buffList);
        component.invisibleText.Text = I18n.Translate("battle/invisible");
    }

    /// <summary>
    /// The old arrow is dropped before SetBlood and SetTeamBuff run, or it would receive the new
    /// unit's values. The side is stored before SetBlood as well, which takes the bar's colour from
    /// it.
    /// </summary>
    public void SetInfo(SceneObject unit, PlayerType side, string name, UnitSpecificType kind, UnitType type, bool goal)
    {
        (target, playerType, specificType) = (unit, side, kind);
        (radarItem, inRadarRange, invisibleState, nextDistance, hullHidden, offRadar) = (null, true, InvisibleState.visible, 0, false, false);
        FightPage.TargetMarker m = markerCom;
        m.Visible = m.lockableGroup.Visible = true;
        m.invisibleGroup.Visible = m.discoveryIcon.Visible = m.discoveryText.Visible = false;
        m.discoveryProgress.FillAmount = 0f;
        m.goalMark.Visible = goal;
        m.strongholdText.Visible = kind == UnitSpecificType.Stronghold;
        // Out of sight until OnLateUpdate finds the unit on the screen; until then MarkerRoom
        // gives the marker no place.
        m.Position = OnScreen.Parked;
        IsParked = true;
        ChooseStyle(kind, side == PlayerType.Enemy);
        m.nameText.Text = name;
        m.hpBar.Visible = kind is not (UnitSpecificType.Stronghold or UnitSpecificType.Lighthouse or UnitSpecificType.Waymark);
        SetBlood(1f);
        if (RadarMap.ColourOf(side) is { } colour)
        {
            m.sideImage.Colour = colour;
            m.nameText.Colour = m.invisibleText.Colour = Colour.Lerp(colour, Colour.White, LetterLight);
        }
        SetTeamBuff([]);
        StartQuiet();
        // Has to follow ChooseStyle, because it hides the frame of the current lockAni. It does
        // not touch LockShown, which is therefore reset separately.
        HideLockFrame();
        LockShown = MisLockState.unlock;
    }

    public void SetName(string name) => markerCom.nameText.Text = name;

    /// <summary>
    /// The share runs from 0 to 1, but the bar's Value is in percent: 30 of 120 points give 0.25, a
    /// Value of 25 and a fill of 0.25.
    /// </summary>
    public void SetBlood(float share)
    {
        radarItem?.SetBlood(share);
        markerCom.hpBar.Value = share * 100f;
        markerCom.hpBar.hpBarImage.FillAmount = share;
        if (RadarMap.ColourOf(playerType) is { } colour)
            markerCom.hpBar.hpBarImage.Colour = colour;
    }

    public void SetShield(float share)
    {
        markerCom.shieldImage.FillAmount = share;
        markerCom.shieldFrame.Visible = share > 0f;
    }

    public void SetTeamBuff(Dictionary<string, int> levels)
    {
        radarItem?.SetTeamBuff(levels);
        buffs.Show(levels);
    }

    public void SetGoals(bool on) => markerCom.goalMark.Visible = on;

    /// <summary>Nothing in the game calls it.</summary>
    public void SetLock(bool on)
    {
        if (target?.Get<MisLockTgtBehaviour>() is { } unit)
            unit.CanBeAttacked = !on;
    }

    /// <summary>Updates the marker with the unit's present state.</summary>
    public void Read(UnitBehaviour unit)
    {
        UnitAttribute own = unit.unitProperty;
        SetBlood(own.Hp / own.MaxHp);
        // Without a shield the maximum is 0, and 0 / 0 would give NaN instead of an empty shield.
        SetShield(own.MaxShield > 0f ? own.Shield / own.MaxShield : 0f);
        SetTeamBuff(unit.teamBuffs);
        // A missing or empty name leaves the present one in place.
        if (unit.GetMarkerName() is { Length: > 0 } name)
            SetName(name);
        SetGoals(unit.isGoal);
        SetMyGomVisible(!unit.isUnmarked);
        // Only a change is passed on, because the bar can also be hidden by the kind of unit or
        // during a search, and setting it at each call would undo that.
        if (unit.isHpHidden != hullHidden)
            SetBloodBarVisible(!(hullHidden = unit.isHpHidden));
        if (unit.isOffRadar != offRadar)
            SetScreenRadarItemVisible(!(offRadar = unit.isOffRadar));
        if (unit.invisibleState != invisibleState)
            Invisible(unit.invisibleState);
    }

    /// <summary>
    /// The distance goes with the bar, so a unit with a hidden hull does not tell its distance
    /// either.
    /// </summary>
    public void SetBloodBarVisible(bool on) => markerCom.hpBar.Visible = markerCom.distanceText.Visible = on;

    /// <summary>
    /// UpdatePosition also parks a marker that is switched off here, so it takes no room from
    /// others.
    /// </summary>
    public void SetMyGomVisible(bool on) => markerCom.Visible = on;

    public void SetScreenRadarItemVisible(bool on) => radarItem?.SetVisible(on);

    public void Invisible(InvisibleState state)
    {
        invisibleState = state;
        markerCom.invisibleGroup.Visible = state != InvisibleState.visible;
        ShowInvisibleHint();
    }

    protected override void OnLateUpdate()
    {
        // A lighthouse stays where SetInfo parked it, and before Init there is no view to move.
        if (specificType == UnitSpecificType.Lighthouse || markerCom is null)
            return;
        UpdatePosition();
        if (IsParked)
            return;
        if (Clock.Time >= nextDistance)
            ShowDistance();
        // Checked in each frame, because the player can select other missiles while the unit's
        // state stays the same.
        if (invisibleState != InvisibleState.visible)
            ShowInvisibleHint();
        // Comes after UpdatePosition, since the side for the texts depends on where the marker now
        // stands relative to the crosshair.
        ShowDetail(Clock.Delta);
    }

    void UpdatePosition()
    {
        if (radarItem?.MapItem is { } item)
            inRadarRange = item.distance <= RadarMap.radarRange;
        // The order matters: the target's position is read only once it is known to exist.
        if (!inRadarRange || !markerCom.Visible || !target.Exists() || !OnScreen.Find(BattleCamMgr.Instance.CurrentCamera, target.Position, out Vector2 point))
        {
            markerCom.Position = OnScreen.Parked;
            IsParked = true;
            return;
        }
        IsParked = false;
        // The point is meant for the marker's middle, but Position is its upper left corner. With
        // a width of 100, a point at x = 300.4 gives 250.4, rounded to the whole pixel 250.
        point -= markerCom.Size / 2;
        markerCom.Position = new Vector2(MathF.Round(point.X), MathF.Round(point.Y));
    }

    void ShowDistance()
    {
        // Returns before the next time is set, so without a player the old text stays and each
        // frame tries again.
        if (!FightUnitsInfo.Instance.Player.Exists())
            return;
        nextDistance = Clock.Time + DistanceInterval;
        // The target exists here, because OnLateUpdate stops earlier for a parked marker. The
        // value also decides size, opacity and rank of the marker, which thus change in steps of
        // DistanceInterval.
        Distance = Vector3.Distance(target!.Position, FightUnitsInfo.Instance.PlayerPosition);
        markerCom.distanceText.Text = Digits.Metres((int)MathF.Round(Distance));
    }

    /// <summary>Shows the word for an invisible unit, but not for friends, nor while the player's missiles can lock it.</summary>
    void ShowInvisibleHint() => markerCom.invisibleText.Visible =
        invisibleState == InvisibleState.invisible && playerType != PlayerType.Friend && !CanBeLockedNow;

    /// <summary>True while the selected missiles can lock invisible units.</summary>
    static bool CanBeLockedNow => TargetScreenInfoMgr.Instance.myPlaneBehaviour is { Destroyed: false, targetLockerManager: { } lockers }
        && lockers.nowTgtLocker?.LocksInvisible() == true;

    /// <summary>
    /// The animation is attached to the frame's own object, which lets FrameOf get from the
    /// animation back to the frame to show or hide it.
    /// </summary>
    static TargetLockAni Animate(UiComponent frame, AniType kind)
    {
        TargetLockAni made = frame.GetOrAdd<TargetLockAni>();
        made.Init(frame, kind, LockPoints, NearSweep, FarSweep);
        return made;
    }
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Arrow around the middle of the screen that points to a unit outside of it.</summary>
public sealed class ScreenRadarItem
{
    const float EdgeOfView = 0.45f, TurnTime = 0.35f, MoveTime = 0.3f, Near = 750f, FarScale = 0.75f;

    /// <summary>Smallest filling of the hull's bar that can still be seen.</summary>
    const float LeastFill = 0.15f;

    const float WordGap = 2f;

    /// <summary>Distance in metres from which on arrows are faintest, their opacity there, and how much fainter those to friends are.</summary>
    const float Far = 6000f, Faint = 0.5f, Quiet = 0.6f;

    readonly FightPage.EdgeIndicator mainView;
    readonly float restY;
    readonly TeamBuffIcons buffs;
    SceneObject? _srcTF, _targetTF;
    UnitBehaviour? unit;
    bool hiddenByOwner, isInvisible;
    float angle, angleVelocity, offsetVelocity;
    int metresShown = -1;

    internal ScreenRadarItem(FightPage.EdgeIndicator view)
    {
        (mainView, restY, buffs) = (view, view.arrowGroup.Y, new TeamBuffIcons(view.buffList));
    }

    public FightPage.EdgeIndicator View => mainView;

    /// <summary>Dot of the unit on the radar.</summary>
    public RadarMapItem? MapItem { get; private set; }

    public bool isHide => !mainView.Visible;

    /// <summary>True for the player's target. Its arrow shows the distance, too.</summary>
    public bool IsWanted { get; set; }

    /// <summary>Arrows with a smaller value are drawn above the others.</summary>
    internal float Depth => IsWanted ? 0f : MapItem!.distance;

    /// <summary>Area of the whole arrow on the page.</summary>
    internal Rect Area
    {
        get
        {
            Vector2 size = mainView.rim.Size, corner = mainView.rim.LocalToRoot(size / 2f) - size / 2f;
            return new Rect(corner.X, corner.Y, size.X, size.Y);
        }
    }

    public void SetSrcTF(SceneObject? from) => _srcTF = from;

    internal void SetData(SceneObject? from, SceneObject target, RadarMapItem item, PlaneType planeType)
    {
        (_srcTF, _targetTF, MapItem, unit) = (from, target, item, target.Get<UnitWrap>()?.unitAction);
        hiddenByOwner = isInvisible = IsWanted = false;
        string? icon = unit?.unitType switch
        {
            UnitType.RemotePlayerPlane or UnitType.AIPlane => planeType == PlaneType.Scout ? "icon:edge-scout" : "icon:edge-air",
            UnitType.AIGround => "icon:edge-ground",
            UnitType.AISea => "icon:edge-sea",
            _ => null,
        };
        if (icon is not null)
            mainView.rim.Url = mainView.icon.Url = mainView.hpFill.Url = icon;
        if (RadarMap.ColourOf(item.Side) is { } colour)
            mainView.icon.Colour = mainView.hpFill.Colour = colour;
        mainView.hpFill.FillAmount = 1f;
        SetTeamBuff([]);
        Hide(true);
    }

    public void SetBlood(float share) => mainView.hpFill.FillAmount = MathF.Max(LeastFill, share < 0.95f ? share * 0.85f : share);

    public void SetTeamBuff(Dictionary<string, int> levels) => buffs.Show(levels);

    public void SetVisible(bool on)
    {
        hiddenByOwner = !on;
        // a visible arrow appears by itself when the unit leaves the screen
        if (!on)
            Hide(true);
        MapItem?.Use(on);
    }

    public void Hide(bool on) => mainView.Visible = !on;

    public void Invisible(bool on) => isInvisible = on;

    internal void MyUpdate(float dt)
    {
        if (hiddenByOwner || !_srcTF.Exists() || !_targetTF.Exists() || !ShouldShow(out Vector3 seen))
        {
            Hide(true);
            return;
        }
        if (isHide)
        {
            // a new arrow starts at its final place instead of moving there
            (angle, angleVelocity, offsetVelocity) = (AngleTo(seen), 0f, 0f);
            mainView.arrowGroup.Y = restY - Away(seen.Z);
            Hide(false);
        }
        angle = Smooth.DampAngle(angle, AngleTo(seen), ref angleVelocity, TurnTime, dt);
        mainView.Rotation = angle;
        mainView.arrowGroup.Y = Smooth.Damp(mainView.arrowGroup.Y, restY - Away(seen.Z), ref offsetVelocity, MoveTime, dt);
        mainView.rim.Scale = mainView.icon.Scale = mainView.hpFill.Scale =
            new Vector2(Smooth.Lerp(1f, FarScale, Smooth.InverseLerp(Near, RadarMap.radarRange, MapItem!.distance)));
        mainView.goalMark.Visible = unit is { isGoal: true };
        // star and distance stay upright
        mainView.goalMark.Rotation = mainView.distance.Rotation = -angle;
        mainView.Alpha = Strength;
        Speak(IsWanted);
    }

    /// <summary>Opacity. Arrows to near enemies, to the player's target and to what the mission is about are the clearest.</summary>
    float Strength => IsWanted || unit is { isGoal: true } ? 1f
        : Smooth.Lerp(1f, Faint, Smooth.InverseLerp(Near, Far, MapItem!.distance)) * (MapItem.Side == PlayerType.Friend ? Quiet : 1f);

    void Speak(bool on)
    {
        mainView.distance.Visible = on;
        if (!on)
            return;
        ShowDistance();
        PlaceDistance();
    }

    void ShowDistance()
    {
        int metres = (int)MathF.Round(Vector3.Distance(_targetTF!.Position, FightUnitsInfo.Instance.PlayerPosition) / 10f) * 10;
        if (metres == metresShown)
            return;
        metresShown = metres;
        mainView.distance.Text = Digits.Metres(metres);
    }

    /// <summary>Places the distance below the arrow, towards the middle, with more room at the sides because the text is wider than high.</summary>
    void PlaceDistance()
    {
        UiText words = mainView.distance;
        UiObject above = mainView.buffList.ItemCount > 0 ? mainView.buffList : mainView.icon;
        (float sin, float cos) = MathF.SinCos(angle / Space.ToDegrees);
        float room = words.TextWidth * MathF.Abs(sin) + words.Height * MathF.Abs(cos);
        words.Y = above.Y + above.Height + (room - words.Height) / 2f + WordGap;
    }

    /// <param name="seen">position relative to the middle of the screen, in heights of the screen; z is the depth</param>
    bool ShouldShow(out Vector3 seen)
    {
        seen = default;
        if (MapItem!.distance > RadarMap.radarRange || isInvisible && MapItem.Side != PlayerType.Friend)
            return false;
        Camera camera = BattleCamMgr.Instance.CurrentCamera;
        seen = camera.ToViewport(_targetTF!.Position) - new Vector3(0.5f, 0.5f, 0f);
        bool shown = seen.Z < 0f || MathF.Abs(seen.X) > EdgeOfView || MathF.Abs(seen.Y) > EdgeOfView;
        seen.X *= camera.Aspect;
        return shown;
    }

    /// <summary>Angle in degrees clockwise from the top. For units behind the camera the arrow points down, to the side on which the turn is shorter,
    /// as on the radar.</summary>
    public static float AngleTo(Vector3 seen) => MathF.Atan2(seen.X, seen.Z > 0f ? seen.Y : seen.Y - 1f) * Space.ToDegrees;

    /// <summary>Distance of the arrow from the middle in logical pixels, by the unit's depth.</summary>
    static float Away(float ahead) => ahead switch { >= 500f => 140f, > 0f => 180f, > -500f => 160f, _ => 200f };
}

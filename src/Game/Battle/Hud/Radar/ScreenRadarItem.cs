using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>An arrow at the side of the picture, towards a unit that is outside of it.</summary>
public sealed class ScreenRadarItem
{
    const float EdgeOfView = 0.45f, TurnTime = 0.35f, FadeTime = 0.15f, Near = 750f, FarScale = 0.75f;

    /// <summary>An arrow to a unit so far away is as faint as any; friends are quieter than enemies.</summary>
    const float Far = 6000f, Faint = 0.5f, Quiet = 0.6f;

    /// <summary>Smallest share of the hull that can still be seen.</summary>
    const float LeastFill = 0.15f;

    /// <summary>Degrees from the top where the arrow to what lies straight behind stands: at the foot it would say that the unit is below.</summary>
    public const float Behind = 135f;

    readonly FightPage.EdgeIndicator mainView;
    SceneObject? _srcTF, _targetTF;
    UnitBehaviour? unit;
    bool hiddenByOwner, isInvisible;
    float angleVelocity;
    int metresShown = -1;
    readonly TeamBuffIcons buffs;

    internal ScreenRadarItem(FightPage.EdgeIndicator view)
    {
        mainView = view;
        buffs = new TeamBuffIcons(view.buffList);
    }

    public FightPage.EdgeIndicator View => mainView;

    /// <summary>The unit's dot.</summary>
    public RadarMapItem? MapItem { get; private set; }

    public bool isHide => !mainView.Visible;

    /// <summary>The player's missiles are after this unit.</summary>
    public bool IsWanted { get; set; }

    /// <summary>The mission is about this unit.</summary>
    internal bool IsGoal => unit is { isGoal: true };

    internal bool IsFriend => MapItem!.Side == PlayerType.Friend;

    /// <summary>The unit is out of the picture and may be pointed at.</summary>
    internal bool IsOut { get; private set; }

    /// <summary>To the unit: 0 is up, clockwise to 180, else negative.</summary>
    internal float Angle { get; private set; }

    internal bool IsBehind { get; private set; }

    /// <summary>Degrees from the top beyond which the arrow must not stand: the more the unit lies behind, the fewer.</summary>
    internal float Lowest { get; private set; }

    internal RingPlace Place { get; } = new();

    /// <summary>Of the whole picture.</summary>
    internal Rect Area
    {
        get
        {
            Vector2 corner = mainView.LocalToRoot(Vector2.Zero);
            if (!mainView.distance.Visible)
                return new Rect(corner.X, corner.Y, mainView.Width, mainView.Height);
            UiText words = mainView.distance;
            return new Rect(corner.X, corner.Y, MathF.Max(mainView.Width, words.X + (words.Width + words.TextWidth) / 2f),
                MathF.Max(mainView.Height, words.Y + words.Height));
        }
    }

    public void SetSrcTF(SceneObject? from) => _srcTF = from;

    internal void SetData(SceneObject? from, SceneObject target, RadarMapItem item, PlaneType planeType)
    {
        (_srcTF, _targetTF, MapItem, unit) = (from, target, item, target.Get<UnitWrap>()?.unitAction);
        hiddenByOwner = isInvisible = IsWanted = IsOut = false;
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
        // it appears by itself when the unit is out of view
        if (!on)
            Hide(true);
        MapItem?.Use(on);
    }

    public void Hide(bool on) => mainView.Visible = !on;

    public void Invisible(bool on) => isInvisible = on;

    internal void MyUpdate()
    {
        Vector3 seen = default;
        bool exists = !hiddenByOwner && _srcTF.Exists() && _targetTF.Exists();
        IsOut = exists && ShouldShow(out seen);
        if (!exists)
            Hide(true);
        // it fades while the unit comes into the picture
        if (!IsOut)
            return;
        IsBehind = seen.Z <= 0f;
        Lowest = IsBehind ? Smooth.Lerp(180f, Behind, 2f / MathF.Sqrt(1f + seen.X * seen.X + seen.Y * seen.Y)) : 180f;
        if (isHide)
        {
            // it begins where it belongs instead of sweeping in
            (Angle, angleVelocity) = (AngleTo(seen), 0f);
        }
        Angle = Smooth.DeltaAngle(0f, Smooth.DampAngle(Angle, AngleTo(seen), ref angleVelocity, TurnTime, mainView.Host.World.Clock.Delta));
    }

    /// <param name="middle">of the arrow</param>
    /// <param name="speaks">it says how far the unit is</param>
    /// <param name="beside">1 when that stands beside the arrow, 0 when it stands below</param>
    internal void Stand(Vector2 middle, bool speaks, float beside, float dt)
    {
        if (isHide)
        {
            mainView.Alpha = 0f;
            Hide(false);
        }
        mainView.Alpha = Space.MoveTowards(mainView.Alpha, Place.Leaving ? 0f : Strength, dt / FadeTime);
        Vector2 corner = middle - mainView.Size / 2f;
        mainView.Position = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        mainView.rim.Rotation = mainView.icon.Rotation = mainView.hpFill.Rotation = Angle;
        mainView.rim.Scale = mainView.icon.Scale = mainView.hpFill.Scale =
            new Vector2(Smooth.Lerp(1f, FarScale, Smooth.InverseLerp(Near, RadarMap.radarRange, MapItem!.distance)));
        mainView.goalMark.Visible = IsGoal;
        mainView.distance.Visible = speaks;
        if (!speaks)
            return;
        ShowDistance();
        UiText words = mainView.distance;
        var right = new Vector2(mainView.Width + (words.TextWidth - words.Width) / 2f, (mainView.Height - words.Height) / 2f);
        Vector2 place = Vector2.Lerp(new Vector2((mainView.Width - words.Width) / 2f, mainView.Height), right, beside);
        words.Position = new Vector2(MathF.Round(place.X), MathF.Round(place.Y));
    }

    /// <summary>The near ones speak loudest, and whom the player or the mission is after.</summary>
    float Strength => IsWanted || IsGoal ? 1f
        : Smooth.Lerp(1f, Faint, Smooth.InverseLerp(Near, Far, MapItem!.distance)) * (IsFriend ? Quiet : 1f);

    void ShowDistance()
    {
        int metres = (int)MathF.Round(Vector3.Distance(_targetTF!.Position, FightUnitsInfo.Instance.PlayerPosition) / 10f) * 10;
        if (metres == metresShown)
            return;
        metresShown = metres;
        mainView.distance.Text = Digits.Metres(metres);
    }

    /// <param name="seen">from the middle of the view, in heights of the picture; z is the depth</param>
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

    /// <summary>0 is up, clockwise. What lies behind is pointed at as on the radar: down, and to the side on which a turn is shorter.</summary>
    public static float AngleTo(Vector3 seen) => MathF.Atan2(seen.X, seen.Z > 0f ? seen.Y : seen.Y - 1f) * Space.ToDegrees;
}

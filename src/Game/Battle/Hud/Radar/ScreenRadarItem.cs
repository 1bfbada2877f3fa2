using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>An arrow at the side of the picture, towards a unit that is outside of it.</summary>
public sealed class ScreenRadarItem
{
    const float EdgeOfView = 0.45f, TurnTime = 0.35f, Wanted = 1.2f, FadeTime = 0.15f, Near = 750f;

    /// <summary>Smallest share of the hull that can still be seen.</summary>
    const float LeastFill = 0.15f;

    /// <summary>From the middle of the arrow to its number.</summary>
    const float Beside = 32f, CountSide = 22f;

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

    /// <summary>Where the unit would stand below the picture, from its middle in logical pixels, if it lies ahead: an arrow at the side
    /// would say that it is behind.</summary>
    internal float? Foot { get; private set; }

    /// <summary>Of the picture, where the arrow stands: 1 right, −1 left.</summary>
    internal int Side { get; set; }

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
        // it appears by itself when the unit is out of view
        Hide(true);
    }

    public void SetBlood(float share) => mainView.hpFill.FillAmount = MathF.Max(LeastFill, share < 0.95f ? share * 0.85f : share);

    public void SetTeamBuff(Dictionary<string, int> levels) => buffs.Show(levels);

    public void SetVisible(bool on)
    {
        hiddenByOwner = !on;
        Hide(!on);
        MapItem?.Use(on);
    }

    public void Hide(bool on) => mainView.Visible = !on;

    public void Invisible(bool on) => isInvisible = on;

    internal void MyUpdate()
    {
        Vector3 seen = default;
        bool was = IsOut;
        IsOut = !hiddenByOwner && _srcTF.Exists() && _targetTF.Exists() && ShouldShow(out seen);
        if (!IsOut)
        {
            Hide(true);
            return;
        }
        Foot = seen is { Z: > 0f, Y: < 0f } && MathF.Abs(seen.X) < -seen.Y ? seen.X * UiObject.Root.Height : null;
        if (!was)
        {
            // it begins where it belongs instead of sweeping in
            (Angle, angleVelocity, Side) = (AngleTo(seen), 0f, 0);
        }
        Angle = Smooth.DeltaAngle(0f, Smooth.DampAngle(Angle, AngleTo(seen), ref angleVelocity, TurnTime, mainView.Host.World.Clock.Delta));
    }

    /// <param name="place">of the arrow's middle</param>
    /// <param name="together">units that it stands for</param>
    /// <param name="strength">1 for the one that matters most</param>
    /// <param name="speaks">it says how far the unit is</param>
    internal void Stand(Vector2 place, int together, float strength, bool speaks, float dt)
    {
        if (isHide)
        {
            mainView.Alpha = 0f;
            Hide(false);
        }
        mainView.Alpha = MathF.Min(strength, mainView.Alpha + dt / FadeTime);
        Vector2 corner = place - mainView.Size / 2f;
        mainView.Position = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        float far = Smooth.InverseLerp(Near, RadarMap.radarRange, MapItem!.distance);
        mainView.rim.Rotation = mainView.icon.Rotation = mainView.hpFill.Rotation = Angle;
        mainView.rim.Scale = mainView.icon.Scale = mainView.hpFill.Scale = new Vector2(IsWanted ? Wanted : (1f - 0.25f * far) * (0.4f + 0.6f * strength));
        mainView.goalMark.Visible = IsGoal;
        mainView.distance.Visible = speaks;
        mainView.countGroup.Visible = together > 1 && !speaks;
        if (speaks)
            ShowDistance();
        if (together <= 1)
            return;
        mainView.count.Text = Digits.Of(together);
        mainView.countGroup.X = mainView.Width / 2f - CountSide / 2f - Side * Beside;
    }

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
    public static float AngleTo(Vector3 seen) => seen.Z > 0f
        ? MathF.Atan2(seen.X, seen.Y) * Space.ToDegrees
        : (seen.X < 0f ? -180f : 180f) - MathF.Atan(seen.X) * Space.ToDegrees;
}

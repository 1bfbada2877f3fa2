using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>An arrow about the middle of the view, towards a unit that is outside of it.</summary>
public sealed class ScreenRadarItem
{
    const float EdgeOfView = 0.45f, TurnTime = 0.35f, ShiftTime = 0.3f, Near = 750f;

    /// <summary>Smallest share of the hull that can still be seen.</summary>
    const float LeastFill = 0.15f;

    readonly FightPage.EdgeIndicator mainView;
    readonly float baseY;
    SceneObject? _srcTF, _targetTF;
    bool hiddenByOwner, isInvisible;
    float angle, angleVelocity, shift, shiftVelocity;
    string[] buffs = [];

    internal ScreenRadarItem(FightPage.EdgeIndicator view)
    {
        mainView = view;
        baseY = view.arrowGroup.Y;
        view.buffList.ItemRenderer = RenderBuffIcon;
        view.buffList.ItemCount = 0;
    }

    public FightPage.EdgeIndicator View => mainView;

    /// <summary>The unit's dot.</summary>
    public RadarMapItem? MapItem { get; private set; }

    public bool isHide => !mainView.Visible;

    public void SetSrcTF(SceneObject? from) => _srcTF = from;

    internal void SetData(SceneObject? from, SceneObject unit, RadarMapItem item, PlaneType planeType)
    {
        (_srcTF, _targetTF, MapItem) = (from, unit, item);
        hiddenByOwner = isInvisible = false;
        string? icon = unit.Get<UnitWrap>()?.unitAction.unitType switch
        {
            UnitType.RemotePlayerPlane or UnitType.AIPlane => planeType == PlaneType.Scout ? "icon:edge-scout" : "icon:edge-air",
            UnitType.AIGround => "icon:edge-ground",
            UnitType.AISea => "icon:edge-sea",
            _ => null,
        };
        if (icon is not null)
            mainView.icon.Url = mainView.hpFill.Url = icon;
        if (RadarMap.ColourOf(item.Side) is { } colour)
            mainView.icon.Colour = mainView.hpFill.Colour = colour;
        mainView.hpFill.FillAmount = 1f;
        SetTeamBuff([]);
        // it appears by itself when the unit is out of view
        Hide(true);
    }

    public void SetBlood(float share) => mainView.hpFill.FillAmount = MathF.Max(LeastFill, share < 0.95f ? share * 0.85f : share);

    public void SetTeamBuff(Dictionary<string, int> levels)
    {
        if (levels.Count == 0 && buffs.Length == 0)
            return;
        buffs = [.. levels.Keys];
        mainView.buffList.ItemCount = buffs.Length;
    }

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
        if (hiddenByOwner || TimeEx.IsPaused)
            return;
        Vector3 seen = default;
        bool shown = _srcTF.Exists() && _targetTF.Exists() && ShouldShow(out seen);
        if (shown && isHide)
        {
            // it begins where it belongs instead of sweeping in
            (angle, angleVelocity) = (AngleTo(seen), 0f);
            mainView.Rotation = angle;
            (shift, shiftVelocity) = (ShiftAt(seen.Z), 0f);
        }
        mainView.Visible = shown;
        if (!shown)
            return;
        float dt = mainView.Host.World.Clock.Delta;
        angle = Smooth.DampAngle(angle, AngleTo(seen), ref angleVelocity, TurnTime, dt);
        mainView.Rotation = angle;
        UpdateOffset(seen.Z, dt);
    }

    /// <param name="seen">from the middle of the view, turned round for what lies behind; z is the depth</param>
    bool ShouldShow(out Vector3 seen)
    {
        seen = default;
        if (MapItem!.distance > RadarMap.radarRange || isInvisible && MapItem.Side != PlayerType.Friend)
            return false;
        seen = BattleCamMgr.inst.CurrentCamera.ToViewport(_targetTF!.Position) - new Vector3(0.5f, 0.5f, 0f);
        if (seen.Z < 0f)
            seen = new Vector3(-seen.X, -seen.Y, seen.Z);
        return seen.Z < 0f || MathF.Abs(seen.X) > EdgeOfView || MathF.Abs(seen.Y) > EdgeOfView;
    }

    /// <summary>0 is up, clockwise.</summary>
    public static float AngleTo(Vector3 seen)
    {
        float r = MathF.Sqrt(seen.X * seen.X + seen.Y * seen.Y);
        float a = r < 1e-5f ? 0f : MathF.Asin(Math.Clamp(seen.X / r, -1f, 1f)) * Space.ToDegrees;
        float side = a > 0f ? 1f : -1f;
        if (seen.Y < 0f || seen.Z <= 0f && MathF.Abs(a) < 25f)
            return 180f * side - a;
        return seen.Z <= 0f && MathF.Abs(seen.Y) >= 0.1f ? 90f * side - a : a;
    }

    /// <summary>How far out the arrow stands: what is close stands out.</summary>
    static float ShiftAt(float depth) => depth >= 500f ? -140f : depth > 0f ? -180f : depth > -500f ? -160f : -200f;

    void UpdateOffset(float depth, float dt)
    {
        shift = Smooth.Damp(shift, ShiftAt(depth), ref shiftVelocity, ShiftTime, dt);
        if (MathF.Abs(baseY + shift - mainView.arrowGroup.Y) > 0.5f)
            mainView.arrowGroup.Y = baseY + shift;
        float far = Smooth.InverseLerp(Near, RadarMap.radarRange, MapItem!.distance);
        mainView.icon.Scale = mainView.hpFill.Scale = new Vector2(1f - 0.25f * far);
    }

    void RenderBuffIcon(int index, UiObject row)
    {
        if (TeamBuffDataMgr.GetInst().GetIcon(buffs[index]) is { } icon)
            ((FightPage.TeamBuffItem)row).iconLoader.Url = ResPaths.IconTeamBuff + icon;
    }
}

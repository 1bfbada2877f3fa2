/*
 * Places one unit's dot on the radar and measures how far away and in which direction the unit is.
 * SetData ties the dot to a unit; while isUsing is true, MyUpdate derives place, colour and turn
 * from the positions of source and target, until Leave drops the target. The view stays with the
 * dot, so SetData has to overwrite what an earlier unit left in it. ScreenRadarItem reads distance
 * and Side from here and switches the dot through Use.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>One dot on the radar.</summary>
public sealed class RadarMapItem
{
    const float Margin = 16f, FirstDistance = 7500f;

    readonly RadarMap radar;
    readonly FightPage.RadarDot mainView;
    readonly Vector2 usable, basePosition;
    SceneObject? source, target;
    UnitType _unitType;
    bool isInvisible;

    /// <param name="room">size of the radar's grid at its largest range</param>
    internal RadarMapItem(RadarMap radar, FightPage.RadarDot view, Vector2 room)
    {
        (this.radar, mainView) = (radar, view);
        // A room 200 wide leaves 184, so a dot moves at most 92 to either side of basePosition.
        usable = room - new Vector2(Margin);
        basePosition = view.Position;
    }

    public FightPage.RadarDot View => mainView;

    public PlayerType Side { get; private set; }

    public int UnitId { get; private set; }

    public bool isUsing { get; private set; }

    public bool selected { get; private set; }

    /// <summary>Horizontal distance to the player.</summary>
    public float distance { get; private set; }

    /// <summary>Direction of the unit, in degrees clockwise from the player's nose.</summary>
    public float rotateAngle { get; private set; }

    internal void SetData(SceneObject? from, SceneObject unit, UnitType type, PlayerType side, PlaneType planeType)
    {
        (source, target, _unitType, Side) = (from, unit, type, side);
        UnitId = unit.Id;
        (isUsing, isInvisible, distance) = (true, false, FirstDistance);
        mainView.icon.Url = type switch
        {
            UnitType.AIGround => "icon:blip-ground",
            UnitType.AISea => "icon:blip-sea",
            UnitType.Missile => "icon:blip-missile",
            _ => planeType == PlaneType.Scout ? "icon:blip-scout" : "icon:blip",
        };
        SetSelected(false);
        mainView.Visible = true;
        mainView.icon.Alpha = 1f;
        // The animation may still run from an earlier unit. Missiles don't play it again, so it
        // has to be brought to its end here.
        mainView.appear.Stop(toEnd: true);
        if (type != UnitType.Missile)
            mainView.appear.Play();
    }

    public void SetSrcTF(SceneObject? from) => source = from;

    public void SetSelected(bool on)
    {
        selected = on;
        mainView.selectMark.Visible = on;
    }

    /// <summary>
    /// While this is off, MyUpdate returns early, and distance and rotateAngle keep their last
    /// values.
    /// </summary>
    internal void Use(bool on) => isUsing = mainView.Visible = on;

    internal void Leave()
    {
        Use(false);
        target = null;
    }

    public void Invisible(bool on)
    {
        isInvisible = on;
        if (Side == PlayerType.Friend)
            return;
        mainView.icon.Alpha = on ? 0f : 1f;
        if (!on)
            mainView.reappear.Play();
    }

    internal void MyUpdate()
    {
        if (!isUsing)
            return;
        // A missile's dot is given back as soon as its object is gone or inactive. Other dots stay
        // where they were last drawn.
        if (!target.Exists() || !target.ActiveInHierarchy)
        {
            if (_unitType == UnitType.Missile)
                radar.UnSpawn(this);
            return;
        }
        if (!source.Exists())
            return;
        Vector3 way = target.Position - source.Position;
        distance = MathF.Sqrt(way.X * way.X + way.Z * way.Z);
        // Missiles are white at every distance, other units only beyond radarRange and while not
        // selected. A null from ColourOf keeps the icon's present colour.
        bool plain = _unitType == UnitType.Missile || distance > RadarMap.radarRange && !selected;
        if ((plain ? Colour.White : RadarMap.ColourOf(Side)) is { } colour)
            mainView.icon.Colour = colour;
        float range = radar.minDistance;
        // units outside of the range are shown at the edge of a square
        float u = Math.Clamp(way.X * radar.rotedCos + way.Z * radar.rotedSin, -range, range);
        float v = Math.Clamp(way.Z * radar.rotedCos - way.X * radar.rotedSin, -range, range);
        // Screen y grows downwards, hence -v. With range 1000 and usable 184, a unit 500 to the
        // right and 2000 ahead gives u = 500 and v = 1000, so the dot stands 46 right and 92 up.
        mainView.Position = basePosition + new Vector2(u, -v) / range * usable / 2f;
        mainView.icon.Rotation = Space.Turn(RadarMap.Heading(target.Forward) + radar.rotedAngle);
        rotateAngle = Space.Turn(RadarMap.Heading(way) + radar.rotedAngle);
    }
}

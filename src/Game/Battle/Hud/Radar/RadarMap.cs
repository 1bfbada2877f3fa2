/*
 * Once a frame, while a panel is set and the player exists, it adjusts the range, turns the grid,
 * paints the ground and then updates the dots, arrows and missile warnings. That order lets the
 * ground use the range and rotation of the same frame. Game events create and remove the items
 * between frames. Before Init has supplied the panel, unit and missile events are dropped, but the
 * player is remembered for items made later.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The radar: units around the player, with his heading at the top. Its range shrinks when enemies come near. It also owns the arrows that point to
/// units outside of the screen.</summary>
public sealed partial class RadarMap : MonoSingleton<RadarMap>
{
    /// <summary>Distance in metres beyond which units have no markers, arrows or colours.</summary>
    public const float radarRange = 50000f;

    const float randarRescaleMaxRange = 7500f, radarAccuracyMinDistance = 750f, maxMapAccuracy = 3f, mapScaleDivisor = 4f;

    /// <summary>Speed at which the range changes, in metres a second.</summary>
    const float ZoomSpeed = 3000f;

    public static readonly Colour opponentColor = Palette.Warning, friendColor = Palette.Own, thirdPartyColor = new(1f, 0.922f, 0.016f);

    FightPage.RadarPanel? radarPanel;
    RadarGround? ground;
    float markRadius;

    /// <summary>Range of the radar in metres.</summary>
    public float minDistance { get; private set; } = randarRescaleMaxRange;

    /// <summary>Magnification of the grid, from 1 to 3.</summary>
    public float mapAccuracy { get; private set; } = 1f;

    /// <summary>Rotation of the grid in degrees.</summary>
    public float rotedAngle { get; private set; }

    /// <summary>
    /// Sine and cosine of the grid's rotation, refreshed together with the angle. The ground uses
    /// them to turn its pixels into world positions.
    /// </summary>
    public float rotedSin { get; private set; }

    public float rotedCos { get; private set; } = 1f;

    /// <summary>
    /// Null while the player is dead. New items receive it when they are spawned, and existing ones
    /// when it changes.
    /// </summary>
    public SceneObject? playerSource { get; private set; }

    /// <summary>Colour of a side; null for units without one.</summary>
    public static Colour? ColourOf(PlayerType side) => side switch
    {
        PlayerType.Enemy => opponentColor,
        PlayerType.Friend => friendColor,
        PlayerType.ThirdParty => thirdPartyColor,
        _ => null,
    };

    public void Init(FightPage.RadarPanel panel, UiComponent screenLayer)
    {
        radarPanel = panel;
        ground = new RadarGround(this);
        // At magnification 1 the grid is shown at a quarter of its width. Half a mark is taken off
        // so that its outer edge touches the rim: 640 wide with marks of 16 gives (160 - 16) / 2 =
        // 72.
        markRadius = (panel.rangeImage.Width / mapScaleDivisor - panel.markNorth.Width) / 2f;
        MakePools(panel, screenLayer);
    }

    /// <summary>Hides all dots while a pulse disturbs the radar.</summary>
    public void SetIsApplyEP(bool on)
    {
        if (radarPanel is not null)
            radarPanel.itemLayer.Visible = !on;
    }

    public override void Release() { }

    protected override void Created()
    {
        this.Listen(FightConst.PLAYER_CREATED, SetSource);
        this.Listen(FightConst.PLAYER_DEAD, () => SetSource(null));
        this.Listen(FightConst.UNIT_ADDED, OnUnitAdded);
        this.Listen(FightConst.UNIT_DEAD_OBJECT, unit => Forget(unit.Id));
        this.Listen(Constant.MSG_RadarMap_Missile, (missile, side) => OnMissileLaunched(missile.Object, side));
        this.Listen<MissileLost>(lost => OnMissileLost(lost.Missile.Object));
        this.Listen<TorpedoLaunched>(launch =>
        {
            // A torpedo gets a dot and a warning if it is aimed at the player. It is passed as an
            // enemy because that side is what triggers the warning.
            if (launch.Torpedo.target == FightUnitsInfo.Instance.Player)
                OnMissileLaunched(launch.Torpedo.Object, PlayerType.Enemy);
        });
        this.Listen<TorpedoLost>(lost => OnMissileLost(lost.Torpedo.Object));
        this.Listen<Pulse>(pulse => SetIsApplyEP(pulse.On));
        this.Listen<DiscoveryChanged>(change =>
        {
            if (change.Step == Discovery.Found)
                SetIsSelceted(change.Target.Object.Id, true);
        });
        this.Listen(FightConst.UNIT_INVISIBLE_CHANGED, OnUnitInvisibleChanged);
        this.Listen(FightConst.PLAYER_PLANE_TYPE, type =>
        {
            if (radarPanel is not null)
                radarPanel.playerIcon.Url = type == PlaneType.Scout ? "icon:blip-scout" : "icon:blip";
        });
    }

    protected override void OnLateUpdate()
    {
        if (radarPanel is null || !FightUnitsInfo.Instance.Player.Exists())
            return;
        Zoom(Clock.Delta);
        Turn(FightUnitsInfo.Instance.Player.Forward);
        ground!.Paint();
        StepItems();
    }

    /// <summary>Direction in degrees clockwise from north.</summary>
    internal static float Heading(Vector3 way) => Space.Turn(MathF.Atan2(way.X, way.Z) * Space.ToDegrees);

    void Zoom(float dt)
    {
        // The target lies between 750 and 7500 m and is approached at limited speed, so the
        // picture does not jump when an enemy appears: the full way takes 2.25 s.
        minDistance = Space.MoveTowards(minDistance, MathF.Max(NearestEnemy(), radarAccuracyMinDistance), ZoomSpeed * dt);
        // Linear between the two limits: 7500 m gives 1, 4125 m gives 2 and 750 m gives 3.
        mapAccuracy = Smooth.Lerp(maxMapAccuracy, 1f, (minDistance - radarAccuracyMinDistance) / (randarRescaleMaxRange - radarAccuracyMinDistance));
        radarPanel!.rangeImage.Scale = new Vector2(mapAccuracy / mapScaleDivisor);
    }

    void Turn(Vector3 forward)
    {
        // The grid turns against the heading, which keeps the way ahead at the top. Flying east
        // (90 degrees) gives sine -1 and cosine 0, so north lies at (-1, 0) on the left and east
        // at (0, -1) on top, as Y grows downwards.
        rotedAngle = Space.Turn(-Heading(forward));
        (rotedSin, rotedCos) = MathF.SinCos(rotedAngle * Space.ToRadians);
        FightPage.RadarPanel panel = radarPanel!;
        panel.rangeImage.Rotation = rotedAngle;
        var north = new Vector2(rotedSin, -rotedCos);
        var east = new Vector2(rotedCos, rotedSin);
        Mark(panel.markNorth, north);
        Mark(panel.markSouth, -north);
        Mark(panel.markEast, east);
        Mark(panel.markWest, -east);
    }

    /// <summary>
    /// Places the mark's middle on the circle; the position is that of its corner, hence half its
    /// size is subtracted.
    /// </summary>
    void Mark(UiObject mark, Vector2 way) => mark.Position = (radarPanel!.Size - mark.Size) / 2f + way * markRadius;

    float NearestEnemy()
    {
        // Without enemies, or with distant ones, the range goes back to its maximum.
        float nearest = randarRescaleMaxRange;
        foreach (RadarMapItem item in mapItems.Active)
        {
            // Enemy missiles and torpedoes have dots on this side too, so they also draw the range
            // in.
            if (item.Side == PlayerType.Enemy)
                nearest = MathF.Min(nearest, item.distance);
        }
        return nearest;
    }
}

namespace Saltwing.Battle;

/// <summary>Keeps the player in the battle area: a plane that leaves it is turned round and flown back.</summary>
public sealed class PlayerPlaneFlightRange : Component
{
    /// <summary>Seconds for a turn by 180 degrees, and the minimum duration of a return.</summary>
    public const float ReturnTime = 2f;

    const float TurnRate = 180f / ReturnTime;

    /// <summary>Degrees of bank for each degree that the plane still has to turn.</summary>
    const float Lean = 1.2f;

    /// <summary>Share of the plane's speed at which it climbs or descends to the height of the battle.</summary>
    const float LiftShare = 0.5f;

    /// <summary>Seconds along the turn that are checked for hills, and the plane's height above the ground by then.</summary>
    const float HillSeconds = 2f, HillRoom = 120f;

    const int HillLooks = 10;

    /// <summary>Maximum climb rate in front of cliffs, as a multiple of the flying speed.</summary>
    const float SteepestClimb = 2f;

    PlayerPlaneCompentMgr rig = null!;
    double returnStart;
    Quaternion returnRotation;
    float speed, speeding, lift, lifting, leaning;

    public bool IsAutoPiloting { get; private set; }

    public void Init() => rig = Get<PlayerPlaneCompentMgr>()!;

    /// <summary>Ends the return when the plane is lost.</summary>
    protected override void OnAwake() => this.Listen(FightConst.PLAYER_DEAD, () =>
    {
        Enabled = false;
        LetGo();
    });

    /// <summary>Ends the return, for instance because the plane has been moved elsewhere.</summary>
    public void LetGo()
    {
        if (IsAutoPiloting)
            StopReturnFlight();
    }

    public static bool IsOutOfBounds(Vector3 place) =>
        place.Y >= TerrainFlyRange.maxHeigh || IsOutsideArea(place);

    /// <summary>Whether the place is outside the area, at any height.</summary>
    public static bool IsOutsideArea(Vector3 place) => !TerrainFlyRange.IsOver(place, TerrainFlyRange.centerPoint, TerrainFlyRange.horizLimit);

    protected override void OnUpdate()
    {
        if (TimeEx.IsPaused || rig is null || FightMgr.Inst is { StandsStill: true })
            return;
        if (IsAutoPiloting)
            FlyBack(Clock.Delta);
        else if (!rig.playerControl.IsSA && IsOutOfBounds(Object.Position))
            StartReturnFlight();
    }

    void StartReturnFlight()
    {
        returnStart = Clock.Time;
        returnRotation = Space.Look((TerrainFlyRange.centerPoint - Object.Position) with { Y = 0f });
        (speed, speeding, lift, lifting, leaning) = (rig.speedCtrl.playerSpeed, 0f, 0f, 0f, 0f);
        TakeControls(true);
    }

    void StopReturnFlight()
    {
        TakeControls(false);
        // otherwise the plane would resume the turn in which it left the area
        rig.playerControl.flyControl.ResetRates();
    }

    /// <summary>Flies a hard turn back, as a pilot would. A plane that is still outside after the turn accelerates to its top speed.</summary>
    void FlyBack(float dt)
    {
        rig.playerControl.StepSA();
        bool turned = Clock.Time > returnStart + ReturnTime;
        speed = Smooth.Damp(speed, turned ? rig.speedCtrl.maxSpeed : rig.speedCtrl.playerSpeed, ref speeding, ReturnTime / 2f, dt);
        float steepest = speed * LiftShare, climb = ClimbOverHills();
        float wanted = MathF.Max(Math.Clamp(TerrainFlyRange.centerPoint.Y - Object.Position.Y, -steepest, steepest), climb);
        // climb at once in front of a hill, without smoothing
        lift = climb > lift ? climb : Smooth.Damp(lift, wanted, ref lifting, ReturnTime / 4f, dt);
        TurnTowardCentre(dt);
        MoveTowardCentre(dt);
        if (turned && !IsOutOfBounds(Object.Position))
            StopReturnFlight();
    }

    /// <summary>Climb rate needed to clear the hills along the turn, in metres per second.</summary>
    float ClimbOverHills()
    {
        const float Look = HillSeconds / HillLooks;
        Vector3 there = Object.Position;
        Quaternion course = Object.Rotation;
        float climb = float.MinValue;
        for (int look = 1; look <= HillLooks; look++)
        {
            course = Space.RotateTowards(course, returnRotation, TurnRate * Look);
            there += Space.Rotate(course, Vector3.UnitZ) * (speed * Look);
            float room = HillRoom * look / HillLooks;
            climb = MathF.Max(climb, (Ground.HeightAt(there.X, there.Z) + room - there.Y) / (look * Look));
        }
        return MathF.Min(climb, SteepestClimb * speed);
    }

    void MoveTowardCentre(float dt)
    {
        rig.playerControl.Move(new Vector3(0f, 0f, speed), dt);
        Object.Position += Vector3.UnitY * (lift * dt);
    }

    /// <summary>Turns the plane towards the centre of the area and banks its model.</summary>
    void TurnTowardCentre(float dt)
    {
        Object.Rotation = Space.RotateTowards(Object.Rotation, returnRotation, TurnRate * dt);
        Vector3 way = Space.Rotate(Space.Inverse(Object.Rotation) * returnRotation, Vector3.UnitZ), angles = rig.FightRotate.LocalEulerAngles;
        float most = rig.playerControl.maxFighterAngle, bank = Math.Clamp(-Lean * MathF.Atan2(way.X, way.Z) * Space.ToDegrees, -most, most);
        rig.FightRotate.LocalEulerAngles = angles with { Z = Smooth.DampAngle(angles.Z, bank, ref leaning, ReturnTime / 8f, dt) };
    }

    void TakeControls(bool take)
    {
        IsAutoPiloting = take;
        rig.Enabled = !take;
        Messenger.BroadcastEvent(BattleEvents.AUTO_RETURN, take);
    }
}

namespace Saltwing.Battle;

/// <summary>Keeps the player in the battle area: a plane that leaves it is turned round and flown back.</summary>
public sealed class PlayerPlaneFlightRange : Component
{
    /// <summary>Seconds of a whole turn, and the least length of a return.</summary>
    public const float ReturnTime = 2f;

    const float TurnRate = 180f / ReturnTime;

    /// <summary>Degrees that the plane leans for each one that it has still to turn.</summary>
    const float Lean = 1.2f;

    /// <summary>Share of its speed at which it sinks below the ceiling, or climbs to the height of the battle.</summary>
    const float LiftShare = 0.5f;

    /// <summary>It looks so many seconds along its turn for hills, and is so high above the ground by then.</summary>
    const float HillSeconds = 2f, HillRoom = 120f;

    const int HillLooks = 10;

    /// <summary>Cliffs are steep: it may have to rise so many times as fast as it flies.</summary>
    const float SteepestClimb = 2f;

    PlayerPlaneCompentMgr rig = null!;
    double returnStart;
    Quaternion returnRotation;
    float speed, speeding, lift, lifting, leaning;

    public bool IsAutoPiloting { get; private set; }

    public void Init() => rig = Get<PlayerPlaneCompentMgr>()!;

    /// <summary>A lost plane is not flown back.</summary>
    protected override void OnAwake() => this.Listen(FightConst.PLAYER_DEAD, () =>
    {
        Enabled = false;
        LetGo();
    });

    /// <summary>Whoever is put elsewhere flies on from there himself.</summary>
    public void LetGo()
    {
        if (IsAutoPiloting)
            StopReturnFlight();
    }

    public static bool IsOutOfBounds(Vector3 place) =>
        place.Y >= TerrainFlyRange.maxHeigh || IsOutsideArea(place);

    /// <summary>At any height.</summary>
    static bool IsOutsideArea(Vector3 place) => !TerrainFlyRange.IsOver(place, TerrainFlyRange.centerPoint, TerrainFlyRange.horizLimit);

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
        // the turn in which the plane left the area does not go on
        rig.playerControl.flyControl.ResetRates();
    }

    /// <summary>A hard turn, as a pilot would fly it. A plane that is still far outside after it hurries.</summary>
    void FlyBack(float dt)
    {
        rig.playerControl.StepSA();
        bool turned = Clock.Time > returnStart + ReturnTime;
        speed = Smooth.Damp(speed, turned ? rig.speedCtrl.maxSpeed : rig.speedCtrl.playerSpeed, ref speeding, ReturnTime / 2f, dt);
        float steepest = speed * LiftShare, climb = ClimbOverHills();
        float wanted = MathF.Max(Math.Clamp(TerrainFlyRange.centerPoint.Y - Object.Position.Y, -steepest, steepest), climb);
        // before a hill it climbs at once
        lift = climb > lift ? climb : Smooth.Damp(lift, wanted, ref lifting, ReturnTime / 4f, dt);
        TurnTowardCentre(dt);
        MoveTowardCentre(dt);
        if (turned && !IsOutOfBounds(Object.Position))
            StopReturnFlight();
    }

    /// <summary>How fast it has to rise so that its turn leads over whatever stands there.</summary>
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

    /// <summary>Leaning into it, as any turn.</summary>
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

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Crosshair of the player's cannon: a ring at the point that the rounds fly to. It turns red over an enemy within range.</summary>
public sealed class AimCtrl : Component
{
    /// <summary>Point in front of the plane that the dot of the crosshair refers to: far ahead and a little above.</summary>
    static readonly Vector3 ahead = new(0f, 25f, 1000f);

    /// <summary>Share of the offset between the nose's point and the ring by which the dot is shifted, sideways and up.</summary>
    static readonly Vector2 dotWay = new(0.5f, 0.15f);

    /// <summary>Largest angle in degrees between the rounds' path and an enemy that still counts as aimed at.</summary>
    const float Cone = 30f;

    /// <summary>Seconds in which the ring follows when an enemy at another distance is aimed at.</summary>
    const float Lag = 0.15f;

    /// <summary>Duration and growth of the ring's white flash after a hit.</summary>
    const float TickSeconds = 0.16f, TickSize = 0.4f;

    FightPage.AimReticle view = null!;
    float tick;
    PlayerPlaneCompentMgr? rig;
    MyPlaneBehaviour? plane;
    SceneObject nosePoint = null!;
    Vector2 centerRest;
    bool rocketMode;
    float rocketRange, rocketSize;
    float distance = ahead.Z, distanceSpeed;

    /// <summary>Middle of the crosshair. Other marks are placed around it.</summary>
    public Vector2 ReticlePos => view.Position + view.Size / 2;

    /// <summary>True while the cannon points at an enemy. Rounds miss a plane that crosses their path, unless the player aims ahead of it.</summary>
    public bool OnTarget { get; private set; }

    SceneObject Muzzle => plane!.GunTrans;

    CannAttribute Gun => plane!.cannonProperty;

    public void Init(FightPage.AimReticle aimCom)
    {
        view = aimCom;
        centerRest = view.aimCenter.Position;
        Show(false);
        view.rocketShell.Visible = false;
        this.Listen(FightConst.PLAYER_CREATED, OnPlayerReady);
        this.Listen(FightConst.PLAYER_DEAD, () =>
        {
            Show(false);
            view.rocketShell.Visible = false;
            (rig, plane, rocketMode) = (null, null, false);
        });
        this.Listen<RoundHit>(hit => tick = hit.Shooter == plane ? 1f : tick);
        this.Listen(FightConst.ROCKET_AIM_PARAMS, (range, size) => (rocketRange, rocketSize) = (range, size));
        this.Listen(FightConst.ROCKET_AIM_MODE, on => rocketMode = view.rocketShell.Visible = on);
    }

    protected override void OnLateUpdate()
    {
        if (!rig.Exists() || !plane.Exists() || BattleCamMgr.Instance.mainCam is not { } camera || !camera.Exists())
        {
            view.Visible = false;
            return;
        }
        UnitWrap? enemy = Aimed();
        if (enemy is not null)
            distance = Smooth.Damp(distance, Vector3.Distance(enemy.Object.Position, Muzzle.Position), ref distanceSpeed, Lag, Clock.SmoothDelta);
        // the camera sits above the gun and swings, so the ring can match the path of the rounds at one distance only
        nosePoint.LocalPosition = rig.Object.ToLocal(Muzzle.Position) + Vector3.UnitZ * distance - ahead;
        view.Visible = OnScreen.Find(camera, rig.Object.ToWorld(ahead), out Vector2 nose)
            & OnScreen.Find(camera, nosePoint.ToWorld(ahead), out Vector2 sight);
        if (!view.Visible)
            return;
        Place(nose, sight);
        Turn(camera);
        OnTarget = FirstMet(Muzzle.Forward * Gun.fireRange, Gun.bulletSize) is not null;
        view.aimCenter.Colour = view.aimIcon.Colour = OnTarget ? Palette.Warning : Palette.Own;
        tick = MathF.Max(0f, tick - Clock.Delta / TickSeconds);
        view.aimIcon.Scale = new Vector2(1f + TickSize * tick * tick);
        if (tick > 0.4f)
            view.aimCenter.Colour = view.aimIcon.Colour = Colour.White;
        if (rocketMode)
            view.rocketShell.Colour = FirstMet(Muzzle.Forward * rocketRange, rocketSize) is null ? Palette.Own : Palette.Warning;
    }

    void OnPlayerReady(SceneObject player)
    {
        rig = player.Get<PlayerPlaneCompentMgr>();
        plane = player.Get<MyPlaneBehaviour>();
        nosePoint = rig!.camreaRot.Find(PlayerRig.NosePoint)!;
        Show(true);
    }

    void Show(bool on) => view.aimIcon.Visible = view.aimCenter.Visible = view.aimLevel.Visible = on;

    void Place(Vector2 nose, Vector2 sight)
    {
        view.Position = sight - view.Size / 2;
        Vector2 off = nose - view.aimCenter.Size / 2 - view.Position - centerRest;
        view.aimCenter.Position = centerRest + off * dotWay - new Vector2(3f * rig!.RealModel.LocalPosition.X, 0f);
    }

    void Turn(Camera camera)
    {
        float roll = -(rig!.FightRotate.LocalEulerAngles.Z + rig.camreaRot.LocalEulerAngles.Z);
        view.aimIcon.Rotation = view.aimCenter.Rotation = roll;
        view.aimLevel.Rotation = camera.Object.EulerAngles.Z;
    }

    /// <summary>The enemy in range that a round fired now would pass closest to.</summary>
    UnitWrap? Aimed()
    {
        UnitWrap? found = null;
        float least = Cone;
        foreach (UnitWrap enemy in FightUnitsInfo.Instance.enemyUnitMangerList)
        {
            Vector3 way = enemy.Object.Position - Muzzle.Position;
            if (way.Length() > Gun.fireRange || Space.Angle(Approach(enemy), way) is var off && off >= least)
                continue;
            (found, least) = (enemy, off);
        }
        return found;
    }

    /// <summary>Velocity of a round relative to the enemy, which may fly on meanwhile.</summary>
    Vector3 Approach(UnitWrap enemy) =>
        Muzzle.Forward * Gun.speed - (Flies(enemy) ? enemy.Object.Forward * enemy.Speed() : Vector3.Zero);

    static bool Flies(UnitWrap? unit) => unit is { unitAction.unitType: UnitType.AIPlane or UnitType.RemotePlayerPlane };

    /// <summary>The first object on the path of a round, if it is an enemy.</summary>
    SceneObject? FirstMet(Vector3 way, float size) =>
        World.Collision.BoxCast(Muzzle.Position, new Vector3(size / 2f), Quaternion.Identity, way, way.Length(), Layers.CannonAim, out Hit hit, plane!.Object, IsEnemy)
        && IsEnemy(hit.Object) ? hit.Object : null;

    /// <summary>False also for units that cannot be damaged yet, because rounds have no effect on them.</summary>
    static bool IsEnemy(SceneObject met) => (met.Tag == FightConst.TAG_RED || met.Root.Tag == FightConst.TAG_RED) && UnitWrap.IsMeant(met);
}

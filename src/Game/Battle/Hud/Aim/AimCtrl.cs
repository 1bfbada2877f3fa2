using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The ring that stands where rounds go. It turns red when a round fired now would hit.</summary>
public sealed class AimCtrl : Component
{
    /// <summary>What a nose points at: far ahead, a little above.</summary>
    static readonly Vector3 ahead = new(0f, 25f, 1000f);

    /// <summary>How much of the way between nose and camera the dot shows.</summary>
    static readonly Vector2 dotWay = new(0.5f, 0.15f);

    /// <summary>Degrees that rounds may pass beside an enemy who is still aimed at.</summary>
    const float Cone = 30f;

    /// <summary>Seconds in which the ring follows when a nearer or farther enemy is aimed at.</summary>
    const float Lag = 0.15f;

    /// <summary>The ring jumps and blinks white when a round hits.</summary>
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

    /// <summary>Where the player looks; other marks stand around it.</summary>
    public Vector2 ReticlePos => view.Position + view.Size / 2;

    /// <summary>A round fired now would hit an enemy.</summary>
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
        // the camera sits above the gun and swings: the ring covers the way of the rounds at one distance only
        nosePoint.LocalPosition = rig.Object.ToLocal(Muzzle.Position) + Vector3.UnitZ * distance - ahead;
        view.Visible = OnScreen.Find(camera, rig.Object.ToWorld(ahead), out Vector2 nose)
            & OnScreen.Find(camera, nosePoint.ToWorld(ahead), out Vector2 sight);
        if (!view.Visible)
            return;
        Place(nose, sight);
        Turn(camera);
        OnTarget = WouldHit(enemy);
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

    /// <summary>The enemy in reach that rounds fired now pass closest to.</summary>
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

    /// <summary>What stands or sails is hit where it is, a plane where it will be.</summary>
    bool WouldHit(UnitWrap? aimed) =>
        FirstMet(Muzzle.Forward * Gun.fireRange, Gun.bulletSize) is { } there && !Flies(there.GetAbove<UnitWrap>())
        || aimed is not null && FirstMet(Approach(aimed) * (Gun.fireRange / Gun.speed), Gun.bulletSize)?.GetAbove<UnitWrap>() == aimed;

    /// <summary>How far a round comes in a second, as the enemy sees it: aslant, if he flies on meanwhile.</summary>
    Vector3 Approach(UnitWrap enemy) =>
        Muzzle.Forward * Gun.speed - (Flies(enemy) ? enemy.Object.Forward * enemy.Speed() : Vector3.Zero);

    static bool Flies(UnitWrap? unit) => unit is { unitAction.unitType: UnitType.AIPlane or UnitType.RemotePlayerPlane };

    /// <summary>What a round meets first on this way, if that is an enemy.</summary>
    SceneObject? FirstMet(Vector3 way, float size) =>
        World.Collision.BoxCast(Muzzle.Position, new Vector3(size / 2f), Quaternion.Identity, way, way.Length(), Layers.CannonAim, out Hit hit, plane!.Object, IsEnemy)
        && IsEnemy(hit.Object) ? hit.Object : null;

    /// <summary>Not one that waits for its turn: rounds do nothing to it.</summary>
    static bool IsEnemy(SceneObject met) => (met.Tag == FightConst.TAG_RED || met.Root.Tag == FightConst.TAG_RED) && UnitWrap.IsMeant(met);
}

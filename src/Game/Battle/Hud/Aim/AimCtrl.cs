using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The ring that goes where the plane's nose points. It turns red when a shot would hit.</summary>
public sealed class AimCtrl : Component
{
    /// <summary>What is aimed at: straight ahead of the nose, a little above.</summary>
    static readonly Vector3 ahead = new(0f, 25f, 1000f);

    /// <summary>How much of the way between nose and camera the dot shows.</summary>
    static readonly Vector2 dotWay = new(0.5f, 0.15f);

    FightPage.AimReticle view = null!;
    PlayerPlaneCompentMgr? rig;
    MyPlaneBehaviour? plane;
    Vector2 centerRest;
    bool rocketMode;
    float rocketRange, rocketSize;

    /// <summary>Where the player looks; other marks stand around it.</summary>
    public Vector2 Middle => view.Position + view.Size / 2;

    /// <summary>A round fired now would hit an enemy.</summary>
    public bool OnTarget { get; private set; }

    public void Init(FightPage.AimReticle aimCom)
    {
        view = aimCom;
        centerRest = view.aimCenter.Position;
        Show(false);
        view.rocketShell.Visible = false;
        this.Listen<SceneObject>(FightConst.PLAYER_CREATED, OnPlayerReady);
        this.Listen(FightConst.PLAYER_DEAD, () =>
        {
            Show(false);
            view.rocketShell.Visible = false;
            (rig, plane) = (null, null);
        });
        this.Listen<float, float>(FightConst.ROCKET_AIM_PARAMS, (range, size) => (rocketRange, rocketSize) = (range, size));
        this.Listen<bool>(FightConst.ROCKET_AIM_MODE, on => rocketMode = view.rocketShell.Visible = on);
    }

    protected override void OnLateUpdate()
    {
        if (!rig.Exists() || !plane.Exists() || BattleCamMgr.inst.mainCam is not { } camera || !camera.Exists())
        {
            view.Visible = false;
            return;
        }
        view.Visible = OnScreen.Find(camera, rig.Object.ToWorld(ahead), out Vector2 nose)
            & OnScreen.Find(camera, NosePoint(rig).ToWorld(ahead), out Vector2 sight);
        if (!view.Visible)
            return;
        Place(nose, sight);
        Turn(camera);
        if (plane.cannonProperty is not { } gun)
            return;
        OnTarget = WouldHit(gun.fireRange, gun.bulletSize);
        view.aimCenter.Colour = view.aimIcon.Colour = OnTarget ? Palette.Warning : Palette.Own;
        if (rocketMode)
            view.rocketShell.Colour = WouldHit(rocketRange, rocketSize) ? Palette.Warning : Palette.Own;
    }

    /// <summary>The camera's pivot looks along with the plane, and swings out in turns.</summary>
    static SceneObject NosePoint(PlayerPlaneCompentMgr rig) => rig.camreaRot;

    void OnPlayerReady(SceneObject player)
    {
        rig = player.Get<PlayerPlaneCompentMgr>();
        plane = player.Get<MyPlaneBehaviour>();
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

    bool WouldHit(float range, float size)
    {
        SceneObject gun = plane!.GunTrans;
        return World.Collision.BoxCast(gun.Position, new Vector3(size / 2f), Quaternion.Identity, gun.Forward, range, Layers.CannonAim, out Hit hit, plane.Object)
            && (hit.Collider.Object.Tag == FightConst.TAG_RED || hit.Collider.Object.Root.Tag == FightConst.TAG_RED);
    }
}

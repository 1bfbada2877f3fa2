namespace Saltwing.Game;

/// <summary>Cameras of a battle: behind the plane, free, and for films. Markers, radar and the sound listener use the current one.</summary>
public sealed partial class BattleCamMgr : MonoSingleton<BattleCamMgr>, ISight
{
    const float MovieFieldOfView = 60f, UsualFarClip = 20000f;

    Camera? current, beforeMovie;
    PlayerPlaneView? view;

    /// <summary>Far clipping distance for the map of this battle.</summary>
    public static float FarClippingPlanes => MapDataMgr.Instance.tableData.Find((int)PreFightInfo.Instance.TerrainName)?.farClip ?? UsualFarClip;

    public const float NearClippingPlanes = 2f;

    public Camera? mainCam { get; set; }
    public Camera tempCam { get; private set; } = null!;
    public Camera movieCam { get; private set; } = null!;

    public Camera CurrentCamera
    {
        get
        {
            if (!current.Exists())
                SwitchCamera(tempCam);
            return current!;
        }
    }

    /// <summary>True while the film camera shows the plane from outside. Speed lines and similar effects are hidden then, because they are made for
    /// the pilot's view.</summary>
    public static bool FromOutside => Exist && Instance.current.Exists() && Instance.current == Instance.movieCam;

    Vector3 ISight.Position => CurrentCamera.Object.Position;

    float ISight.FieldOfView => CurrentCamera.FieldOfView;

    float ISight.Far => CurrentCamera.Far;

    Vector3 ISight.ToViewport(Vector3 point) => CurrentCamera.ToViewport(point);

    public static void Clip(Camera camera)
    {
        camera.Near = NearClippingPlanes;
        camera.Far = FarClippingPlanes;
    }

    public void SwitchCamera(Camera next)
    {
        if (current == tempCam)
        {
            if (next != tempCam)
                TakeBack(tempCam);
            World.Tweens.Stop(tempCam.Object);
        }
        tempCam.Enabled = movieCam.Enabled = false;
        if (mainCam.Exists())
            mainCam.Enabled = false;
        next.Enabled = true;
        current = next;
        CarryWeather(next);
        Messenger.BroadcastEvent(BattleEvents.CAMERA_CHANGED);
    }

    public void OpenMainCam()
    {
        if (mainCam.Exists())
            SwitchCamera(mainCam);
    }

    public void OpenMovieCam()
    {
        beforeMovie = current;
        movieCam.FieldOfView = MovieFieldOfView;
        movieCam.Object.Active = true;
        SwitchCamera(movieCam);
    }

    public void CloseMovCam()
    {
        TakeBack(movieCam);
        SwitchCamera(beforeMovie.Exists() && beforeMovie != movieCam ? beforeMovie : mainCam.Exists() ? mainCam : tempCam);
    }

    public override void Release() { }

    protected override void Created()
    {
        tempCam = Make("Free camera");
        movieCam = Make("Film camera");
        FightUnitsInfo.Instance.Sight = this;
        MakeWeather();
        this.Listen(FightConst.PLAYER_CREATED, _ => playerCreated = true);
        this.Listen<PlayerReady>(ready =>
        {
            view = ready.Plane.Get<PlayerPlaneView>()!;
            mainCam = view.cameraTF.Get<Camera>();
            OpenMainCam();
        });
        this.Listen(FightConst.PLAYER_DEAD, OnPlayerDead);
    }

    /// <summary>Moves the camera of the player's plane, then the sound listener to the current camera. The plane does not move its camera itself, because
    /// components are called in the order of their age: markers that are older than the plane would be placed for the last frame's view.</summary>
    protected override void OnLateUpdate()
    {
        if (view is { IsRunning: true })
            view.MoveCamera();
        if (!AudioConfigInGame.Exist)
            return;
        SceneObject eye = CurrentCamera.Object;
        AudioConfigInGame.Instance.Object.SetPose(eye.Position, eye.Rotation);
    }

    Camera Make(string name)
    {
        Camera camera = new SceneObject(name, Object).Add<Camera>();
        Clip(camera);
        camera.Enabled = false;
        return camera;
    }

    void TakeBack(Camera camera)
    {
        if (camera.Exists())
            camera.Object.SetParent(Object);
    }
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The camera of the hangar. Each screen and type of item has its view, and the player can turn the camera.</summary>
public sealed partial class HangerPlaneMgr
{
    /// <summary>Name of the scene's root object that holds the camera.</summary>
    public const string CameraRoot = "HangarCamera";

    const string PlaceName = "planeContainer";

    const float DegreesPerPixel = 0.2f, OrbitStep = 0.005f, GlideSeconds = 0.6f;

    /// <summary>The camera's current target. When it changes, the camera moves there.</summary>
    readonly record struct Aim(HangarView View, SceneObject? Thing, Rect Place, Vector2 Screen);

    Camera? mainCamera;
    GlassCtrl? glassCtrl;
    HangarView view = HangarView.Of(null);
    SceneObject? seen;
    UiObject? place;
    Aim aim;
    HangarEye? eye;
    EyePose glideFrom;
    float glided;
    bool sawNothing;

    /// <summary>Rotation around the item in degrees: until the last change of the target, and since then.</summary>
    float heading, turned;

    /// <summary>Whether the camera circles by itself.</summary>
    public bool isRotateCamera { get; set; }

    /// <summary>Whether the camera may circle around weapons. The game never turns this off.</summary>
    public bool isSetRotateCamera { get; set; } = true;

    /// <summary>Whether the camera follows the shown item.</summary>
    public bool isSetCamera { get; set; } = true;

    public bool IsCameraReady() => mainCamera is not null;

    public void FindHangarCamera()
    {
        if (mainCamera is not null)
            return;
        SceneObject? root = World.Scenes.Find(SceneNames.Hangar)?.RootObjects.FirstOrDefault(thing => thing.Name == CameraRoot);
        mainCamera = root?.GetBelow<Camera>();
        glassCtrl = mainCamera?.Object.GetBelow<GlassCtrl>();
    }

    /// <summary>Changes to the view of a screen.</summary>
    public void SetCamera(string? windowName)
    {
        FindHangarCamera();
        if (mainCamera is not null)
            LookFrom(HangarView.Of(windowName));
    }

    void FollowWindow(SimpleWindow window)
    {
        place = window.ContentPane?.GetChild(PlaceName);
        SetCamera(window.GetType().Name);
    }

    /// <summary>Changes to the view of a type of item, as soon as the camera exists.</summary>
    public void SetShopCameraByType(GoodsType type) => Run(SetShopCamera(type));

    IEnumerator<Wait> SetShopCamera(GoodsType type)
    {
        yield return Wait.Until(IsCameraReady);
        isRotateCamera = isSetRotateCamera && type is GoodsType.MISSILE_TYPE or GoodsType.FLAMEMISSILE_TYPE or GoodsType.CANNON_TYPE;
        seen = planeObj;
        if (HangarView.Of(type, UIWindowManager.Instance.CurrentScreen) is var wanted && wanted != view)
            LookFrom(wanted);
    }

    /// <summary>Lets the player turn the camera by dragging over this part of a screen.</summary>
    /// <param name="turns">whether dragging turns it now; null means always</param>
    public static void TurnBy(UiObject area, Func<bool>? turns = null)
    {
        Vector2 last = default;
        bool drags = false;
        area.OnTouchBegin.Add(OnRotateTouchBegin);
        area.OnTouchMove.Add(OnRotateTouchMove);
        // otherwise a pointer that only passes over the area would turn the camera
        area.OnTouchEnd.Add(() => drags = false);

        void OnRotateTouchBegin(UiEvent e)
        {
            drags = turns?.Invoke() ?? true;
            if (!drags)
                return;
            last = e.Position;
            e.CaptureTouch();
        }

        void OnRotateTouchMove(UiEvent e)
        {
            if (drags && Exist)
                Instance.OnRotatePlane(e.Position, ref last);
        }
    }

    /// <summary>Turns the camera by the horizontal movement of the pointer.</summary>
    public void OnRotatePlane(Vector2 touch, ref Vector2 last)
    {
        if (touch.X == last.X)
            return;
        OnRotatePlane((touch.X - last.X) * DegreesPerPixel);
        last = touch;
    }

    public void OnRotatePlane(float degrees) => turned += degrees;

    protected override void OnFixedStep() => Circle();

    protected override void OnUpdate() => Circle();

    /// <summary>Runs after the coroutines, because one of them opens the lobby, whose first frame already shows the plane.</summary>
    protected override void OnLateUpdate()
    {
        if (mainCamera is null)
            return;
        Vector2 screen = World.View.ScreenSize;
        Aim now = new(view, seen, place?.Bounds ?? BesideTheMenu(screen), screen);
        if (now != aim)
            Follow(now);
        glided = MathF.Min(glided + Clock.RealDelta, GlideSeconds);
        Look();
    }

    /// <summary>Circles slowly, but only after the camera has reached its target.</summary>
    void Circle()
    {
        if (isRotateCamera && glided == GlideSeconds)
            OnRotatePlane(OrbitStep);
    }

    void LookFrom(in HangarView from)
    {
        (view, heading, turned, seen) = (from, 0f, 0f, planeObj);
        glassCtrl?.showGlass = from.Glass;
    }

    /// <summary>Starts a movement to a new target. A new item is shown at once: coming from a weapon or an empty
    /// turntable, the camera would pass the plane's wheels.</summary>
    void Follow(in Aim now)
    {
        SceneObject at = mainCamera!.Object;
        glideFrom = new(at.LocalPosition, at.LocalRotation, mainCamera.FieldOfView);
        List<Vector3> corners = Corners(now.Thing);
        glided = eye is null || sawNothing || now.Thing != aim.Thing ? GlideSeconds : 0f;
        sawNothing = corners.Count == 0;
        (aim, heading, turned) = (now, heading + turned, 0f);
        eye = new HangarEye(corners, Mount.Position, Space.Rotate(Space.Euler(0f, heading, 0f), now.View.Side), now.Place, now.Screen);
    }

    void Look()
    {
        float share = glided / GlideSeconds;
        EyePose pose = EyePose.Between(glideFrom, eye!.At(turned), share * share * (3f - 2f * share));
        mainCamera!.Object.SetLocalPose(pose.Position, pose.Rotation);
        mainCamera.FieldOfView = pose.FieldOfView;
    }

    /// <summary>Room for the item on screens whose layout names none. The higher the plane is, the fewer lamps shine behind the texts above.</summary>
    static Rect BesideTheMenu(Vector2 screen) => new(264f, 104f, screen.X - 616f, screen.Y - 320f);

    /// <summary>Corners of all visible parts.</summary>
    static List<Vector3> Corners(SceneObject? thing)
    {
        List<Vector3> corners = [];
        if (!thing.Exists())
            return corners;
        List<MeshRenderer> parts = [];
        thing.Collect(parts, inactiveToo: false);
        foreach (MeshRenderer part in parts)
        {
            Matrix4x4 place = part.Object.Matrix;
            corners.AddRange((part.Mesh?.Places ?? []).Select(corner => Vector3.Transform(corner, place)));
        }
        return corners;
    }
}

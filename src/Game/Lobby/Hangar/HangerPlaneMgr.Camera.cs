using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The eye of the hangar: each screen and each kind of thing has its view, and a finger turns it.</summary>
public sealed partial class HangerPlaneMgr
{
    /// <summary>Root object of the scene that holds the camera.</summary>
    public const string CameraRoot = "HangarCamera";

    const float DegreesPerPixel = 0.2f, OrbitStep = 0.005f, GlideSeconds = 0.6f;

    Camera? mainCamera;
    GlassCtrl? glassCtrl;
    Vector3 lastCameraPos, glideFrom, glideTo;
    Quaternion turnFrom, turnTo;
    float glided = GlideSeconds;

    /// <summary>The eye circles by itself.</summary>
    public bool isRotateCamera { get; set; }

    /// <summary>Whether weapons may let the eye circle.</summary>
    public bool isSetRotateCamera { get; set; } = true;

    /// <summary>Whether the eye follows what is shown.</summary>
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

    /// <summary>The view of a screen.</summary>
    public void SetCamera(string? windowName)
    {
        FindHangarCamera();
        if (mainCamera is not null)
            LookFrom(HangarView.Of(windowName));
    }

    /// <summary>The view of a kind of thing, as soon as there is an eye.</summary>
    public void SetShopCameraByType(GoodsType type) => Run(SetShopCamera(type));

    IEnumerator<Wait> SetShopCamera(GoodsType type)
    {
        yield return Wait.Until(IsCameraReady);
        isRotateCamera = isSetRotateCamera && type is GoodsType.MISSILE_TYPE or GoodsType.FLAMEMISSILE_TYPE or GoodsType.CANNON_TYPE;
        HangarView view = HangarView.Of(type, UIWindowManager.Instance.CurrentScreen);
        if (view.Position != lastCameraPos)
            LookFrom(view);
    }

    /// <summary>Whoever drags over this part of a screen turns what stands behind it.</summary>
    public static void TurnBy(UiObject area)
    {
        Vector2 last = default;
        area.OnTouchBegin.Add(OnRotateTouchBegin);
        area.OnTouchMove.Add(OnRotateTouchMove);

        void OnRotateTouchBegin(UiEvent e)
        {
            last = e.Position;
            e.CaptureTouch();
        }

        void OnRotateTouchMove(UiEvent e)
        {
            if (Exist)
                Instance.OnRotatePlane(e.Position, ref last);
        }
    }

    /// <summary>A finger on the plane: only its way to the side turns the eye.</summary>
    public void OnRotatePlane(Vector2 touch, ref Vector2 last)
    {
        if (touch.X == last.X)
            return;
        // whoever has turned a weapon himself wants to see the next one from there, too
        isRotateCamera = isSetRotateCamera = false;
        OnRotatePlane((touch.X - last.X) * DegreesPerPixel);
        last = touch;
    }

    public void OnRotatePlane(float degrees)
    {
        if (mainCamera is null)
            return;
        if (glided < GlideSeconds)
            Glide(GlideSeconds);
        mainCamera.Object.Orbit(Mount.Position, Vector3.UnitY, degrees);
    }

    protected override void OnFixedStep() => Circle();

    protected override void OnUpdate()
    {
        Circle();
        if (glided < GlideSeconds && mainCamera is not null)
            Glide(glided + Clock.RealDelta);
    }

    /// <summary>Only once the eye has come to its place.</summary>
    void Circle()
    {
        if (isRotateCamera && glided == GlideSeconds)
            OnRotatePlane(OrbitStep);
    }

    /// <summary>The first view is there at once; from then on the eye glides.</summary>
    void LookFrom(in HangarView view)
    {
        SceneObject eye = mainCamera!.Object;
        bool first = lastCameraPos == Vector3.Zero;
        lastCameraPos = view.Position;
        (glideFrom, turnFrom) = (eye.LocalPosition, eye.LocalRotation);
        (glideTo, turnTo) = (view.Position, view.Rotation);
        Glide(first ? GlideSeconds : 0f);
        if (glassCtrl is not null)
            glassCtrl.showGlass = view.Glass;
    }

    void Glide(float time)
    {
        glided = MathF.Min(time, GlideSeconds);
        float share = glided / GlideSeconds, way = share * share * (3f - 2f * share);
        mainCamera!.Object.SetLocalPose(Vector3.Lerp(glideFrom, glideTo, way), Quaternion.Slerp(turnFrom, turnTo, way));
    }
}

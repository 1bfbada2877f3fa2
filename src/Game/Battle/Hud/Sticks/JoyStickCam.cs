using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Looks around: turns the camera about the player's plane while it is held, then lets it swing back.</summary>
public sealed class JoyStickCam : Component
{
    const int Radius = 15;
    const float RETURN_TIME = 0.6f, MAX_PITCH = 30f;

    /// <summary>Degrees for one move of a finger. Keys and gamepad push without end; they turn as much so many times a
    /// second, however many pictures are drawn.</summary>
    const float rotateSpeed = 2.5f, HandMoves = 60f;

    SceneObject? camRotObj;
    bool isReturning, isCamLock;
    float returnElapsed;
    Vector3 releaseEuler;

    public Vector2 offset { get; private set; }

    public Action? onBegin { get; set; }

    public Action<Vector2>? onMove { get; set; }

    public Action? onEnd { get; set; }

    public JoyStickModel Model { get; private set; } = null!;

    public void Init(UiComponent view)
    {
        Model = new JoyStickModel(view, keepCenterShown: false, unMoveCenter: false) { radius = Radius };
        Model.onBegin += OnStickBegin;
        Model.onMove += OnStickMove;
        Model.onEnd += OnStickEnd;
        this.Listen<SceneObject>(FightConst.PLAYER_CREATED, plane => camRotObj = plane.Get<PlayerPlaneCompentMgr>()?.camreaRot);
        this.Listen(FightConst.PLAYER_DEAD, () => (camRotObj, isReturning) = (null, false));
        this.Listen<bool>(Constant.MSG_OnSuppliesLockCamera, OnCameraLock);
    }

    protected override void OnLateUpdate()
    {
        if (!isReturning || !camRotObj.Exists())
            return;
        returnElapsed += Clock.SmoothDelta;
        float r = MathF.Min(returnElapsed / RETURN_TIME, 1f);
        camRotObj.LocalEulerAngles = new Vector3(
            EaseTween.EaseOutCubic(releaseEuler.X, isCamLock ? MAX_PITCH : 0f, r),
            EaseTween.EaseOutCubic(releaseEuler.Y, 0f, r), 0f);
    }

    void OnStickBegin()
    {
        if (!camRotObj.Exists())
            return;
        isReturning = false;
        World.Tweens.Stop(camRotObj);
        onBegin?.Invoke();
    }

    void OnStickMove(Vector2 now)
    {
        offset = now;
        if (!camRotObj.Exists())
            return;
        Vector2 push = now / Radius;
        onMove?.Invoke(push with { Y = -push.Y });
        float pitch = Wrap(camRotObj.LocalEulerAngles.X);
        bool atLimit = MathF.Abs(pitch) >= MAX_PITCH && push.Y * pitch > 0f;
        float turn = Model.HeldByHands ? rotateSpeed * HandMoves * Clock.Delta : rotateSpeed;
        camRotObj.LocalRotation *= Space.Euler(atLimit ? 0f : push.Y * turn, push.X * turn, 0f);
        Vector3 angles = camRotObj.LocalEulerAngles;
        camRotObj.LocalEulerAngles = angles with { X = Math.Clamp(Wrap(angles.X), -MAX_PITCH, MAX_PITCH) };
    }

    void OnStickEnd(Vector2 last)
    {
        offset = last;
        if (!camRotObj.Exists())
            return;
        (isReturning, returnElapsed) = (true, 0f);
        Vector3 angles = camRotObj.LocalEulerAngles;
        releaseEuler = new Vector3(Math.Clamp(Wrap(angles.X), -MAX_PITCH, MAX_PITCH), Wrap(angles.Y), angles.Z);
        camRotObj.LocalEulerAngles = releaseEuler;
        onEnd?.Invoke();
    }

    /// <summary>The same angle between −180 and 180.</summary>
    static float Wrap(float angle) => Smooth.DeltaAngle(0f, angle);

    void OnCameraLock(bool locked)
    {
        isCamLock = locked;
        OnStickEnd(offset);
        if (!locked && camRotObj.Exists())
            World.Tweens.Stop(camRotObj);
    }
}

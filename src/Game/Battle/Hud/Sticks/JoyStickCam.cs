using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Stick for looking around: turns the camera around the player's plane while it is held, then lets it swing back.</summary>
public sealed class JoyStickCam : Component
{
    const int Radius = 15;
    /// <summary>Time constant in seconds for turning the camera to the selected unit.</summary>
    const float LookTime = 0.12f;

    /// <summary>Angle in degrees that is too small to be seen.</summary>
    const float Ahead = 0.1f;
    const float RETURN_TIME = 0.6f, MAX_PITCH = 30f;

    /// <summary>Degrees that the camera turns for each move of a finger. Keys and gamepad turn it by the same angle <see cref="HandMoves"/> times a second, at
    /// any frame rate.</summary>
    const float rotateSpeed = 2.5f, HandMoves = 60f;

    SceneObject? camRotObj;
    bool isReturning, isCamLock, looked;
    float returnElapsed;
    Vector3 releaseEuler;

    /// <summary>Unit that the camera keeps on the screen, whatever the plane does; null to look ahead again.</summary>
    public SceneObject? LookAt { get; set; }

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
        this.Listen(FightConst.PLAYER_CREATED, plane => camRotObj = plane.Get<PlayerPlaneCompentMgr>()?.camreaRot);
        this.Listen(FightConst.PLAYER_DEAD, () => (camRotObj, isReturning) = (null, false));
        this.Listen(Constant.LOCK_CAMERA, OnCameraLock);
    }

    protected override void OnLateUpdate()
    {
        looked |= LookAt.Exists();
        if (looked && camRotObj.Exists())
        {
            LookThere(camRotObj, camRotObj.Parent!);
            return;
        }
        if (!isReturning || !camRotObj.Exists())
            return;
        returnElapsed += Clock.SmoothDelta;
        float r = MathF.Min(returnElapsed / RETURN_TIME, 1f);
        camRotObj.LocalEulerAngles = new Vector3(
            EaseTween.EaseOutCubic(releaseEuler.X, Rest, r),
            EaseTween.EaseOutCubic(releaseEuler.Y, 0f, r), 0f);
    }

    /// <summary>Pitch in degrees of the resting camera: straight ahead, or down while the pilot aims a drop.</summary>
    float Rest => isCamLock ? MAX_PITCH : 0f;

    void LookThere(SceneObject eye, SceneObject seat)
    {
        Quaternion wanted = LookAt.Exists() ? Space.Inverse(seat.Rotation) * Space.Look(LookAt.Position - seat.Position, seat.Up) : Space.Euler(Rest, 0f, 0f);
        eye.LocalRotation = Quaternion.Slerp(eye.LocalRotation, wanted, 1f - MathF.Exp(-Clock.SmoothDelta / LookTime));
        looked = LookAt.Exists() || Space.Angle(eye.LocalRotation, wanted) > Ahead;
        isReturning = false;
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

    /// <summary>Normalises an angle to −180 to 180 degrees.</summary>
    static float Wrap(float angle) => Smooth.DeltaAngle(0f, angle);

    void OnCameraLock(bool locked)
    {
        isCamLock = locked;
        OnStickEnd(offset);
        if (!locked && camRotObj.Exists())
            World.Tweens.Stop(camRotObj);
    }
}

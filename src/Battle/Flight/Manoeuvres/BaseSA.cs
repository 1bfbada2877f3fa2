namespace Saltwing.Battle;

/// <summary>Whether the manoeuvre or the pilot flies the plane in a frame of a manoeuvre.</summary>
public enum Flown { ByItself, ByPilot }

/// <summary>Base of the manoeuvres of the player's plane, which run in timed steps. A manoeuvre flies the plane, returns control to the pilot in its
/// last step, and eases out while the pilot already flies.</summary>
/// <param name="seconds">duration of each step on a plane with the usual manoeuvre speed</param>
public abstract class BaseSA(params float[] seconds)
{
    /// <summary>Stick deflection to the right above which a manoeuvre is flown to the right.</summary>
    const float RightFrom = 0.036f;

    /// <summary>Angles smaller than this, in degrees, count as 0.</summary>
    const float NoAngle = 0.045f;

    readonly float[] elapsed = new float[seconds.Length];
    float[] stepSeconds = [];
    IEnumerator<Flown> steps = null!;
    Quaternion leanAtStart, rollAtStart;
    float levelSeconds, levelElapsed, unspent;
    bool levelsLean;

    protected PlayerPlaneCompentMgr Rig { get; private set; } = null!;
    protected SceneObject Plane { get; private set; } = null!;
    protected AeroView View { get; private set; } = null!;
    protected SAType Type { get; private set; }

    /// <summary>Duration of this frame in seconds.</summary>
    protected float FrameTime { get; private set; }

    /// <summary>Factor on the duration of all steps: 0.5 for a plane that needs half the time.</summary>
    protected float TimeScale { get; private set; }

    /// <summary>True for a manoeuvre to the left. It goes to the left unless the stick points to the right at the start.</summary>
    protected bool IsLeft { get; private set; }

    protected float Side => IsLeft ? -1f : 1f;

    public bool HoldsPlane { get; private set; } = true;

    /// <summary>True if the pilot can steer during the whole manoeuvre.</summary>
    public virtual bool IsSteered => false;

    /// <summary>True if the plane turns twice as fast as usual while the manoeuvre eases out.</summary>
    public virtual bool EndsNimbly => true;

    /// <summary>The rotation that the manoeuvre still makes by itself while the pilot already steers.</summary>
    public virtual Quaternion StillTurns => Quaternion.Identity;

    public void StartManoeuvre(PlayerPlaneCompentMgr rig, SAType type)
    {
        (Rig, Plane, View, Type) = (rig, rig.Object, rig.playerControl.CamAero, type);
        TimeScale = PlaneAttribute.UsualPace / rig.planeProperty.SATimeScale;
        stepSeconds = Array.ConvertAll(seconds, ScaleTime);
        IsLeft = rig.playerControl.Stick.X <= RightFrom;
        (leanAtStart, rollAtStart) = (rig.FightRotate.LocalRotation, rig.AeroRotate.LocalRotation);
        steps = Fly();
    }

    /// <summary>Flies one frame. Returns false when the manoeuvre is over.</summary>
    public bool StepManoeuvre()
    {
        FrameTime = unspent = World.Current.Clock.SmoothDelta;
        Level();
        if (!steps.MoveNext())
        {
            Stop();
            View.Reset();
            return false;
        }
        HoldsPlane = steps.Current == Flown.ByItself;
        return true;
    }

    /// <summary>Ends the manoeuvre at any point and switches its effects off. The view keeps its pose, because the next manoeuvre starts from
    /// there.</summary>
    public void Stop()
    {
        HoldsPlane = false;
        steps.Dispose();
    }

    /// <summary>The steps of the manoeuvre as a routine that runs once per frame. Each value that it yields says who flies the plane in that frame.</summary>
    protected abstract IEnumerator<Flown> Fly();

    /// <summary>True while the step goes on at the end of this frame. When the step ends earlier, the rest of the frame counts for the next step;
    /// otherwise the plane would stand still for a moment between them.</summary>
    protected bool In(int step)
    {
        float toGo = Seconds(step) - elapsed[step - 1];
        bool goesOn = unspent < toGo;
        elapsed[step - 1] = goesOn ? elapsed[step - 1] + unspent : Seconds(step);
        unspent = goesOn ? 0f : unspent - toGo;
        return goesOn;
    }

    float ScaleTime(float usual) => usual * TimeScale;

    protected float Seconds(int step) => stepSeconds[step - 1];

    protected float Seconds(int from, int to)
    {
        float sum = 0f;
        for (int step = from; step <= to; step++)
            sum += Seconds(step);
        return sum;
    }

    /// <summary>Seconds spent so far in a range of steps.</summary>
    protected float Spent(int from, int to)
    {
        float sum = 0f;
        for (int step = from; step <= to; step++)
            sum += elapsed[step - 1];
        return sum;
    }

    /// <summary>Share of a range of steps that has been flown, 0 to 1.</summary>
    protected float Share(int from, int to) => Spent(from, to) / Seconds(from, to);

    /// <summary>Moves the plane forward at a share of its speed.</summary>
    protected void GoOn(float share = 1f, float toTheRight = 0f, float up = 0f) =>
        Rig.playerControl.Move(new Vector3(toTheRight, up * FullSpeed, share * FullSpeed), FrameTime);

    /// <summary>Pushes the plane ahead while the pilot already flies it. The autopilot is not pushed, because it must fly no faster than the plane
    /// can.</summary>
    protected void Leap()
    {
        if (!Rig.playerAutoPilot.IsAutoPiloting)
            GoOn();
    }

    float FullSpeed => Rig.speedCtrl.playerSpeed + Rig.speedCtrl.currentGravitySpeed;

    /// <summary>Brings the visible model back in line with the plane, and the camera back behind it.</summary>
    /// <param name="lean">false if the model goes on leaning into its turn, with the camera beside it</param>
    protected void LevelModel(float inSeconds, bool lean = true)
    {
        (levelSeconds, levelsLean) = (inSeconds, lean);
        if (lean)
            Rig.playerControl.flyControl.SetControl(Vector3.Zero);
    }

    /// <summary>Resets the turn rates, so that the plane does not resume the turn from before the manoeuvre.</summary>
    protected void HandBackControl() => Rig.playerControl.flyControl.ResetRates();

    /// <summary>Switches the vapour over the wings on or off.</summary>
    protected static void Vapour(bool on) => Messenger.BroadcastEvent(Constant.MSG_AeroWingCloudEffect, on);

    protected void NotifyLastStep(float inSeconds) => Messenger.BroadcastEvent(FightConst.SA_LAST_STEP, Type, inSeconds);

    protected static void NotifyFinished() => Messenger.BroadcastEvent(FightConst.SA_FINISHED);

    protected static float WrapAngle180(float angle)
    {
        float wrapped = Smooth.DeltaAngle(0f, angle);
        return MathF.Abs(wrapped) <= NoAngle ? 0f : wrapped;
    }

    protected static Vector3 WrapAngle180(Vector3 angles) => new(WrapAngle180(angles.X), WrapAngle180(angles.Y), WrapAngle180(angles.Z));

    void Level()
    {
        if (levelElapsed >= levelSeconds)
            return;
        levelElapsed += FrameTime;
        float share = EaseTween.EaseOutQuad(0f, 1f, Smooth.Clamp01(levelElapsed / levelSeconds));
        Rig.AeroRotate.LocalRotation = Quaternion.Slerp(rollAtStart, Quaternion.Identity, share);
        if (levelsLean)
            Rig.FightRotate.LocalRotation = Quaternion.Slerp(leanAtStart, Quaternion.Identity, share);
    }
}

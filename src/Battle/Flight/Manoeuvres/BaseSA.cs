namespace Saltwing.Battle;

/// <summary>Who flies the plane while a manoeuvre goes on.</summary>
public enum Flown { ByItself, ByPilot }

/// <summary>A figure of aerobatics in timed steps. It flies the plane, gives it back in its last step, and eases out beside
/// normal flight.</summary>
/// <param name="seconds">of each step, on a plane that flies its manoeuvres at the usual pace</param>
public abstract class BaseSA(params float[] seconds)
{
    /// <summary>Pushed further to the right than this, the stick sends a manoeuvre to the right.</summary>
    const float RightFrom = 0.036f;

    /// <summary>What is less than this is no angle.</summary>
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

    /// <summary>Seconds of this frame.</summary>
    protected float FrameTime { get; private set; }

    /// <summary>The plane's pace: 0.5 for one that needs half the time.</summary>
    protected float TimeScale { get; private set; }

    /// <summary>To the left, unless the stick is pushed to the right at the start.</summary>
    protected bool IsLeft { get; private set; }

    protected float Side => IsLeft ? -1f : 1f;

    public bool HoldsPlane { get; private set; } = true;

    /// <summary>The stick counts all the time.</summary>
    public virtual bool IsSteered => false;

    public void StartManoeuvre(PlayerPlaneCompentMgr rig, SAType type)
    {
        (Rig, Plane, View, Type) = (rig, rig.Object, rig.playerControl.CamAero, type);
        TimeScale = PlaneAttribute.UsualPace / rig.planeProperty.SATimeScale;
        stepSeconds = Array.ConvertAll(seconds, ScaleTime);
        IsLeft = rig.playerControl.Stick.X <= RightFrom;
        (leanAtStart, rollAtStart) = (rig.FightRotate.LocalRotation, rig.AeroRotate.LocalRotation);
        steps = Fly();
    }

    /// <summary>One frame of it; false when it is over.</summary>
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

    /// <summary>Ends it wherever it is. What it had switched on goes off; the view stays as it is, for the manoeuvre that follows.</summary>
    public void Stop()
    {
        HoldsPlane = false;
        steps.Dispose();
    }

    /// <summary>What happens after each frame says who flies next.</summary>
    protected abstract IEnumerator<Flown> Fly();

    /// <summary>This frame ends in a step. What is left of the frame when the step is over goes to the next one, or the plane would
    /// stand still for a moment between them.</summary>
    protected bool In(int step)
    {
        float toGo = Seconds(step) - elapsed[step - 1];
        bool ends = unspent < toGo;
        elapsed[step - 1] = ends ? elapsed[step - 1] + unspent : Seconds(step);
        unspent = ends ? 0f : unspent - toGo;
        return ends;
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

    /// <summary>Seconds spent in some steps.</summary>
    protected float Spent(int from, int to)
    {
        float sum = 0f;
        for (int step = from; step <= to; step++)
            sum += elapsed[step - 1];
        return sum;
    }

    /// <summary>The same as a share of their time, 0 to 1.</summary>
    protected float Share(int from, int to) => Spent(from, to) / Seconds(from, to);

    /// <summary>Goes on at a share of the plane's speed.</summary>
    protected void GoOn(float share = 1f, float toTheRight = 0f, float up = 0f) =>
        Rig.playerControl.Move(new Vector3(toTheRight, up * FullSpeed, share * FullSpeed), FrameTime);

    float FullSpeed => Rig.speedCtrl.playerSpeed + Rig.speedCtrl.currentGravitySpeed;

    /// <summary>Brings the visible model back in line with the plane, which may lean into a turn.</summary>
    protected void LevelModel(float inSeconds, bool lean = true) => (levelSeconds, levelsLean) = (inSeconds, lean);

    /// <summary>The pilot gets the plane as it flies now, without the turn that he was in before.</summary>
    protected void HandBackControl() => Rig.playerControl.flyControl.ResetRates();

    /// <summary>Vapour over the wings.</summary>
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

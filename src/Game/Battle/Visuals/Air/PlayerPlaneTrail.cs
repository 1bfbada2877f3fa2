using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>The thread of vapour behind a wing tip. It is as long at any speed. On the player's plane the two threads
/// draw towards each other, and fan out in manoeuvres.</summary>
public sealed class PlayerPlaneTrail : Component
{
    enum Status { SA, SAEnding, SAEnd }

    const int Samples = 60;
    const float TrailLength = 80f, LeastStep = 1f, MostScale = Samples / 10f - 0.1f;

    /// <summary>Half the width at the wing and at the tail.</summary>
    const float StartWidth = 0.1f, EndWidth = 0.4f;

    /// <summary>Close to the eye threads stay thin. The player's own always are, and a little brighter for it.</summary>
    const float Widest = 0.0035f, Brighter = 1.7f;

    /// <summary>Metres from the eye at which a thread is much thinner than a pixel.</summary>
    const float Seen = 700f;

    /// <summary>The player turns on the spot before his own eyes: his threads have so many points for each of the profile.</summary>
    const int Finer = 3;

    const float TailSpread = 0.2f, FullFan = 1.5f, FanReach = 80f;

    /// <summary>Of a manoeuvre's last step: at its beginning the threads come together again.</summary>
    const float ClosingShare = 1f / 18f;

    // Where along its way the thread has points; 10 is the tail.
    static readonly float[] playerProfile = [0f, 0.15f, 0.45f, 0.75f, 1.05f, 1.5f, 2.1f, 2.7f, 3.3f, 3.9f, 4.5f, 5.1f, 5.7f, 6.3f, 6.9f, 7.5f, 8.1f, 10f];
    static readonly float[] otherProfile = [0f, 0.75f, 2.1f, 3.9f, 5.7f, 7.5f, 8.1f, 10f];

    static readonly Colour tip = new(0.2f, 0.22f, 0.24f, 0.14f), tail = new(0.2f, 0.22f, 0.24f, 0f);

    readonly Vector3[] history = new Vector3[Samples];
    LineStrip line = null!;
    MyPlaneBehaviour? playerPlane;
    float[] profile = otherProfile;
    Status status = Status.SAEnd;
    int head;
    float sampleScale = 1f, endingDuration, endingElapsed;
    bool hidden, hovering;

    /// <summary>The thread of the other wing tip.</summary>
    public PlayerPlaneTrail? Partner { get; set; }

    public IReadOnlyList<Vector3> Points => line.Points;

    protected override void OnStarted()
    {
        // a whole way that never was: the first frames draw nothing strange
        Array.Fill(history, Object.Position);
        playerPlane = Object.GetAbove<MyPlaneBehaviour>();
        profile = playerPlane is null ? otherProfile : playerProfile;
        line = Object.GetOrAdd<LineStrip>();
        (line.StartWidth, line.EndWidth, line.Widest, line.StartColour, line.EndColour) = (StartWidth, EndWidth, Widest, tip, tail);
        line.Material.Tint = new Colour(1f, 1f, 1f, Trails.VapourLight * (playerPlane is null ? 1f : Brighter));
        if (playerPlane is null)
            return;
        this.Listen(BattleEvents.AUTO_RETURN, OnTrailHide);
        this.Listen(FightConst.HOVER, OnHover);
        this.Listen(FightConst.MANOEUVRE_REQUEST, OnManoeuvreRequest);
        this.Listen(FightConst.SA_LAST_STEP, OnManoeuvreLastStep);
    }

    protected override void OnLateUpdate()
    {
        if (SleepsUnseen())
            return;
        RecordSample();
        line.Enabled = playerPlane is null ? IsNear() : !hidden && !hovering && FightMgr.Inst is not { isInMovie: true };
        if (!line.Enabled)
            return;
        ComputeSampleScale();
        line.Points.Clear();
        float fan = Fan(Clock.SmoothDelta);
        int finer = playerPlane is null ? 1 : Finer;
        for (int i = 0; i <= (profile.Length - 1) * finer; i++)
            line.Points.Add(ShapePoint(Along(i / finer, i % finer / (float)finer), fan));
        // the newest point is the tip itself, not where it was a metre ago
        line.Points[0] = Object.Position;
    }

    protected override void OnDisabled()
    {
        if (line is not null)
            line.Enabled = false;
    }

    void OnTrailHide(bool on) => hidden = on;

    void OnHover(bool on) => hovering = on;

    void OnManoeuvreRequest(SAType kind) => status = kind == SAType.LR ? Status.SA : status;

    void OnManoeuvreLastStep(SAType kind, float seconds) => (status, endingDuration, endingElapsed) = (Status.SAEnding, seconds * ClosingShare, 0f);

    void RecordSample()
    {
        if (Vector3.DistanceSquared(Object.Position, history[head]) < LeastStep * LeastStep)
            return;
        head = (head + 1) % Samples;
        history[head] = Object.Position;
    }

    bool IsNear() => World.View.Current is { } eye && Vector3.DistanceSquared(eye.Object.Position, history[head]) < Seen * Seen;

    /// <summary>Quick planes leave long steps between their samples, so fewer of them are drawn.</summary>
    void ComputeSampleScale()
    {
        float length = 0f;
        for (int i = 0; i < 10; i++)
            length += Vector3.Distance(Sample(i), Sample(i + 1));
        sampleScale = length <= 0f ? MostScale : MathF.Min(TrailLength / length, MostScale);
    }

    Vector3 Sample(int back) => history[(head - back + Samples) % Samples];

    float Along(int point, float share) => share == 0f ? profile[point] : Smooth.Lerp(profile[point], profile[point + 1], share);

    Vector3 SamplePath(float along)
    {
        float back = MathF.Min(along * sampleScale, Samples - 2);
        int whole = (int)back;
        return Vector3.Lerp(Sample(whole), Sample(whole + 1), back - whole);
    }

    /// <summary>How wide the threads fan out just now.</summary>
    float Fan(float dt)
    {
        if (status == Status.SAEnding)
        {
            endingElapsed += dt;
            if (endingElapsed >= endingDuration)
                status = Status.SAEnd;
        }
        float left = status == Status.SA ? 1f : status == Status.SAEnd || endingDuration <= 0f ? 0f : 1f - endingElapsed / endingDuration;
        return FullFan * left * left;
    }

    Vector3 ShapePoint(float along, float fan)
    {
        Vector3 p = SamplePath(along);
        if (playerPlane is null || Partner is not { line: not null } other)
            return p;
        float spread = along / profile[^1] * TailSpread;
        Vector3 result = p + (other.SamplePath(along) - p) * spread;
        if (fan <= 0f || BattleCamMgr.Instance.mainCam is not { } camera || !camera.Exists())
            return result;
        Vector3 right = camera.Object.Right;
        float angle = Space.Angle(right, SamplePath(profile[^1]) - history[head]);
        return result + right * (MathF.Sin((90f - angle) * Space.ToRadians) * FanReach * fan * spread);
    }
}

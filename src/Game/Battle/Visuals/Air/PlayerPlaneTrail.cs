using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Vapour trail of a wing tip. Its length does not depend on the speed. On the player's plane the two trails come closer towards their ends, and
/// spread in manoeuvres.</summary>
public sealed class PlayerPlaneTrail : Component
{
    enum Status { SA, SAEnding, SAEnd }

    const int Samples = 60;
    const float TrailLength = 80f, LeastStep = 1f, MostScale = Samples / 10f - 0.1f;

    /// <summary>Half the width of the trail at the wing and at its end.</summary>
    const float StartWidth = 0.1f, EndWidth = 0.4f;

    /// <summary>Greatest width near the camera, and the factor that makes up for it by more brightness on the player's plane, whose trails
    /// are always near.</summary>
    const float Widest = 0.0035f, Brighter = 1.7f;

    /// <summary>Distance from the camera in metres beyond which a trail is too thin to be seen.</summary>
    const float Seen = 700f;

    /// <summary>Points of the player's trails for each point of the profile. They need more, because the player sees sharp turns from close by.</summary>
    const int Finer = 3;

    const float TailSpread = 0.2f, FullFan = 1.5f, FanReach = 80f;

    /// <summary>Share of a manoeuvre's last step in which the trails come together again.</summary>
    const float ClosingShare = 1f / 18f;

    // Positions of the trail's points along the recorded path; 10 is its end.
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

    /// <summary>Trail of the other wing tip.</summary>
    public PlayerPlaneTrail? Partner { get; set; }

    public IReadOnlyList<Vector3> Points => line.Points;

    protected override void OnStarted()
    {
        // all samples start at the plane, so that the first frames draw no line from elsewhere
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
        // the newest sample may be up to a metre behind the wing tip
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

    /// <summary>Computes how many samples the trail covers. A fast plane leaves longer steps between them, so it needs fewer.</summary>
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

    /// <summary>Computes how far the trails spread at the moment.</summary>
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

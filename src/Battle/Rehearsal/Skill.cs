namespace Saltwing.Battle;

/// <summary>How well a <see cref="Pilot"/> flies.</summary>
/// <param name="Delay">seconds from seeing to steering</param>
/// <param name="Wobble">degrees that his aim wanders</param>
/// <param name="Alert">from how far away he notices a missile</param>
public sealed record Skill(string Name, float Delay, float Wobble, float Alert)
{
    /// <summary>Share of the missiles that he notices at all, and of those that he answers with what he carries against them.</summary>
    public float Heed { get; init; } = 1f;

    public float Answer { get; init; } = 1f;

    /// <summary>Whether he turns away from a missile, or flies on and hopes.</summary>
    public bool Dodges { get; init; } = true;

    /// <summary>Seconds until he has found his next enemy; twice as long when that one is behind him.</summary>
    public float Search { get; init; }

    /// <summary>How far he pushes the stick, as a share.</summary>
    public float Push { get; init; } = 1f;

    /// <summary>How much of the way that his target will fly he aims ahead.</summary>
    public float Lead { get; init; } = 1f;

    /// <summary>He gets his nose onto a plane that circles, as people do; others follow it some degrees behind for ever. Missions are measured
    /// without it: the computer's planes soon fly straight on.</summary>
    public bool KeepsUp { get; init; }

    /// <summary>How near he comes to a plane that he flies at, before he turns away.</summary>
    public float Closest { get; init; } = 170f;

    /// <summary>Seconds between two missiles.</summary>
    public float Pause { get; init; } = 1.2f;

    /// <summary>Some pilots know one trick only.</summary>
    public bool UsesCannon { get; init; } = true;

    public bool UsesMissiles { get; init; } = true;

    public static readonly Skill Able = new("able", 0f, 0f, 900f), Idle = new("idle", 0f, 0f, 0f);

    /// <summary>A player who has flown for some evenings, and one on his first.</summary>
    public static readonly Skill Usual = new("usual", 0.25f, 2.5f, 600f)
    {
        Heed = 0.75f, Answer = 0.6f, Search = 1f, Push = 0.9f, Lead = 0.85f, Closest = 140f, Pause = 2f,
    };

    public static readonly Skill Newcomer = new("newcomer", 0.4f, 4.5f, 450f)
    {
        Heed = 0.5f, Answer = 0.3f, Dodges = false, Search = 2f, Push = 0.85f, Lead = 0.5f, Closest = 110f, Pause = 3.5f,
    };

    /// <summary>A pilot between two others: newcomers learn while the story goes on.</summary>
    public static Skill Between(Skill less, Skill more, float share, string name)
    {
        return new Skill(name, Of(static s => s.Delay), Of(static s => s.Wobble), Of(static s => s.Alert))
        {
            Heed = Of(static s => s.Heed), Answer = Of(static s => s.Answer), Dodges = share > 0.35f ? more.Dodges : less.Dodges,
            Search = Of(static s => s.Search), Push = Of(static s => s.Push), Lead = Of(static s => s.Lead), Closest = Of(static s => s.Closest),
            Pause = Of(static s => s.Pause),
        };

        float Of(Func<Skill, float> value) => value(less) + (value(more) - value(less)) * share;
    }

    /// <summary>A player who learns while he flies through the story: a newcomer at first, practised by its twelfth mission.</summary>
    public static readonly Skill Learner = Newcomer with { Name = "learner" };

    /// <summary>How well he flies by the time of a mission.</summary>
    public Skill At(int mission) => this == Learner ? Between(Newcomer, Usual, Math.Clamp((mission - 1) / 11f, 0f, 1f), Name) : this;

    /// <summary>Those to whom missions owe something: see <c>./rehearse</c>.</summary>
    public static readonly Skill[] All = [Able, Learner, Idle];

    /// <summary>Those whom missions are made for: see <c>./rehearse --feel</c>.</summary>
    public static readonly Skill[] People = [Able, Usual, Learner, Newcomer];
}

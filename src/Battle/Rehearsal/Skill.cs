namespace Saltwing.Battle;

/// <summary>The skill of a <see cref="Pilot"/>.</summary>
/// <param name="Delay">reaction time in seconds</param>
/// <param name="Wobble">degrees by which the aim wanders</param>
/// <param name="Alert">distance at which the pilot notices a missile</param>
public sealed record Skill(string Name, float Delay, float Wobble, float Alert)
{
    /// <summary>Share of the missiles that the pilot reacts to, and share of those against which he uses a weapon.</summary>
    public float Heed { get; init; } = 1f;

    public float Answer { get; init; } = 1f;

    /// <summary>Whether the pilot turns away from a missile.</summary>
    public bool Dodges { get; init; } = true;

    /// <summary>Seconds that the pilot needs to find his next enemy; twice as long if it is behind him.</summary>
    public float Search { get; init; }

    /// <summary>Share of the full stick deflection that the pilot uses.</summary>
    public float Push { get; init; } = 1f;

    /// <summary>Share of the correct lead with which the pilot aims at a moving target.</summary>
    public float Lead { get; init; } = 1f;

    /// <summary>Whether the pilot can point his nose at a plane that circles, as people can. Other pilots stay some degrees behind it. Missions are
    /// measured without this, because AI planes soon fly straight on.</summary>
    public bool KeepsUp { get; init; }

    /// <summary>Distance at which the pilot turns away from a plane that he flies at.</summary>
    public float Closest { get; init; } = 170f;

    /// <summary>Seconds between two missiles.</summary>
    public float Pause { get; init; } = 1.2f;

    /// <summary>Weapons that the pilot uses.</summary>
    public bool UsesCannon { get; init; } = true;

    public bool UsesMissiles { get; init; } = true;

    public static readonly Skill Able = new("able", 0f, 0f, 900f), Idle = new("idle", 0f, 0f, 0f);

    /// <summary>A player who has flown for some evenings, and a player on the first evening.</summary>
    public static readonly Skill Usual = new("usual", 0.25f, 2.5f, 600f)
    {
        Heed = 0.75f, Answer = 0.6f, Search = 1f, Push = 0.9f, Lead = 0.85f, Closest = 140f, Pause = 2f,
    };

    public static readonly Skill Newcomer = new("newcomer", 0.4f, 4.5f, 450f)
    {
        Heed = 0.5f, Answer = 0.3f, Dodges = false, Search = 2f, Push = 0.85f, Lead = 0.5f, Closest = 110f, Pause = 3.5f,
    };

    /// <summary>A skill between two others, for a newcomer who learns during the story.</summary>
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

    /// <summary>A player who learns during the story: a newcomer at first, practised by the twelfth mission.</summary>
    public static readonly Skill Learner = Newcomer with { Name = "learner" };

    /// <summary>The skill by the time of a mission. It changes only for the learner.</summary>
    public Skill At(int mission) => this == Learner ? Between(Newcomer, Usual, Math.Clamp((mission - 1) / 11f, 0f, 1f), Name) : this;

    /// <summary>Skills that missions are tested with; used by <c>./rehearse</c>.</summary>
    public static readonly Skill[] All = [Able, Learner, Idle];

    /// <summary>Skills of the players whom missions are made for; used by <c>./rehearse --feel</c>.</summary>
    public static readonly Skill[] People = [Able, Usual, Learner, Newcomer];
}

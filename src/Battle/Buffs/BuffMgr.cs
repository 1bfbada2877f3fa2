namespace Saltwing.Battle;

/// <summary>A buff acts on the player's plane: once, or again after a while.</summary>
public readonly record struct BuffFelt(BuffType Type);

/// <summary>Other buffs last for the rest of the battle now.</summary>
public readonly record struct BuffsChanged;

/// <summary>Gives buffs to the player's plane. The lasting ones go over to his next plane, those that go on for a while end with
/// this one.</summary>
public sealed class BuffMgr : MonoSingleton<BuffMgr>
{
    static readonly Dictionary<BuffType, BuffKind> kinds =
        Kinds.Below<BuffKind>(typeof(BuffBase)).ToDictionary(static found => found.Kind.Type, static found => found.Kind);

    readonly List<BuffBase> lastingBuffs = [], timedBuffs = [];

    public IReadOnlyList<BuffBase> Lasting => lastingBuffs;

    static MyPlaneBehaviour? Plane => FightUnitsInfo.Instance.Player is { Destroyed: false } player ? player.Get<MyPlaneBehaviour>() : null;

    /// <summary>Nobody needs a repair for a whole hull.</summary>
    public static bool IsWorthTaking(Configs.BuffDataData row) => HelpsAfter(0, row);

    /// <summary>A player who pays for twice the effect must get more for it.</summary>
    public static bool IsWorthDoubling(Configs.BuffDataData row) => HelpsAfter(1, row);

    /// <summary>Gives a buff now. Without a plane, a lasting one waits for the next.</summary>
    public void BuffFactory(Configs.BuffDataData row, bool doubleEffect)
    {
        if (KindOf(row) is not { } kind)
            return;
        BuffBase buff = kind.Build(row, doubleEffect);
        if (buff.IsLasting)
            lastingBuffs.Add(buff);
        if (Plane is { } plane)
        {
            buff.Apply(plane);
            if (buff is HpRecGapBuff)
                timedBuffs.Add(buff);
            else
                Messenger.Tell(new BuffFelt(kind.Type));
        }
        Messenger.Tell(new BuffsChanged());
    }

    public override void Release()
    {
        lastingBuffs.Clear();
        timedBuffs.Clear();
    }

    protected override void Created()
    {
        this.Listen(FightConst.PLAYER_DEAD, timedBuffs.Clear);
        this.Listen(FightConst.PLAYER_CREATED, ReapplyBuffs);
    }

    protected override void OnUpdate()
    {
        for (int i = timedBuffs.Count - 1; i >= 0; i--)
        {
            if (!timedBuffs[i].TickBuff(Plane, Clock.Delta))
                timedBuffs.RemoveAt(i);
        }
    }

    void ReapplyBuffs(SceneObject created)
    {
        if (created.Get<MyPlaneBehaviour>() is not { } plane)
            return;
        PasSkillFactoryMgr.BuildPlaneSkills(FightUnitsInfo.Instance.Pilot.Refits, plane.planeProperty);
        foreach (BuffBase buff in lastingBuffs)
            buff.Apply(plane);
    }

    static bool HelpsAfter(int times, Configs.BuffDataData row) =>
        Plane is { } plane && KindOf(row)?.Build(row, false).HelpsAfter(times, plane) == true;

    static BuffKind? KindOf(Configs.BuffDataData row)
    {
        if (Enum.TryParse(row.type, out BuffType type) && kinds.TryGetValue(type, out BuffKind? kind))
            return kind;
        Log.Error($"buff {row.id} of the kind {row.type} is not given here");
        return null;
    }
}

namespace Saltwing.Battle;

/// <summary>Sent each time a buff acts on the player's plane.</summary>
public readonly record struct BuffFelt(BuffType Type);

/// <summary>Sent after a buff has been given, when the list of lasting buffs may have changed.</summary>
public readonly record struct BuffsChanged;

/// <summary>Applies buffs to the player's plane. Lasting buffs are passed on to the next plane; timed buffs end with the current one.</summary>
public sealed class BuffMgr : MonoSingleton<BuffMgr>
{
    static readonly Dictionary<BuffType, BuffKind> kinds =
        Kinds.Below<BuffKind>(typeof(BuffBase)).ToDictionary(static found => found.Kind.Type, static found => found.Kind);

    readonly List<BuffBase> lastingBuffs = [], timedBuffs = [];

    public IReadOnlyList<BuffBase> Lasting => lastingBuffs;

    static MyPlaneBehaviour? Plane => FightUnitsInfo.Instance.Player is { Destroyed: false } player ? player.Get<MyPlaneBehaviour>() : null;

    /// <summary>Whether this kind of buff has a class. The others come from the room server or from drones.</summary>
    public static bool Gives(Configs.BuffDataData row) => Find(row) is not null;

    /// <summary>Whether the buff would help the plane now. A repair, for instance, does nothing for a plane with full HP.</summary>
    public static bool IsWorthTaking(Configs.BuffDataData row) => HelpsAfter(0, row);

    /// <summary>Whether the double effect would help more than the single one. Otherwise the player would pay for nothing.</summary>
    public static bool IsWorthDoubling(Configs.BuffDataData row) => HelpsAfter(1, row);

    /// <summary>Applies a buff now. Without a plane, a lasting buff waits for the next one.</summary>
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
        BuffKind? kind = Find(row);
        if (kind is null)
            Log.Error($"buff {row.id} of the kind {row.type} is not given here");
        return kind;
    }

    static BuffKind? Find(Configs.BuffDataData row) => Enum.TryParse(row.type, out BuffType type) ? kinds.GetValueOrDefault(type) : null;
}

namespace Saltwing.Battle;

/// <summary>Things that follow from others while a wave runs, told in rows of PassiveStroy: when these units are gone, those come; when the player
/// flies there, a line is spoken. Belongs to one battle and ends with it.</summary>
public sealed class PasStroyFactoryMgr : Component
{
    readonly List<PasStroyBase> triggers = [];

    /// <summary>What has been set off and is not over yet.</summary>
    readonly List<PasStroyEventBase> events = [];

    MapModeBasicCtl mode = null!;

    /// <summary>Forgets what the last wave waited for; what has begun goes on.</summary>
    public void BuildGroupEvents(List<MapWaveData> tasks)
    {
        Clear();
        foreach (int id in tasks.SelectMany(static task => task.data.passiveStoryIds))
        {
            if (id != 0)
                CreateFromRow(id);
        }
    }

    public void Clear() => triggers.Clear();

    /// <summary>One frame.</summary>
    public void Tick()
    {
        Test<PasStroyEnterRng>(null);
        for (int i = 0; i < events.Count; i++)
        {
            if (!events[i].isTrigger)
                events[i].Trigger(mode);
        }
        events.RemoveAll(static one => one.isTrigger);
    }

    /// <summary>Ends an entry by its row: what waits never begins, what runs is over.</summary>
    public void Remove(int id)
    {
        foreach (PasStroyBase trigger in triggers)
            trigger.isTriggered |= trigger.pasId == id;
        foreach (PasStroyEventBase running in events)
            running.isTrigger |= running.pasId == id;
    }

    protected override void OnAwake()
    {
        mode = Get<MapModeBasicCtl>()!;
        this.Listen(FightConst.UNIT_DEAD, Test<PasStroyAiDestroy>);
        this.Listen(Constant.UNIT_HP_DAMAGED, Test<PasStroyHpPercentage>);
    }

    void Test<T>(UnitWrap? about) where T : PasStroyBase
    {
        for (int i = 0; i < triggers.Count; i++)
        {
            if (triggers[i] is not T { isTriggered: false } trigger || !trigger.Holds(about))
                continue;
            trigger.isTriggered = true;
            events.Add(trigger.Event);
        }
    }

    void CreateFromRow(int id)
    {
        if (PassiveStroyMgr.Instance.GetById(id) is not { } row)
        {
            Log.Error($"there is no passive event {id}");
            return;
        }
        if (row.triggerType == (int)PasStroyTriggerType.None)
            events.Add(CreateEvent(row));
        else
            triggers.Add(CreateTrigger(row));
    }

    static PasStroyBase CreateTrigger(Configs.PassiveStroyData row)
    {
        PasStroyBase trigger = PasFields.Make<PasStroyBase>((PasStroyTriggerType)row.triggerType, row.triggerParams);
        (trigger.pasId, trigger.Event) = (row.id, CreateEvent(row));
        return trigger;
    }

    static PasStroyEventBase CreateEvent(Configs.PassiveStroyData row)
    {
        PasStroyEventBase follows = PasFields.Make<PasStroyEventBase>((PasStroyEventType)row.eventType, row.eventParams);
        follows.pasId = row.id;
        return follows;
    }
}

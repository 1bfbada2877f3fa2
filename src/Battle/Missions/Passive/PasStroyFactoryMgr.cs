namespace Saltwing.Battle;

/// <summary>Runs the passive events of a battle, which are defined in rows of PassiveStroy. For example, reinforcements come when certain units have
/// been destroyed, or a line is spoken when the player flies to a place.</summary>
public sealed class PasStroyFactoryMgr : Component
{
    readonly List<PasStroyBase> triggers = [];

    /// <summary>Events that have started and are not done yet.</summary>
    readonly List<PasStroyEventBase> events = [];

    MapModeBasicCtl mode = null!;

    /// <summary>Replaces the triggers of the last wave by those of the given tasks. Events that have already started continue.</summary>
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

    /// <summary>Runs one frame: checks the triggers for places and runs the events that have started.</summary>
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

    /// <summary>Removes the entry of a row: its trigger never fires, and its event ends if it is running.</summary>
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

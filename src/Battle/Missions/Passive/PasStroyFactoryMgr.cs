namespace Saltwing.Battle;

/// <summary>Things that follow from others while a wave runs, told in rows of PassiveStroy: when these are gone, those come; when he flies
/// there, somebody speaks. Belongs to one battle and ends with it.</summary>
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
        for (int i = 0; i < triggers.Count; i++)
            Test(triggers[i], null, PasStroyTriggerType.EnterRange);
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

    protected override void OnCreated()
    {
        mode = Get<MapModeBasicCtl>()!;
        this.Listen<UnitWrap>(FightConst.UNIT_DEAD, unit => Hear(unit, PasStroyTriggerType.AiDestroy));
        this.Listen<UnitWrap>(Constant.AIApplyDamage, unit => Hear(unit, PasStroyTriggerType.HpPercentage));
    }

    void Hear(UnitWrap unit, PasStroyTriggerType about)
    {
        for (int i = 0; i < triggers.Count; i++)
            Test(triggers[i], unit, about);
    }

    void Test(PasStroyBase trigger, UnitWrap? unit, PasStroyTriggerType about)
    {
        if (trigger.isTriggered || trigger.Type != about || !trigger.Holds(unit))
            return;
        trigger.isTriggered = true;
        events.Add(trigger.Event);
    }

    void CreateFromRow(int id)
    {
        if (PassiveStroyMgr.Instance.GetById(id) is not { } row)
        {
            Log.Error($"there is no passive event {id}");
            return;
        }
        if (PasStroyEventBase.Create((PasStroyEventType)row.eventType) is not { } follows)
        {
            Log.Error($"passive event {id} has the unknown event {row.eventType}");
            return;
        }
        follows.pasId = id;
        follows.Init(row.eventParams.Split('|'));
        if (row.triggerType == (int)PasStroyTriggerType.None)
        {
            events.Add(follows);
            return;
        }
        if (PasStroyBase.Create((PasStroyTriggerType)row.triggerType) is not { } trigger)
        {
            Log.Error($"passive event {id} has the unknown trigger {row.triggerType}");
            return;
        }
        (trigger.pasId, trigger.Event) = (id, follows);
        trigger.Init(row.triggerParams.Split('|'));
        triggers.Add(trigger);
    }
}

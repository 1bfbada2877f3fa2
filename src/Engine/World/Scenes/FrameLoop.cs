namespace Saltwing.Engine;

/// <summary>Calls the frame hooks of all active components, in the order in which they were switched on.</summary>
sealed class FrameLoop
{
    /// <summary>Number of entries per gap above which gaps stay in the list: skipping them costs less than closing them.</summary>
    const int FewGaps = 8;

    readonly List<Component> waitingForStart = [];
    readonly List<Place> updates = [], aims = [], lates = [], fixedSteps = [];
    int updateGaps, aimGaps, lateGaps, fixedGaps;

    public void Add(Component c)
    {
        if (!c.HasStarted)
        {
            if ((c.Overridden & Hooks.Start) != 0)
                waitingForStart.Add(c);
            else
                c.HasStarted = true;
        }
        if ((c.Overridden & Hooks.Update) != 0)
            c.UpdateSlot = Put(updates, c);
        if ((c.Overridden & Hooks.Aim) != 0)
            c.AimSlot = Put(aims, c);
        if ((c.Overridden & Hooks.Late) != 0)
            c.LateSlot = Put(lates, c);
        if ((c.Overridden & Hooks.Fixed) != 0)
            c.FixedSlot = Put(fixedSteps, c);
    }

    public void Remove(Component c)
    {
        Clear(updates, ref c.UpdateSlot, ref updateGaps);
        Clear(aims, ref c.AimSlot, ref aimGaps);
        Clear(lates, ref c.LateSlot, ref lateGaps);
        Clear(fixedSteps, ref c.FixedSlot, ref fixedGaps);
    }

    public void StartNew()
    {
        for (int i = 0; i < waitingForStart.Count; i++)
        {
            Component c = waitingForStart[i];
            if (c.HasStarted || !c.IsRunning)
                continue;
            c.HasStarted = true;
            try
            {
                c.OnStarted();
            }
            catch (Exception e)
            {
                Log.Error($"starting {c} failed: {e}");
            }
        }
        waitingForStart.Clear();
    }

    public void FixedStep() => Step<FixedHook>(fixedSteps);

    public void Update() => Step<UpdateHook>(updates);

    public void Aim() => Step<AimHook>(aims);

    public void LateUpdate() => Step<LateHook>(lates);

    /// <summary>A struct around a component. It avoids the type check that a list of references makes for each element.</summary>
    readonly record struct Place(Component? Component);

    /// <summary>The hooks as types, so that the compiler makes a separate loop for each. Thousands of components are called in every frame.</summary>
    interface IHook
    {
        static abstract void Call(Component c);
    }

    readonly struct FixedHook : IHook
    {
        public static void Call(Component c) => c.OnFixedStep();
    }

    readonly struct UpdateHook : IHook
    {
        public static void Call(Component c) => c.OnUpdate();
    }

    readonly struct AimHook : IHook
    {
        public static void Call(Component c) => c.OnAim();
    }

    readonly struct LateHook : IHook
    {
        public static void Call(Component c) => c.OnLateUpdate();
    }

    /// <summary>Calls the hook of all components. Components added meanwhile wait for the next step.</summary>
    static void Step<T>(List<Place> all) where T : struct, IHook
    {
        int count = all.Count;
        for (int i = 0; i < count; i++)
        {
            if (all[i].Component is not { HasStarted: true } c)
                continue;
            try
            {
                T.Call(c);
            }
            catch (Exception e)
            {
                Fail(c, e);
            }
        }
    }

    /// <summary>Removes the gaps that disabled components have left. Called between frames, when no loop uses the lists.</summary>
    public void Tidy()
    {
        Close(updates, ref updateGaps, static (c, slot) => c.UpdateSlot = slot);
        Close(aims, ref aimGaps, static (c, slot) => c.AimSlot = slot);
        Close(lates, ref lateGaps, static (c, slot) => c.LateSlot = slot);
        Close(fixedSteps, ref fixedGaps, static (c, slot) => c.FixedSlot = slot);
    }

    static void Fail(Component c, Exception e) => Log.ErrorOnce($"a step of {c} failed: {e}");

    static int Put(List<Place> list, Component c)
    {
        list.Add(new(c));
        return list.Count - 1;
    }

    static void Clear(List<Place> list, ref int slot, ref int gaps)
    {
        if (slot >= 0)
        {
            list[slot] = default;
            gaps++;
        }
        slot = -1;
    }

    static void Close(List<Place> list, ref int gaps, Action<Component, int> place)
    {
        if (gaps * FewGaps <= list.Count)
            return;
        gaps = 0;
        int to = 0;
        for (int from = 0; from < list.Count; from++)
        {
            if (list[from].Component is not { } c)
                continue;
            if (to != from)
            {
                list[to] = new(c);
                place(c, to);
            }
            to++;
        }
        list.RemoveRange(to, list.Count - to);
    }
}

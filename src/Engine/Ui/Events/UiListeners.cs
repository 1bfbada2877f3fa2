namespace Saltwing.Engine.Ui;

/// <summary>Who hears of one kind of event. The same listener added again is still there only once.</summary>
public sealed class UiListeners(UiObject owner)
{
    readonly List<Delegate> all = [];

    public int Count => all.Count;

    public void Add(Action listener) => AddAny(listener);

    public void Add(Action<UiEvent> listener) => AddAny(listener);

    public void Remove(Action listener) => all.Remove(listener);

    /// <summary>This one in place of all others: right for rows that are filled again and again.</summary>
    public void Set(Action? listener)
    {
        all.Clear();
        if (listener is not null)
            all.Add(listener);
    }

    public void Set(Action<UiEvent>? listener)
    {
        all.Clear();
        if (listener is not null)
            all.Add(listener);
    }

    /// <summary>Raises the event by code. The parents hear nothing of it.</summary>
    public void Fire(object? data = null)
    {
        if (all.Count > 0)
            Call(new UiEvent { Source = owner, Data = data });
    }

    internal void Call(UiEvent e)
    {
        if (all.Count == 0)
            return;
        // a listener may add and remove others, itself too
        foreach (Delegate listener in all.ToArray())
        {
            e.Sender = owner;
            try
            {
                if (listener is Action plain)
                    plain();
                else
                    ((Action<UiEvent>)listener)(e);
            }
            catch (Exception x)
            {
                Log.Error($"a listener of {owner} failed: {x}");
            }
        }
    }

    void AddAny(Delegate listener)
    {
        if (!all.Contains(listener))
            all.Add(listener);
    }
}

namespace Saltwing.Engine.Ui;

/// <summary>Listeners for one kind of event. Adding the same listener again has no effect.</summary>
public sealed class UiListeners(UiObject owner)
{
    readonly List<Delegate> all = [];

    public int Count => all.Count;

    public void Add(Action listener) => AddAny(listener);

    public void Add(Action<UiEvent> listener) => AddAny(listener);

    public void Remove(Action listener) => all.Remove(listener);

    /// <summary>Replaces all listeners with this one, as needed for list rows that are reused.</summary>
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

    /// <summary>Raises the event by code. The parents do not receive it.</summary>
    public void Fire(object? data = null)
    {
        if (all.Count > 0)
            Call(new UiEvent { Source = owner, Data = data });
    }

    internal void Call(UiEvent e)
    {
        if (all.Count == 0)
            return;
        // a copy, because a listener may add and remove listeners, even itself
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

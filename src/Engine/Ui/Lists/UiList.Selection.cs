namespace Saltwing.Engine.Ui;

public enum SelectionMode : byte
{
    Single,

    /// <summary>Each click selects or deselects a row.</summary>
    Multiple,
    None,
}

/// <summary>Selected items. They are stored by item, not by row, so scrolling does not change them.</summary>
public sealed partial class UiList
{
    readonly SortedSet<int> chosen = [];
    readonly HashSet<UiObject> chosenRows = [];

    public SelectionMode SelectionMode { get; set; }

    /// <summary>Index of the first selected item, −1 for none. Setting an index without an item clears the selection.</summary>
    public int SelectedIndex
    {
        get
        {
            foreach (int index in Selection())
                return index;
            return -1;
        }
        set
        {
            ClearSelection();
            if (value >= 0 && value < ItemCount)
                Select(value);
        }
    }

    /// <summary>Indexes of all selected items, in ascending order.</summary>
    public IReadOnlyList<int> Selection()
    {
        if (IsVirtual)
            return [.. chosen];
        var found = new List<int>();
        for (int i = 0; i < Children.Count; i++)
        {
            if (chosenRows.Contains(Children[i]))
                found.Add(i);
        }
        return found;
    }

    public void Select(int item, bool scrollTo = false)
    {
        if (SelectionMode == SelectionMode.None || item < 0 || item >= ItemCount)
            return;
        if (SelectionMode == SelectionMode.Single)
            ClearSelection();
        Mark(item, true);
        if (scrollTo)
            ScrollToItem(item);
    }

    public void Deselect(int item) => Mark(item, false);

    public void ClearSelection()
    {
        foreach (int item in Selection())
            Mark(item, false);
    }

    void Mark(int item, bool on)
    {
        UiObject? row = IsVirtual ? ItemAt(item) : item < Children.Count ? Children[item] : null;
        if (IsVirtual)
            _ = on ? chosen.Add(item) : chosen.Remove(item);
        else if (row is not null)
            _ = on ? chosenRows.Add(row) : chosenRows.Remove(row);
        if (row is UiButton button)
            button.Selected = on;
    }

    /// <summary>Updates the selection when code selects or deselects the button of a row.</summary>
    internal void RowSelected(UiButton row, bool on)
    {
        // while a row is being filled, its button follows the selection, not the other way round
        if (placing)
            return;
        if (!IsVirtual)
        {
            _ = on ? chosenRows.Add(row) : chosenRows.Remove(row);
            return;
        }
        int item = ChildToItemIndex(GetChildIndex(row));
        _ = on ? chosen.Add(item) : chosen.Remove(item);
    }

    /// <summary>Selects a clicked row, before the listeners are called.</summary>
    internal void RowClicked(UiObject row)
    {
        int item = ChildToItemIndex(GetChildIndex(row));
        if (SelectionMode == SelectionMode.Multiple && Selection().Contains(item))
            Deselect(item);
        else
            Select(item);
    }

    protected internal override void Clicked(UiEvent e)
    {
        base.Clicked(e);
        UiObject? row = e.Source;
        while (row is not null && row.Parent != this)
            row = row.Parent;
        if (row is not null)
            OnItemClick.Fire(row);
    }
}

/// <summary>Unused rows, kept for reuse by the address of their item.</summary>
sealed class UiRowPool
{
    readonly Dictionary<string, Stack<UiObject>> waiting = [];

    public UiObject Take(string address)
    {
        if (waiting.TryGetValue(address, out Stack<UiObject>? rows) && rows.TryPop(out UiObject? row))
            return row;
        row = UiObject.Root.Packages.Create(address)
            ?? throw new InvalidOperationException($"a list has no item to make rows from: \"{address}\"");
        row.Address = address;
        return row;
    }

    public void Put(UiObject row)
    {
        if (!waiting.TryGetValue(row.Address, out Stack<UiObject>? rows))
            waiting[row.Address] = rows = new Stack<UiObject>();
        rows.Push(row);
    }

    public void Dispose()
    {
        foreach (UiObject row in waiting.Values.SelectMany(r => r))
            row.Dispose();
        waiting.Clear();
    }
}

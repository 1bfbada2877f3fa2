using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum ListFlow : byte
{
    /// <summary>Rows below each other.</summary>
    Column,

    /// <summary>Rows side by side.</summary>
    Row,

    /// <summary>Several items per line, scrolled vertically.</summary>
    Grid,

    /// <summary>Several items per column, scrolled horizontally.</summary>
    GridAcross,
}

/// <summary>A list of rows made from package items. Plain lists have a row for each item, virtual lists only for visible ones. Setting
/// <see cref="ItemCount"/> fills all visible rows at once.</summary>
public sealed partial class UiList : UiComponent
{
    readonly UiRowPool pool = new();
    bool arranged = true;
    UiListeners? itemClick;

    public UiList() => Opaque = false;

    /// <summary>Raised by a click on a row, after the row was selected. The data of the event is the row. Code may raise it too.</summary>
    public UiListeners OnItemClick => itemClick ??= new(this);

    /// <summary>Address of the package item that rows are made from.</summary>
    public string DefaultItem { get; set; } = "";

    /// <summary>Returns the address of the package item for each row, for lists with different kinds of rows.</summary>
    public Func<int, string>? ItemProvider { get; set; }

    /// <summary>Fills a row for an item. Rows are reused, so it must set every property.</summary>
    public Action<int, UiObject>? ItemRenderer { get; set; }

    public ListFlow Flow { get; set; }

    /// <summary>Space between the rows, horizontal and vertical.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>Items per line of a grid; 0: as many as fit.</summary>
    public int PerLine { get; set; }

    /// <summary>True when the rows of a column get the width of the list.</summary>
    public bool Stretches { get; set; } = true;

    /// <summary>Alignment of the rows when they do not fill the list.</summary>
    public Align Align { get; set; }

    internal bool Down => Flow is ListFlow.Column or ListFlow.Grid;

    public int ItemCount
    {
        get => IsVirtual ? count : Children.Count;
        set
        {
            if (IsVirtual)
                SetVirtualCount(value);
            else
                FillPlain(value);
        }
    }

    /// <summary>Adds a row at the end. A row from the pool may still have old texts and listeners.</summary>
    public UiObject AddItemFromPool(string? address = null) => AddChild(pool.Take(address ?? DefaultItem));

    public void RemoveChildToPool(UiObject row)
    {
        RemoveChild(row);
        pool.Put(row);
    }

    public void RemoveChildrenToPool()
    {
        while (Children.Count > 0)
            RemoveChildToPool(Children[^1]);
        chosenRows.Clear();
    }

    /// <summary>The row of an item, or null when the item is out of view.</summary>
    public UiObject? ItemAt(int index)
    {
        int child = ItemToChildIndex(index);
        return child >= 0 && child < Children.Count ? Children[child] : null;
    }

    /// <summary>The row of an item, after scrolling it into view if necessary.</summary>
    public UiObject? Reach(int index)
    {
        if (index < 0 || index >= ItemCount)
            return null;
        ScrollToItem(index);
        return ItemAt(index);
    }

    public void ScrollToItem(int index, bool animated = false, bool toStart = false)
    {
        if (Scroll is null || index < 0 || index >= ItemCount)
            return;
        Arrange();
        Rect area;
        int tries = 0;
        do
        {
            area = AreaOfItem(index);
            if (toStart || Scroll.Endless)
                Scroll.MoveTo(new Vector2(area.X, area.Y), animated);
            else
                Scroll.Reveal(area, animated);
            // rows of another size may have come into view and moved the item, so try again
        }
        while (!animated && area != AreaOfItem(index) && ++tries < 10);
    }

    Rect AreaOfItem(int index) => IsVirtual ? NearestAreaOf(index) : Children[index].Bounds;

    /// <summary>First item that is more than half visible.</summary>
    public int FirstInView
    {
        get
        {
            Arrange();
            Vector2 at = -Shift;
            for (int i = 0; i < Children.Count; i++)
            {
                if ((Down ? Children[i].Bounds.Centre.Y - at.Y : Children[i].Bounds.Centre.X - at.X) > 0f)
                    return ChildToItemIndex(i);
            }
            return 0;
        }
    }

    public override UiObject AddChild(UiObject child, int index)
    {
        base.AddChild(child, index);
        Disarrange();
        return child;
    }

    public override void RemoveChild(UiObject child)
    {
        base.RemoveChild(child);
        // a row that comes back from the pool must not look selected
        if (chosenRows.Remove(child) && child is UiButton button)
            button.Selected = false;
        Disarrange();
    }

    public override void Dispose()
    {
        pool.Dispose();
        base.Dispose();
    }

    internal override void Scrolled()
    {
        if (IsVirtual)
            ShowRows(renderAll: false);
    }

    internal override void ChildResized(UiObject child)
    {
        if (!placing)
            Disarrange();
    }

    protected override void SizeChanged(Vector2 change)
    {
        base.SizeChanged(change);
        Disarrange();
    }

    internal override void RenderInside(Canvas canvas)
    {
        Arrange();
        base.RenderInside(canvas);
    }

    internal override UiObject? HitInside(Vector2 point)
    {
        Arrange();
        return base.HitInside(point);
    }

    void Disarrange()
    {
        if (placing)
            return;
        arranged = false;
        Scroll?.ContentChanged();
    }

    void FillPlain(int wanted)
    {
        while (Children.Count > wanted)
            RemoveChildToPool(Children[^1]);
        while (Children.Count < wanted)
            AddItemFromPool(ItemProvider?.Invoke(Children.Count));
        for (int i = 0; i < wanted && i < Children.Count; i++)
            Render(i, Children[i]);
    }

    /// <summary>Fills a row. An error is logged and does not affect the other rows.</summary>
    void Render(int item, UiObject row)
    {
        try
        {
            ItemRenderer?.Invoke(item, row);
        }
        catch (Exception x)
        {
            Log.ErrorOnce($"row {item} of {this} could not be filled: {x}");
        }
    }
}

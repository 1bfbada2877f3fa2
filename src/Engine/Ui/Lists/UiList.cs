using System.Numerics;

namespace Saltwing.Engine.Ui;

public enum ListFlow : byte
{
    /// <summary>One under another.</summary>
    Column,

    /// <summary>One beside another.</summary>
    Row,

    /// <summary>Rows of several, scrolled downwards.</summary>
    Grid,

    /// <summary>Columns of several, scrolled sideways.</summary>
    GridAcross,
}

/// <summary>Rows made from package items. Plain lists hold a row for each item; virtual ones only those in view.
/// Setting <see cref="ItemCount"/> fills all visible rows at once.</summary>
public sealed partial class UiList : UiComponent
{
    readonly UiRowPool pool = new();
    bool arranged = true;
    UiListeners? itemClick;

    public UiList() => Opaque = false;

    /// <summary>A click on a row, after it was selected; the event's data is the row. Code may raise it with any row.</summary>
    public UiListeners OnItemClick => itemClick ??= new(this);

    /// <summary>The package item that rows are made from.</summary>
    public string DefaultItem { get; set; } = "";

    /// <summary>The address of each row's item, for lists of mixed rows.</summary>
    public Func<int, string>? ItemProvider { get; set; }

    /// <summary>Fills a row. Rows are used again, so it sets everything.</summary>
    public Action<int, UiObject>? ItemRenderer { get; set; }

    public ListFlow Flow { get; set; }

    /// <summary>Between rows, sideways and downwards.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>Items a line of a grid; 0: as many as fit.</summary>
    public int PerLine { get; set; }

    /// <summary>Rows of a column take the list's width.</summary>
    public bool Stretches { get; set; } = true;

    /// <summary>Where the rows stand when they do not fill the list.</summary>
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

    /// <summary>A new row at the end, from the pool when it has one; it may have old texts and listeners.</summary>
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

    /// <summary>The row that shows an item; none when it is out of view.</summary>
    public UiObject? ItemAt(int index)
    {
        int child = ItemToChildIndex(index);
        return child >= 0 && child < Children.Count ? Children[child] : null;
    }

    /// <summary>The row of an item, scrolled into view when it has to be.</summary>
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
            // rows of other sizes came into view on the way and have moved the item
        }
        while (!animated && area != AreaOfItem(index) && ++tries < 10);
    }

    Rect AreaOfItem(int index) => IsVirtual ? NearestAreaOf(index) : Children[index].Bounds;

    /// <summary>The first item of which more than half can be seen.</summary>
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
        chosenRows.Remove(child);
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

    /// <summary>A row that cannot be filled must not take the others along.</summary>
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

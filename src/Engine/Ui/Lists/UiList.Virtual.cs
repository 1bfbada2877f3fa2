using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Virtual lists, which only have rows for the visible items. A row that scrolls out of view is reused on the other side.</summary>
public sealed partial class UiList
{
    /// <summary>A row and its place. In an endless list the places continue beyond the last item; the item is the remainder.</summary>
    readonly record struct ShownRow(int Place, UiObject Row);

    readonly List<ShownRow> shown = [], leaving = [];
    List<float>? lineSizes;
    Vector2 itemSize;
    int count, lineLength = 1;

    public bool IsVirtual { get; private set; }

    public bool IsEndless => Scroll is { Endless: true };

    /// <summary>Makes the list virtual, so that only visible items have rows. Repeated calls have no effect.</summary>
    public void SetVirtual()
    {
        if (IsVirtual)
            return;
        RemoveChildrenToPool();
        IsVirtual = true;
        if (Scroll is null)
            MakeScrollable(!Down, Down);
        MeasureItem();
    }

    /// <summary>Makes the list virtual and endless: the first item follows the last.</summary>
    public void SetVirtualAndEndless()
    {
        SetVirtual();
        Scroll!.Endless = true;
        Scroll.Snaps = true;
    }

    /// <summary>Fills all visible rows again.</summary>
    public void Refresh()
    {
        if (IsVirtual)
            ShowRows(renderAll: true);
        else
            FillPlain(Children.Count);
    }

    public int ChildToItemIndex(int child)
    {
        if (!IsVirtual || child < 0 || child >= shown.Count)
            return child;
        return ItemOf(shown[child].Place);
    }

    /// <summary>Index of the row for an item, −1 when it has none.</summary>
    public int ItemToChildIndex(int item)
    {
        if (!IsVirtual)
            return item;
        Arrange();
        return shown.FindIndex(r => ItemOf(r.Place) == item);
    }

    /// <summary>Scrolls the next row into view, so that the focus can move to it: rows out of view do not exist.</summary>
    /// <returns>true when the row did not exist before</returns>
    internal bool LetNextRowIn(UiObject focused, bool ahead)
    {
        // pages that fill the whole list turn by themselves or with buttons
        if (!IsVirtual || IsEndless || Along(itemSize + Gap) >= Along(Size))
            return false;
        UiObject row = focused;
        while (row.Parent != this)
            row = row.Parent!;
        int next = Math.Clamp(ChildToItemIndex(GetChildIndex(row)) + (ahead ? lineLength : -lineLength), 0, count - 1);
        if (ItemToChildIndex(next) >= 0)
            return false;
        ScrollToItem(next);
        return true;
    }

    Vector2 VirtualSize => count == 0 ? Vector2.Zero : Make(LineOffset(LineCount) - Along(Gap), Across(Size));

    int LineCount => (count + lineLength - 1) / lineLength;

    int ItemOf(int place) => count == 0 ? 0 : (place % count + count) % count;

    void MeasureItem()
    {
        if (DefaultItem.Length == 0)
            return;
        UiObject sample = pool.Take(DefaultItem);
        itemSize = sample.Size;
        pool.Put(sample);
    }

    void SetVirtualCount(int wanted)
    {
        if (itemSize == Vector2.Zero)
            MeasureItem();
        count = Math.Max(0, wanted);
        // known sizes stay, or the rows in view would move
        if (lineSizes is { } known)
            lineSizes = [.. Enumerable.Range(0, LineCount).Select(line => line < known.Count ? known[line] : Along(itemSize))];
        chosen.RemoveWhere(i => i >= count);
        Scroll!.ContentChanged();
        arranged = true;
        ShowRows(renderAll: true);
    }

    /// <summary>Position of a line. Rows usually have the same size; otherwise their sizes are added up.</summary>
    float LineOffset(int line)
    {
        float even = Along(itemSize) + Along(Gap);
        if (lineSizes is null)
            return line * even;
        float sum = 0f;
        for (int i = 0; i < line; i++)
            sum += lineSizes[i] + Along(Gap);
        return sum;
    }

    int LineUnder(float along)
    {
        if (lineSizes is null)
            return (int)MathF.Floor(along / MathF.Max(1f, Along(itemSize) + Along(Gap)));
        float sum = 0f;
        for (int i = 0; i < lineSizes.Count; i++)
        {
            sum += lineSizes[i] + Along(Gap);
            if (sum > along)
                return i;
        }
        return Math.Max(0, lineSizes.Count - 1);
    }

    Rect AreaOf(int place)
    {
        int line = (int)MathF.Floor(place / (float)lineLength);
        Vector2 at = Make(LineOffset(line), (place - line * lineLength) * (Across(itemSize) + Across(Gap)));
        Vector2 size = lineSizes is null ? itemSize : Make(lineSizes[line], Across(itemSize));
        return new Rect(at.X, at.Y, size.X, size.Y);
    }

    /// <summary>Area of an item. In an endless list it is at many places, and the one nearest to the current position is returned.</summary>
    Rect NearestAreaOf(int item)
    {
        if (!IsEndless)
            return AreaOf(item);
        float length = LineOffset(count), now = Along(Scroll!.Position), at = LineOffset(item);
        at += MathF.Round((now - at) / length) * length;
        Vector2 corner = Make(at, 0);
        return new Rect(corner.X, corner.Y, itemSize.X, itemSize.Y);
    }

    void ShowRows(bool renderAll)
    {
        if (placing)
            return;
        placing = true;
        bool resized;
        float pushed;
        try
        {
            (resized, pushed) = PlaceRows(renderAll);
        }
        finally
        {
            placing = false;
        }
        if (resized)
            Scroll!.ContentChanged(Make(pushed, 0f));
    }

    /// <returns>whether a line has another size than expected, and how far the one at the upper edge has moved the others</returns>
    (bool Resized, float Pushed) PlaceRows(bool renderAll)
    {
        int before = lineLength;
        lineLength = IsEndless ? 1 : LineLength(itemSize);
        float from = Along(Scroll!.Position), to = from + Along(Size);
        int first = LineUnder(from) * lineLength;
        if (!IsEndless)
            first = Math.Clamp(first, 0, count);

        // rows that are still needed keep their place; all others are reused
        leaving.Clear();
        leaving.AddRange(shown);
        shown.Clear();
        float at = LineOffset(first / lineLength), stepAcross = Across(itemSize) + Across(Gap);
        float spare = IsEndless ? 0f : Before(IsGrid
            ? Across(Size) + Across(Gap) - Math.Min(count, lineLength) * stepAcross
            : Along(Size) - Along(VirtualSize));
        bool resized = lineLength != before;
        float pushed = 0f;
        for (int place = first; count > 0 && at < to && (IsEndless || place < count);)
        {
            float thickest = 0f;
            for (int i = 0; i < lineLength && (IsEndless || place < count); i++, place++)
            {
                UiObject row = Fill(place, renderAll);
                row.Position = IsGrid ? Make(at, i * stepAcross + spare) : Make(at + spare, 0f);
                thickest = MathF.Max(thickest, Along(row.Size));
            }
            float grown = Remember(ItemOf(place - 1) / lineLength, thickest);
            resized |= grown != 0f;
            if (at < from)
                pushed += grown;
            at += MathF.Max(1f, thickest + Along(Gap));
        }
        foreach (ShownRow left in leaving)
            RemoveChildToPool(left.Row);
        leaving.Clear();
        return (resized, pushed);
    }

    UiObject Fill(int place, bool renderAll)
    {
        int item = ItemOf(place);
        string address = ItemProvider?.Invoke(item) ?? DefaultItem;
        int found = leaving.FindIndex(r => r.Place == place && r.Row.Address == address);
        bool render = renderAll || found < 0;
        if (found < 0)
            found = leaving.FindLastIndex(r => r.Row.Address == address && !StaysAfter(r.Place, place));
        UiObject row;
        if (found >= 0)
        {
            row = leaving[found].Row;
            leaving.RemoveAt(found);
            if (Children[shown.Count] != row)
                SetChildIndex(row, shown.Count);
        }
        else
        {
            row = pool.Take(address);
            base.AddChild(row, shown.Count);
        }
        shown.Add(new ShownRow(place, row));
        if (Flow == ListFlow.Column && Stretches)
            row.Width = Width;
        if (render)
        {
            Render(item, row);
            // the selection of the list applies, whatever the renderer has set
            if (row is UiButton button)
                button.Selected = chosen.Contains(item);
        }
        return row;
    }

    /// <summary>Whether a row will be needed at its own place later in the same pass.</summary>
    bool StaysAfter(int place, int now) =>
        place > now && (IsEndless || place < count) && LineOffset(place / lineLength) < Along(Scroll!.Position) + Along(Size);

    /// <summary>Stores the actual size of a line that differs from the others.</summary>
    /// <returns>by how much it is larger than expected</returns>
    float Remember(int line, float size)
    {
        float expected = lineSizes?[line] ?? Along(itemSize);
        if (IsEndless || size == expected)
            return 0f;
        lineSizes ??= [.. Enumerable.Repeat(Along(itemSize), LineCount)];
        lineSizes[line] = size;
        return size - expected;
    }
}

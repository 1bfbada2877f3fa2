using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Positions of the rows.</summary>
public sealed partial class UiList
{
    bool placing;

    /// <summary>Distance from one item to the next in both directions.</summary>
    internal Vector2 StepSize
    {
        get
        {
            Vector2 item = IsVirtual ? itemSize : Children.Count > 0 ? Children[0].Size : new Vector2(60);
            return item + Gap;
        }
    }

    internal Vector2 ContentSize => IsVirtual ? VirtualSize : Extent();

    /// <summary>Component of a vector in the direction of scrolling. <see cref="Across"/> is the other one.</summary>
    float Along(Vector2 v) => Down ? v.Y : v.X;

    float Across(Vector2 v) => Down ? v.X : v.Y;

    Vector2 Make(float along, float across) => Down ? new Vector2(across, along) : new Vector2(along, across);

    bool IsGrid => Flow is ListFlow.Grid or ListFlow.GridAcross;

    int LineLength(Vector2 item) => !IsGrid ? 1 : PerLine > 0 ? PerLine
        : Math.Max(1, (int)((Across(Size) + Across(Gap) + 0.01f) / MathF.Max(1f, Across(item) + Across(Gap))));

    /// <summary>Puts the rows in their places, if something has changed.</summary>
    public void Arrange()
    {
        if (arranged || placing)
            return;
        arranged = true;
        if (IsVirtual)
        {
            ShowRows(renderAll: false);
            return;
        }
        placing = true;
        List<UiObject> shown = Children.Where(c => c.TakesRoom).ToList();
        if (Flow == ListFlow.Column && Stretches)
        {
            foreach (UiObject row in shown)
                row.Width = Width;
        }
        float along = 0f, across = 0f, thickest = 0f;
        float spare = Spare(shown);
        for (int i = 0; i < shown.Count; i++)
        {
            UiObject row = shown[i];
            bool full = PerLine > 0 ? i % PerLine == 0 : across + Across(row.Size) > Across(Size) + 0.01f;
            if (i > 0 && (!IsGrid || full))
            {
                along += thickest + Along(Gap);
                (across, thickest) = (0f, 0f);
            }
            row.Position = IsGrid ? Make(along, across + spare) : Make(along + spare, 0f);
            across += Across(row.Size) + Across(Gap);
            thickest = MathF.Max(thickest, Along(row.Size));
        }
        placing = false;
        Scroll?.ContentChanged();
    }

    /// <summary>Reduces the height of the rows until all of them fit into the list.</summary>
    public void Squeeze()
    {
        float room = (Height + Gap.Y) / Math.Max(1, Children.Count) - Gap.Y;
        foreach (UiObject row in Children)
            row.Height = MathF.Min(row.Height, room);
    }

    /// <summary>Free space before the rows when they do not fill the list.</summary>
    float Spare(List<UiObject> shown)
    {
        float used = 0f;
        int inLine = IsGrid && shown.Count > 0 ? Math.Min(shown.Count, LineLength(shown[0].Size)) : shown.Count;
        for (int i = 0; i < inLine; i++)
            used += IsGrid ? Across(shown[i].Size) : Along(shown[i].Size);
        used += (IsGrid ? Across(Gap) : Along(Gap)) * Math.Max(0, inLine - 1);
        return Before((IsGrid ? Across(Size) : Along(Size)) - used);
    }

    /// <summary>Part of the free space that lies before the rows, according to the alignment.</summary>
    float Before(float free) => free <= 0f || Align == Align.Start ? 0f : Align == Align.Centre ? free / 2 : free;

    Vector2 Extent()
    {
        Arrange();
        Vector2 size = Vector2.Zero;
        foreach (UiObject child in Children)
        {
            if (child.TakesRoom)
                size = Vector2.Max(size, child.Position + child.Size);
        }
        return size;
    }
}

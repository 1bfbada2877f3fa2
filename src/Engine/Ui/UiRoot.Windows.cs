using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Windows, the veil behind modal ones, and pop-ups, which close at a touch outside.</summary>
public sealed partial class UiRoot
{
    readonly List<UiComponent> popups = [];
    UiGraph? veil;

    /// <summary>Colour of the veil behind a modal window.</summary>
    public Colour ModalColour { get; set; } = Colour.Black.Fade(0.5f);

    /// <summary>Open windows, the topmost one last.</summary>
    public IEnumerable<UiWindow> Windows => Children.OfType<UiWindow>().OrderBy(w => w.SortingOrder);

    public UiWindow? TopWindow => Windows.LastOrDefault(w => w.IsShown && w.TakesFocus);

    public void ShowPopup(UiComponent popup, UiObject? near = null)
    {
        if (!popups.Contains(popup))
            popups.Add(popup);
        AddChild(popup);
        popup.SortingOrder = 1000;
        if (near is null)
        {
            popup.Centre();
            return;
        }
        Vector2 corner = near.LocalToRoot(new Vector2(0, near.Height));
        if (corner.Y + popup.Height > Height)
            corner.Y = near.LocalToRoot(Vector2.Zero).Y - popup.Height;
        popup.Position = Vector2.Clamp(corner, Vector2.Zero, Vector2.Max(Vector2.Zero, Size - popup.Size));
    }

    /// <summary>Closes a pop-up, or all of them when none is given.</summary>
    public void HidePopup(UiComponent? popup = null)
    {
        foreach (UiComponent open in popups.ToArray())
        {
            if (popup is not null && open != popup)
                continue;
            popups.Remove(open);
            open.RemoveFromParent();
        }
    }

    /// <summary>Finds an object by name or path, in the topmost window that has it.</summary>
    public UiObject? Find(string path)
    {
        foreach (UiComponent popup in popups)
        {
            if (popup.GetChild(path) is { } inside)
                return inside;
        }
        foreach (UiWindow window in Windows.Reverse())
        {
            if (window.IsShown && window.ContentPane is { } pane && pane.FindDeep(path) is { } found)
                return found;
        }
        return GetChild(path);
    }

    /// <summary>Places the veil right below the topmost modal window.</summary>
    internal void ArrangeVeil()
    {
        UiWindow? modal = Windows.LastOrDefault(w => w.Modal);
        if (modal is null)
        {
            veil?.RemoveFromParent();
            return;
        }
        if (veil is null)
        {
            veil = new UiGraph { Name = "veil", Look = "veil" };
            veil.FillRoot();
        }
        veil.Colour = ModalColour;
        if (veil.Parent is null)
        {
            veil.Size = Size;
            AddChild(veil);
        }
        veil.SortingOrder = modal.SortingOrder;
        int own = GetChildIndex(veil), place = GetChildIndex(modal);
        SetChildIndex(veil, own < place ? place - 1 : place);
    }

    void ClosePopupsOutside(UiObject? touched)
    {
        foreach (UiComponent open in popups.ToArray())
        {
            if (!open.Holds(touched))
                HidePopup(open);
        }
    }
}

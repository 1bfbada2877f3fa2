namespace Saltwing.Engine.Ui;

/// <summary>A pop-up menu of captions with actions. It is made from a package item that contains a list named "list".</summary>
public sealed class UiPopupMenu
{
    readonly UiList list;

    public UiPopupMenu(string? address = null)
    {
        Content = UiObject.Root.Packages.Create(address ?? Resource) as UiComponent
            ?? throw new InvalidOperationException($"no package has the pop-up menu {address ?? Resource}");
        list = Content.Child<UiList>("list");
        list.SelectionMode = SelectionMode.None;
    }

    /// <summary>Default package item for menus.</summary>
    public static string Resource { get; set; } = "ui://Basics/PopupMenu";

    public UiComponent Content { get; }

    public UiButton AddItem(string caption, Action chosen)
    {
        var row = (UiButton)list.AddItemFromPool();
        row.Title = caption;
        row.OnClick.Set(() =>
        {
            Hide();
            chosen();
        });
        float wanted = list.Scroll?.ContentSize.Y ?? list.ContentSize.Y;
        // the list may already have grown with its frame
        Content.Height += wanted - list.Height;
        list.Height = wanted;
        return row;
    }

    public void Show(UiObject? near = null) => UiObject.Root.ShowPopup(Content, near);

    public void Hide() => UiObject.Root.HidePopup(Content);
}

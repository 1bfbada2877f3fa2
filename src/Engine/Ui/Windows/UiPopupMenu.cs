namespace Saltwing.Engine.Ui;

/// <summary>A short list of captions, each with something to do. The package item that it is made from has a list
/// named "list"; all menus share it.</summary>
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

    /// <summary>The item of menus that name none.</summary>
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
        // the list may grow along with its frame by itself
        Content.Height += wanted - list.Height;
        list.Height = wanted;
        return row;
    }

    public void Show(UiObject? near = null) => UiObject.Root.ShowPopup(Content, near);

    public void Hide() => UiObject.Root.HidePopup(Content);
}

/*
 * Builds the window's controls once in OnInit, where buttons get their handlers and the long list
 * its rows, and logs each stage from building to disposal. The log lines follow the base calls, so
 * they appear only after the base class has done its part.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A window with every kind of control, for developers who change the toolkit or its looks.</summary>
public sealed class TestUIFrameWindow : SimpleWindow<DevPage.TestUIFrame>
{
    const int Rows = 10_000;

    UiPopupMenu? menu;

    protected override void OnInit()
    {
        base.OnInit();
        MyDebug.Debug.Log("the controls are built");
        Pane.closeBtn.OnClick.Add(Hide);
        Pane.playBtn.OnClick.Add(() => Pane.Open.Play());
        Pane.menuBtn.OnClick.Add(OpenMenu);
        Pane.longList.SetVirtual();
        // The index starts at 0 and the title at 1, so the last row, index 9999, reads "Row
        // 10000".
        Pane.longList.ItemRenderer = static (index, row) => ((UiButton)row).Title = $"Row {index + 1}";
        Pane.longList.ItemCount = Rows;
    }

    protected override void OnShown()
    {
        base.OnShown();
        MyDebug.Debug.Log("the controls are shown");
    }

    protected override void OnHide()
    {
        base.OnHide();
        MyDebug.Debug.Log("the controls are hidden");
    }

    public override void Dispose()
    {
        base.Dispose();
        MyDebug.Debug.Log("the controls are gone");
    }

    void OpenMenu()
    {
        // The menu is built at the first click and kept, so its two items are added only once.
        if (menu is null)
        {
            menu = new UiPopupMenu();
            menu.AddItem("To the first row", () => Pane.longList.ScrollToItem(0, animated: true));
            menu.AddItem("To the last row", () => Pane.longList.ScrollToItem(Rows - 1, animated: true));
        }
        menu.Show(Pane.menuBtn);
    }
}

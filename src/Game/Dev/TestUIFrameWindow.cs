using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Every kind of control, live: for whoever changes the toolkit or its looks.</summary>
public sealed class TestUIFrameWindow : SimpleWindow
{
    const int Rows = 10_000;

    DevPage.TestUIFrame frame = null!;
    UiPopupMenu? menu;

    protected override string PackageName => "DevPage";

    protected override string ComponentName => "TestUIFrame";

    protected override void OnInit()
    {
        base.OnInit();
        MyDebug.Debug.Log("the controls are built");
        frame = (DevPage.TestUIFrame)ContentPane!;
        frame.closeBtn.OnClick.Add(Hide);
        frame.playBtn.OnClick.Add(() => frame.Open.Play());
        frame.menuBtn.OnClick.Add(OpenMenu);
        frame.longList.SetVirtual();
        frame.longList.ItemRenderer = static (index, row) => ((UiButton)row).Title = $"Row {index + 1}";
        frame.longList.ItemCount = Rows;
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
        if (menu is null)
        {
            menu = new UiPopupMenu();
            menu.AddItem("To the first row", () => frame.longList.ScrollToItem(0, animated: true));
            menu.AddItem("To the last row", () => frame.longList.ScrollToItem(Rows - 1, animated: true));
        }
        menu.Show(frame.menuBtn);
    }
}

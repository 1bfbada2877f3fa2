namespace Saltwing.Engine.Ui;

public sealed partial class UiRoot
{
    /// <summary>Takes everything off the screen for whoever comes next.</summary>
    public void Clear()
    {
        HidePopup();
        RemoveChildren(dispose: true);
        Timers.Clear();
    }
}

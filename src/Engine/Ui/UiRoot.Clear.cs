namespace Saltwing.Engine.Ui;

public sealed partial class UiRoot
{
    /// <summary>Takes everything off the screen, for the next session.</summary>
    public void Clear()
    {
        HidePopup();
        RemoveChildren(dispose: true);
        Timers.Clear();
    }
}

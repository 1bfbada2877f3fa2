namespace Saltwing.Engine.Ui;

public sealed partial class UiRoot
{
    /// <summary>Removes everything from the screen before the next session.</summary>
    public void Clear()
    {
        HidePopup();
        RemoveChildren(dispose: true);
        Timers.Clear();
    }
}

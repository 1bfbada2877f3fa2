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

    /// <summary>The scene objects of the interface itself, which stay as long as the world.</summary>
    public bool Owns(SceneObject thing) => thing == OnStage || thing == OffStage;
}

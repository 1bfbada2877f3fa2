using Saltwing.Engine.Ui;

namespace Saltwing.Engine;

public sealed partial class World
{
    UiRoot? ui;

    /// <summary>Root of the interface.</summary>
    public UiRoot Ui
    {
        get
        {
            // the root is a UI object itself and needs this property while it is created
            if (ui is null)
                _ = new UiRoot(this, made => ui = made);
            return ui!;
        }
    }

    partial void StepInterface() => ui?.Step();

    partial void ClearInterface() => ui?.Clear();
}

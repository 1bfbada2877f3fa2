using Saltwing.Engine.Ui;

namespace Saltwing.Engine;

public sealed partial class World
{
    UiRoot? ui;

    /// <summary>The stage of all screens.</summary>
    public UiRoot Ui
    {
        get
        {
            // the root is a UI object itself and asks for the stage while it is made
            if (ui is null)
                _ = new UiRoot(this, made => ui = made);
            return ui!;
        }
    }

    partial void StepInterface() => ui?.Step();

    partial void ClearInterface() => ui?.Clear();
}

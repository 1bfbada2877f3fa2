namespace Saltwing.Engine;

/// <summary>A pane that hides the hall behind what is shown. On it is the hall as it was at the last
/// <see cref="View.GlassShot"/>, blurred.</summary>
public sealed class FrostedGlass : Component
{
    protected override void OnEnabled() => World.View.Glass = this;

    protected override void OnDisabled()
    {
        if (World.View.Glass == this)
            World.View.Glass = null;
    }
}

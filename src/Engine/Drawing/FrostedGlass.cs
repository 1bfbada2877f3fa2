namespace Saltwing.Engine;

/// <summary>A pane of frosted glass that hides the hall behind the models on show. It displays a blurred picture of the hall, taken at the last
/// <see cref="View.GlassShot"/>.</summary>
public sealed class FrostedGlass : Component
{
    protected override void OnEnabled() => World.View.Glass = this;

    protected override void OnDisabled()
    {
        if (World.View.Glass == this)
            World.View.Glass = null;
    }
}

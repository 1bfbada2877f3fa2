namespace Saltwing.Engine;

/// <summary>The ears of the player, where its object is.</summary>
public sealed class SoundListener : Component
{
    protected override void OnEnabled() => World.Sound.Listener = this;

    protected override void OnDisabled()
    {
        if (World.Sound.Listener == this)
            World.Sound.Listener = null;
    }
}

/*
 * Enabling the component makes it the world's listener, replacing any earlier one.
 */
namespace Saltwing.Engine;

/// <summary>Position of the player's ears.</summary>
public sealed class SoundListener : Component
{
    protected override void OnEnabled() => World.Sound.Listener = this;

    protected override void OnDisabled()
    {
        // A listener enabled later must stay when this one goes.
        if (World.Sound.Listener == this)
            World.Sound.Listener = null;
    }
}

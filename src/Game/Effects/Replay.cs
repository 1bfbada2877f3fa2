using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Plays an effect again and again at the same place, as often as it is told: what still hangs in the air stays.</summary>
public sealed class Replay : Component
{
    readonly List<ParticleSystem> systems = [];
    readonly List<Flash> flashes = [];

    public void Play()
    {
        foreach (ParticleSystem system in systems)
            system.Play();
        foreach (Flash flash in flashes)
            flash.Restart();
    }

    protected override void OnAwake()
    {
        Object.Collect(systems);
        Object.Collect(flashes);
    }
}

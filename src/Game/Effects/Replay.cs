using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Starts an effect again on each call, while the particles of earlier calls stay visible.</summary>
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

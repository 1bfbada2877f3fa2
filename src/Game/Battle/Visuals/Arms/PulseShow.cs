namespace Saltwing.Game;

/// <summary>A pulse is seen before it is felt: a blue ring that runs outwards from the boss. And the shield of her last stand.</summary>
public sealed class PulseShow : Component
{
    const float Seconds = 0.9f;

    readonly Dictionary<float, SceneObject> rings = [];

    protected override void OnAwake()
    {
        this.Listen<PulseSent>(PlayElectromagneticPulse);
        this.Listen<ShieldRaised>(Raise);
    }

    /// <summary>A skin of sparks: thin enough to aim through, clear enough to stay outside.</summary>
    static void Raise(ShieldRaised shield) => shield.Shield.Add(new ParticleSystem(new ParticleKind
    {
        Shape = SpeckShape.Glow, Rate = 420f, Life = (0.4f, 0.8f), Size = (0.5f, 1.7f), Growth = 1.4f, Radius = shield.Radius, Shell = 0.02f, Follows = true,
        Colour = new Vector3(0.22f, 0.5f, 1.1f), Cover = 0f, FadeIn = 0.3f, Fading = 0.8f,
    }, looping: true) { Limit = 350 });

    void PlayElectromagneticPulse(PulseSent pulse)
    {
        if (!rings.TryGetValue(pulse.Radius, out SceneObject? ring))
            rings[pulse.Radius] = ring = Ring(pulse.Radius);
        ring.Position = pulse.From.Position;
        for (int i = 0; i < ring.Components.Count; i++)
            (ring.Components[i] as ParticleSystem)?.Play();
        Messenger.Tell(new Heard(SoundKey.Jamming, ring.Position));
    }

    static SceneObject Ring(float radius)
    {
        var ring = new SceneObject("Pulse");
        foreach (var (count, size, light) in ((int, float, float)[])[(90, 0.055f, 0.55f), (40, 0.12f, 0.22f)])
        {
            ring.Add(new ParticleSystem(new ParticleKind
            {
                Shape = SpeckShape.Glow, Burst = count, Life = Seconds, Size = radius * size, Growth = 1.8f, Radius = radius * 0.04f, Speed = radius / Seconds, Level = true,
                Colour = new Vector3(0.35f, 0.75f, 1.5f) * light, Cover = 0f, Fading = 0.8f,
            }) { PlaysOnEnable = false });
        }
        return ring;
    }
}

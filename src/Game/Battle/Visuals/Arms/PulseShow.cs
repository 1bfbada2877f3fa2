namespace Saltwing.Game;

/// <summary>Effects of bosses: the blue ring of an electromagnetic pulse, and the shield that is raised at the end.</summary>
public sealed class PulseShow : Component
{
    readonly Dictionary<float, PulseRing> rings = [];

    protected override void OnAwake()
    {
        this.Listen<PulseSent>(PlayElectromagneticPulse);
        this.Listen<ShieldRaised>(Raise);
    }

    /// <summary>Covers a shield with sparks. They are thin enough to aim through, but show that the player should stay outside.</summary>
    static void Raise(ShieldRaised shield) => shield.Shield.Add(new ParticleSystem(new ParticleKind
    {
        Shape = SpeckShape.Glow, Rate = 420f, Life = (0.4f, 0.8f), Size = (0.5f, 1.7f), Growth = 1.4f, Radius = shield.Radius, Shell = 0.02f, Follows = true,
        Colour = new Vector3(0.22f, 0.5f, 1.1f), Cover = 0f, FadeIn = 0.3f, Fading = 0.8f,
    }, looping: true) { Limit = 350 });

    void PlayElectromagneticPulse(PulseSent pulse)
    {
        if (!rings.TryGetValue(pulse.Radius, out PulseRing? ring))
            rings[pulse.Radius] = ring = new SceneObject("Pulse").Add(new PulseRing { Radius = pulse.Radius });
        ring.Send(pulse.From.Position);
        Messenger.Tell(new Heard(SoundKey.Jamming, pulse.From.Position));
    }
}

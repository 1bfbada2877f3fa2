namespace Saltwing.Game;

/// <summary>The ears of the player, which a battle carries with its camera, and the source of everything that is heard alike
/// everywhere.</summary>
public sealed class AudioConfigInGame : MonoSingleton<AudioConfigInGame>
{
    public SoundSource audioSource { get; private set; } = null!;

    public override void Release() { }

    protected override void Created()
    {
        Object.Keep();
        Object.Add<SoundListener>();
        audioSource = Object.Add<SoundSource>();
        // engines would drone on and guns go on firing while the battle stands still
        this.Listen(FightConst.PAUSE_CHANGED, paused =>
        {
            foreach (SoundGroup group in (ReadOnlySpan<SoundGroup>)[SoundGroup.Effect, SoundGroup.Alarm])
                World.Sound.Silence(group, paused);
        });
    }
}

namespace Saltwing.Game;

/// <summary>Sound listener of a battle, which moves with the camera, and the source of all sounds without a position.</summary>
public sealed class AudioConfigInGame : MonoSingleton<AudioConfigInGame>
{
    public SoundSource audioSource { get; private set; } = null!;

    public override void Release() { }

    protected override void Created()
    {
        Object.Keep();
        Object.Add<SoundListener>();
        audioSource = Object.Add<SoundSource>();
        // otherwise engines and guns would be heard while the battle is paused
        this.Listen(FightConst.PAUSE_CHANGED, paused =>
        {
            foreach (SoundGroup group in (ReadOnlySpan<SoundGroup>)[SoundGroup.Effect, SoundGroup.Alarm])
                World.Sound.Silence(group, paused);
        });
    }
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Plays voices, one at a time. The announcer of a battle is interrupted only by a more important voice.</summary>
public sealed class GameVoiceCtrl : MonoSingleton<GameVoiceCtrl>
{
    /// <summary>Seconds that the text of a line without a recording is shown.</summary>
    const float SilentLine = 4f;

    SoundSource source = null!;
    int currentPriority = -1;

    public bool IsSpeaking => source.IsPlaying;

    /// <summary>Plays a line of a dialogue. Returns its duration in seconds.</summary>
    public float PlayChapterVoice(string line, float volume, bool stopFirst)
    {
        if (stopFirst)
            source.Stop();
        if (ASHelper.LoadVoiceClip(line) is not { } clip)
            return SilentLine;
        return Speak(clip, volume);
    }

    public void FallSilent() => source.Stop();

    public float PlayNormalVoice(string key) =>
        ASHelper.LoadClip(key) is { } clip ? Speak(clip, ASHelper.GetRawVolume(key)) : 0f;

    public void PlayPvpGameVoice(string key)
    {
        int priority = ASHelper.GetIntValue(key);
        if (source.IsPlaying && currentPriority >= priority)
            return;
        currentPriority = priority;
        source.Stop();
        PlayNormalVoice(key);
    }

    /// <summary>Plays a voice of the interface, which is muted in flight like the sounds of buttons.</summary>
    public void PlayUIVoice(string key)
    {
        if (ASHelper.LoadClip(key) is { } clip)
            UiObject.Root.PlaySound(clip.Name, ASHelper.GetRawVolume(key));
    }

    /// <summary>Plays a sound of a UI package.</summary>
    public void PlayUIVoiceByPackage(string package, string item, float volume) => UiObject.Root.PlaySound($"ui://{package}/{item}", volume);

    public override void Release() { }

    protected override void Created()
    {
        Object.Keep();
        source = Object.Add<SoundSource>();
    }

    float Speak(SoundClip clip, float volume)
    {
        source.Clip = clip;
        source.Volume = volume;
        source.Play();
        return clip.Seconds;
    }
}

namespace Saltwing.Game;

/// <summary>Plays sounds by their keys. Keys without a recording play nothing.</summary>
public static class ASHelper
{
    const float Full = 100f;

    sealed class State
    {
        public readonly AudioTable Table = new();

        public State()
        {
            OnEffectVolumeChanged(Settings.EffectVolume.Value);
            BroadcastMsg.Instance.AddEventListener<int>(ReceiveMsg.REFRESH_EFFECT_SETTING, OnEffectVolumeChanged);
        }
    }

    static State Now => Session.Get<State>();

    static SoundStage Stage => World.Current.Sound;

    /// <summary>Volume of a sound in the table. The player's own volume is applied to all sounds together.</summary>
    public static float GetRawVolume(string key) => Now.Table.Find(key)?.Volume ?? 1f;

    public static int GetIntValue(string key) => Now.Table.Find(key)?.Priority ?? 0;

    public static SoundClip? LoadClip(string key) => GetClipPath(key) is { } path ? LoadClipByPath(path) : null;

    static string? GetClipPath(string key) => Now.Table.Find(key)?.Clip;

    static SoundClip? LoadClipByPath(string path) => Stage.Library.Find(path);

    /// <summary>Finds the recording of a spoken line; null for the few that have none.</summary>
    public static SoundClip? LoadVoiceClip(string line) => Stage.Library.Find(line);

    /// <summary>Plays a sound without a position.</summary>
    /// <param name="stopFirst">whether to stop all other sounds without a position</param>
    public static void PlaySound(string key, bool stopFirst = false)
    {
        SoundSource source = AudioConfigInGame.Instance.audioSource;
        if (stopFirst)
            source.Stop();
        if (LoadClip(key) is { } clip)
            source.PlayOnce(clip, GetRawVolume(key));
    }

    /// <summary>Plays a sound at a position. Returns an id for stopping it, or −1 if nothing is played.</summary>
    public static int PlaySoundAt(string key, Vector3 position) =>
        LoadClip(key) is { } clip ? ASMgr.Instance.PlayClipWithPos(clip, position, GetRawVolume(key)) : -1;

    /// <summary>Plays a sound that follows an object. Returns an id for stopping it, or −1 if nothing is played.</summary>
    public static int PlaySoundFollow(string key, SceneObject target) =>
        LoadClip(key) is { } clip ? ASMgr.Instance.PlayClipFollowTarget(clip, target, GetRawVolume(key)) : -1;

    public static void StopSound(int playId)
    {
        if (ASMgr.Exist)
            ASMgr.Instance.StopClip(playId);
    }

    /// <summary>The players of some sounds, for callers that want to pause them.</summary>
    public static List<ASWarp> GetSounds(IReadOnlyCollection<int> playIds) => ASMgr.Exist ? ASMgr.Instance.GetClips(playIds) : [];

    /// <summary>Mutes the sounds of buttons. Used in flight, when the player presses buttons all the time.</summary>
    public static void MuteUISound() => World.Current.Ui.Mute = true;

    public static void RestoreUISound() => World.Current.Ui.Mute = false;

    /// <summary>Sets the volume of all sounds except the music.</summary>
    static void OnEffectVolumeChanged(int value)
    {
        foreach (SoundGroup group in (ReadOnlySpan<SoundGroup>)[SoundGroup.Effect, SoundGroup.Alarm, SoundGroup.Interface, SoundGroup.Voice])
            Stage.SetVolume(group, value / Full);
    }
}

namespace Saltwing.Game;

/// <summary>Plays the sounds of the game by their keys. A key without a recording plays nothing.</summary>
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

    /// <summary>What its sound is meant for; what the player set comes on top, for all sounds at once.</summary>
    public static float GetRawVolume(string key) => Now.Table.Find(key)?.Volume ?? 1f;

    public static int GetIntValue(string key) => Now.Table.Find(key)?.Priority ?? 0;

    public static SoundClip? LoadClip(string key) => GetClipPath(key) is { } path ? LoadClipByPath(path) : null;

    static string? GetClipPath(string key) => Now.Table.Find(key)?.Clip;

    static SoundClip? LoadClipByPath(string path) => Stage.Library.Find(path);

    /// <summary>A spoken line; most have a recording.</summary>
    public static SoundClip? LoadVoiceClip(string line) => Stage.Library.Find(line);

    /// <summary>Heard everywhere alike.</summary>
    /// <param name="stopFirst">cuts off all others that are heard everywhere</param>
    public static void PlaySound(string key, bool stopFirst = false)
    {
        SoundSource source = AudioConfigInGame.Instance.audioSource;
        if (stopFirst)
            source.Stop();
        if (LoadClip(key) is { } clip)
            source.PlayOnce(clip, GetRawVolume(key));
    }

    /// <summary>Heard from a place. Gives an id to stop it by, −1 when nothing plays.</summary>
    public static int PlaySoundAt(string key, Vector3 position) =>
        LoadClip(key) is { } clip ? ASMgr.Instance.PlayClipWithPos(clip, position, GetRawVolume(key)) : -1;

    /// <summary>Heard from something that moves.</summary>
    public static int PlaySoundFollow(string key, SceneObject target) =>
        LoadClip(key) is { } clip ? ASMgr.Instance.PlayClipFollowTarget(clip, target, GetRawVolume(key)) : -1;

    public static void StopSound(int playId)
    {
        if (ASMgr.Exist)
            ASMgr.Instance.StopClip(playId);
    }

    /// <summary>The players of these ids, for callers who want to pause them.</summary>
    public static List<ASWarp> GetSounds(IReadOnlyCollection<int> playIds) => ASMgr.Exist ? ASMgr.Instance.GetClips(playIds) : [];

    /// <summary>In flight the player's hands are on the buttons all the time.</summary>
    public static void MuteUISound() => World.Current.Ui.Mute = true;

    public static void RestoreUISound() => World.Current.Ui.Mute = false;

    /// <summary>One slider is for everything but the music.</summary>
    static void OnEffectVolumeChanged(int value)
    {
        foreach (SoundGroup group in (ReadOnlySpan<SoundGroup>)[SoundGroup.Effect, SoundGroup.Alarm, SoundGroup.Interface, SoundGroup.Voice])
            Stage.SetVolume(group, value / Full);
    }
}

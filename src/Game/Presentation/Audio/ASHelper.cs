namespace Saltwing.Game;

/// <summary>Plays the sounds of the game by their keys. A key without a recording plays nothing.</summary>
public static class ASHelper
{
    const float Full = 100f;

    sealed class State
    {
        public readonly AudioTable Table = new();
        public float Effects = World.Current.Settings.GetInt(SettingsKeys.EffectVolume, 100) / Full;

        public State()
        {
            BroadcastMsg.Instance.AddEventListener<int>(ReceiveMsg.REFRESH_EFFECT_SETTING, value =>
            {
                Effects = value / Full;
                if (!SceneMgr.isFightScene)
                    RestoreUISound();
            });
        }
    }

    static State Now => Session.Get<State>();

    static SoundStage Stage => World.Current.Sound;

    /// <summary>The volume of a key as the player set it.</summary>
    public static float GetVolume(string key) => GetRawVolume(key) * Now.Effects;

    public static float GetRawVolume(string key) => Now.Table.Find(key)?.Volume ?? 1f;

    public static int GetIntValue(string key) => Now.Table.Find(key)?.Priority ?? 0;

    public static float ScaleByEffectVolume(float volume) => volume * Now.Effects;

    public static SoundClip? LoadClip(string key) => Now.Table.Find(key) is { } entry ? Stage.Library.Find(entry.Clip) : null;

    /// <summary>Heard everywhere alike.</summary>
    /// <param name="stopFirst">cuts off all others that are heard everywhere</param>
    public static void PlaySound(string key, bool stopFirst = false)
    {
        SoundSource source = AudioConfigInGame.Instance.audioSource;
        if (stopFirst)
            source.Stop();
        if (LoadClip(key) is { } clip)
            source.PlayOnce(clip, GetVolume(key));
    }

    /// <summary>Heard from a place. Gives an id to stop it by, −1 when nothing plays.</summary>
    public static int PlaySoundAt(string key, Vector3 position) =>
        LoadClip(key) is { } clip ? ASMgr.Instance.PlayClipWithPos(clip, position, GetVolume(key)) : -1;

    /// <summary>Heard from something that moves.</summary>
    public static int PlaySoundFollow(string key, SceneObject target) =>
        LoadClip(key) is { } clip ? ASMgr.Instance.PlayClipFollowTarget(clip, target, GetVolume(key)) : -1;

    public static void StopSound(int playId)
    {
        if (ASMgr.Exist)
            ASMgr.Instance.StopClip(playId);
    }

    /// <summary>The players of these ids, for whoever wants to pause them.</summary>
    public static List<ASWarp> GetSounds(IReadOnlyCollection<int> playIds) => ASMgr.Exist ? ASMgr.Instance.GetClips(playIds) : [];

    public static void MuteUISound() => World.Current.Ui.SoundVolume = 0f;

    public static void RestoreUISound() => World.Current.Ui.SoundVolume = Now.Effects;
}

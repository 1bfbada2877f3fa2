namespace Saltwing.Game;

/// <summary>Plays the sounds of the game by their keys. A key without a recording plays nothing.</summary>
public static class ASHelper
{
    /// <summary>The same sound is heard at most so often at a time; a sixth one would only make noise.</summary>
    const int MostAtOnce = 5;
    const float Full = 100f;

    sealed class State
    {
        public readonly AudioTable Table = new();
        public float Effects = World.Current.Settings.GetInt(SettingsKeys.EffectVolume, 100) / Full;

        public State()
        {
            BroadcastMsg.SharedInstance.AddEventListener<int>(ReceiveMsg.REFRESH_EFFECT_SETTING, value =>
            {
                Effects = value / Full;
                if (!SceneMgr.isFightScene)
                    RestoreUISound();
            });
        }
    }

    static State Now => GameSession.Get<State>();

    static SoundStage Stage => World.Current.Sound;

    /// <summary>The volume of a key as the player set it.</summary>
    public static float GetVolume(string key) => GetRawVolume(key) * Now.Effects;

    public static float GetRawVolume(string key) => Now.Table.Find(key)?.Volume ?? 1f;

    public static int GetIntValue(string key) => Now.Table.Find(key)?.Priority ?? 0;

    public static float ScaleByEffectVolume(float volume) => volume * Now.Effects;

    public static SoundClip? LoadClip(string key) => Now.Table.Find(key) is { } entry ? Stage.Library.Find(entry.Clip) : null;

    /// <summary>Heard everywhere alike.</summary>
    public static void PlaySound(string key) => Play(key, null);

    /// <summary>Heard from a place. Gives an id to stop it by, −1 when nothing plays.</summary>
    public static int PlaySoundAt(string key, Vector3 position) => Play(key, position)?.Id ?? -1;

    public static void StopSound(int playId) => Stage.Find(playId)?.Stop();

    public static void MuteUISound() => Stage.SetVolume(SoundGroup.Interface, 0f);

    public static void RestoreUISound() => Stage.SetVolume(SoundGroup.Interface, Now.Effects);

    static Playing? Play(string key, Vector3? place)
    {
        if (LoadClip(key) is not { } clip)
            return null;
        int heard = 0;
        IReadOnlyList<Playing> playing = Stage.Playing;
        for (int i = 0; i < playing.Count; i++)
        {
            Playing sound = playing[i];
            if (sound.Running && sound.Clip.Name.StartsWith(clip.Name, StringComparison.Ordinal) && ++heard >= MostAtOnce)
                return null;
        }
        return Stage.Play(clip, GetVolume(key), place);
    }
}

namespace Saltwing.Game;

/// <summary>Plays the sounds of the game by their keys.</summary>
public static class ASHelper
{
    public static void PlaySound(string key, bool stopFirst = false) { }

    public static int PlaySoundAt(string key, Vector3 position) => -1;

    public static SoundClip? LoadClip(string key) => null;

    public static float GetVolume(string key) => 1f;
}

public sealed class BgmMgr : MonoSingleton<BgmMgr>
{
    public void PlayBattleMusic(string name) { }

    public override void Release() { }
}

namespace Saltwing.Battle;

/// <summary>A short line that the player reads in passing.</summary>
public static class Tip
{
    const float UsualSeconds = 2f;

    /// <param name="path">of the text, into which the values go</param>
    public static void Show(string path, params ReadOnlySpan<object?> values) => Show(UsualSeconds, path, values);

    public static void Show(float seconds, string path, params ReadOnlySpan<object?> values) =>
        Messenger.BroadcastEvent(Constant.BATTLE_TIP, I18n.Translate(path, values), seconds);
}

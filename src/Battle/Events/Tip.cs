namespace Saltwing.Battle;

/// <summary>Shows a short message on the battle screen for a moment.</summary>
public static class Tip
{
    const float UsualSeconds = 2f;

    /// <param name="path">path of the text into which the values are inserted</param>
    public static void Show(string path, params ReadOnlySpan<object?> values) => Show(UsualSeconds, path, values);

    public static void Show(float seconds, string path, params ReadOnlySpan<object?> values) =>
        Messenger.BroadcastEvent(Constant.BATTLE_TIP, I18n.Translate(path, values), seconds);
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public static class Asking
{
    /// <summary>Asks the server for something, and keeps the button off until the answer is there: an impatient second
    /// press must not buy twice.</summary>
    public static void Ask(this UiObject button, Action request)
    {
        if (!button.Enabled)
            return;
        request();
        if (!TcpManager.Exist || TcpManager.Instance.LastAsked is not { } answer || !TcpManager.Instance.Awaits(answer))
            return;
        // screens grey it for reasons of their own, and may do so with the answer
        button.Touchable = false;
        World.Current.Run(Wake(button, answer));
    }

    static IEnumerator<Wait> Wake(UiObject button, int answer)
    {
        yield return Wait.While(() => TcpManager.Exist && TcpManager.Instance.Awaits(answer));
        button.Touchable = true;
    }
}

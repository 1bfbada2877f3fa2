using Saltwing.Engine.Ui;

namespace Saltwing.Game;

public static class Asking
{
    /// <summary>Sends a request and disables the button until the answer has come, so that a second press cannot buy twice. A double click counts
    /// once, however soon the answer comes.</summary>
    /// <param name="repeats">quick clicks are meant, because each adds one more; then only the answer is awaited</param>
    public static void Ask(this UiObject button, Action request, bool repeats = false)
    {
        if (!button.Enabled)
            return;
        request();
        if (!TcpManager.Exist || TcpManager.Instance.LastAsked is not { } answer || !TcpManager.Instance.Awaits(answer))
            return;
        // Greyed stays as it is: screens set it for their own reasons, perhaps with this very answer
        button.Touchable = false;
        if (!repeats)
            UiObject.Root.CountOnce(Waits);
        World.Current.Run(Wake(button, Waits));

        bool Waits() => TcpManager.Exist && TcpManager.Instance.Awaits(answer);
    }

    static IEnumerator<Wait> Wake(UiObject button, Func<bool> waits)
    {
        yield return Wait.While(waits);
        button.Touchable = true;
    }
}

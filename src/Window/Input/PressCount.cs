namespace Saltwing.Window;

/// <summary>Tells each press of a mouse button once, whether the library still sees it held or only the system counted
/// it.</summary>
sealed class PressCount
{
    bool held, early;

    /// <param name="down">now</param>
    /// <param name="counted">presses until the end of the last picture</param>
    /// <returns>how often the button has gone down in between</returns>
    public int Since(bool down, int counted)
    {
        if (early && counted > 0)
            counted--;
        // a press in the moment between counting and reading will be counted next time
        early = down && !held && counted == 0;
        held = down;
        return early ? 1 : counted;
    }
}

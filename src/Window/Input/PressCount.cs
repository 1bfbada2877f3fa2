namespace Saltwing.Window;

/// <summary>Reports each press of a mouse button exactly once, whether Raylib still sees the button down or only the system has counted the press.</summary>
sealed class PressCount
{
    bool held, early;

    /// <param name="down">whether the button is down now</param>
    /// <param name="counted">presses until the end of the last frame, as counted by the system</param>
    /// <returns>number of new presses</returns>
    public int Since(bool down, int counted)
    {
        if (early && counted > 0)
            counted--;
        // the system has not counted this press yet and will report it in the next frame
        early = down && !held && counted == 0;
        held = down;
        return early ? 1 : counted;
    }
}

namespace Saltwing.Engine;

/// <summary>State of a set of keys or buttons: which are down, and which changed in this frame.</summary>
sealed class Switches(int count)
{
    readonly bool[] down = new bool[count], pressed = new bool[count], released = new bool[count];

    public bool Held(int i) => down[i];

    public bool Pressed(int i) => pressed[i];

    public bool Released(int i) => released[i];

    public void Set(int i, bool now)
    {
        if (now == down[i])
            return;
        down[i] = now;
        (now ? pressed : released)[i] = true;
    }

    public void EndFrame()
    {
        Array.Clear(pressed);
        Array.Clear(released);
    }
}

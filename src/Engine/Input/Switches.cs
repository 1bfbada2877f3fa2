namespace Saltwing.Engine;

/// <summary>State of a set of keys or buttons: which are down, and which were pressed in this frame.</summary>
sealed class Switches(int count)
{
    readonly bool[] down = new bool[count], pressed = new bool[count];

    public bool Held(int i) => down[i];

    public bool Pressed(int i) => pressed[i];

    public void Set(int i, bool now)
    {
        pressed[i] |= now && !down[i];
        down[i] = now;
    }

    public void EndFrame() => Array.Clear(pressed);
}

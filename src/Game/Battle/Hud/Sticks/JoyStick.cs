namespace Saltwing.Game;

public sealed class JoyStick : Component
{
    public static Vector3 CurrentAcceleration { get; private set; }

    public void UpdateOfJoyStickControl() { }
}

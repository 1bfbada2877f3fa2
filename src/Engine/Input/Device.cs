namespace Saltwing.Engine;

/// <summary>The input device in use.</summary>
public enum Device { Mouse, Keyboard, Gamepad, Screen }

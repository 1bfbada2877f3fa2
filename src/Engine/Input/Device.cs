namespace Saltwing.Engine;

/// <summary>What somebody has in his hands.</summary>
public enum Device { Mouse, Keyboard, Gamepad, Screen }

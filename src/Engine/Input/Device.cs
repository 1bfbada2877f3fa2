namespace Saltwing.Engine;

/// <summary>What the player has in his hands.</summary>
public enum Device { Mouse, Keyboard, Gamepad, Screen }

namespace Saltwing.Battle;

/// <summary>Sent at each step of a missile's flight to the player's plane.</summary>
public readonly record struct MisIncomingWarning(float squaredDistance);

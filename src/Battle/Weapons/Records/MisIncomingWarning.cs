namespace Saltwing.Battle;

/// <summary>A missile on its way to the player's plane, told at each step of its flight.</summary>
public readonly record struct MisIncomingWarning(float squaredDistance);

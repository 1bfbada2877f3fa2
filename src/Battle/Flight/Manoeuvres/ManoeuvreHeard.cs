namespace Saltwing.Battle;

/// <summary>Sent to play the sound of a manoeuvre.</summary>
public readonly record struct ManoeuvreHeard(string Sound);

/// <summary>Sent when the player asks for more than the energy of the plane allows.</summary>
public readonly record struct EnergyMissing;

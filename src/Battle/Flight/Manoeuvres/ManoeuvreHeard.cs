namespace Saltwing.Battle;

/// <summary>The player's plane is heard in a manoeuvre.</summary>
public readonly record struct ManoeuvreHeard(string Sound);

/// <summary>The player wanted more than his energy allows.</summary>
public readonly record struct EnergyMissing;

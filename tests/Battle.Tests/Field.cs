namespace Saltwing.Battle.Tests;

/// <summary>A battle over open sea.</summary>
public sealed class Field(int seed = 1) : Skirmish(seed);

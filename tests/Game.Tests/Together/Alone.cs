namespace Saltwing.Game.Tests.Together;

/// <summary>Many games at once need the whole machine: others, who count seconds, play first.</summary>
[CollectionDefinition(nameof(Alone), DisableParallelization = true)]
public sealed class Alone;

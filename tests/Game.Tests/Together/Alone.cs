namespace Saltwing.Game.Tests.Together;

/// <summary>Tests that run many games at once and need the whole machine. They run after all others, because some of those measure time.</summary>
[CollectionDefinition(nameof(Alone), DisableParallelization = true)]
public sealed class Alone;

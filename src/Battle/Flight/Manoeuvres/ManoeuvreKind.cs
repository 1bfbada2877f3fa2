namespace Saltwing.Battle;

/// <summary>One manoeuvre of the player's plane. Its record stands in the file that flies it, as a static field named Kind: a new
/// manoeuvre is that one file and a row of its table.</summary>
/// <param name="Sound">key of what is heard of it</param>
public sealed record ManoeuvreKind(SAType Type, string Sound, Func<BaseSA> Begin);

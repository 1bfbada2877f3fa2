namespace Saltwing.Battle;

/// <summary>A kind of manoeuvre of the player's plane. Each manoeuvre class declares its own in a static field named Kind, so that a new manoeuvre
/// needs only its class and a row in the table.</summary>
/// <param name="Sound">key of its sound</param>
public sealed record ManoeuvreKind(SAType Type, string Sound, Func<BaseSA> Begin);

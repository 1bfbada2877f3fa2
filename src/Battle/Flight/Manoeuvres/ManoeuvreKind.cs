namespace Saltwing.Battle;

/// <summary>A kind of manoeuvre of the player's plane. The game finds a manoeuvre by the static field Kind of its class.</summary>
/// <param name="Sound">key of its sound</param>
public sealed record ManoeuvreKind(SAType Type, string Sound, Func<BaseSA> Begin);

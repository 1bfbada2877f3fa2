namespace Saltwing.Battle;

/// <summary>Sent to play a sound at a place or on an object. Without either it is played in the cockpit.</summary>
public readonly record struct Heard(string Sound, Vector3? At = null, SceneObject? On = null);

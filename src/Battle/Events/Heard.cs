namespace Saltwing.Battle;

/// <summary>Something can be heard: the name of its sound, and where it comes from. Without a place it is heard in the cockpit.</summary>
public readonly record struct Heard(string Sound, Vector3? At = null, SceneObject? On = null);

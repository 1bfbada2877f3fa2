namespace Saltwing.Battle;

/// <summary>Battle events that belong to no other list; posted on <see cref="Messenger"/>.</summary>
public static class BattleEvents
{
    public static readonly Event<bool> AUTO_RETURN = new(nameof(AUTO_RETURN));
    public static readonly Event CAMERA_CHANGED = new(nameof(CAMERA_CHANGED));
}

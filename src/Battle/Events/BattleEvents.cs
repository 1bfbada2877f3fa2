namespace Saltwing.Battle;

/// <summary>Battle events that belong to no other list; posted on <see cref="Messenger"/>.</summary>
public static class BattleEvents
{
    public const string AUTO_RETURN = nameof(AUTO_RETURN); // bool returning
    public const string CAMERA_CHANGED = nameof(CAMERA_CHANGED);
}

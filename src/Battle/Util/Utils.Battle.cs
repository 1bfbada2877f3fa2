namespace Saltwing.Battle;

public static partial class Utils
{
    /// <summary>Whether units with these tags fight each other.</summary>
    public static bool IsHostile(string a, string b) => a != b && IsCamp(a) && IsCamp(b);

    /// <summary>Whether a unit with this tag fights the unit that the part belongs to.</summary>
    public static bool IsHostile(string tag, SceneObject part) => IsHostile(tag, part.Tag) || IsHostile(tag, part.Root.Tag);

    static bool IsCamp(string tag) => tag is FightConst.TAG_RED or FightConst.TAG_BLUE or FightConst.TAG_YELLOW;
}

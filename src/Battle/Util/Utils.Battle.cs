namespace Saltwing.Battle;

public static partial class Utils
{
    /// <summary>Whether units with these tags fight each other.</summary>
    public static bool IsHostile(string a, string b) => a != b && IsCamp(a) && IsCamp(b);

    /// <summary>The same of whatever belongs to a unit.</summary>
    public static bool IsHostile(string tag, SceneObject part) => IsHostile(tag, part.Tag) || IsHostile(tag, part.Root.Tag);

    static bool IsCamp(string tag) => tag is FightConst.TAG_RED or FightConst.TAG_BLUE or FightConst.TAG_YELLOW;
}

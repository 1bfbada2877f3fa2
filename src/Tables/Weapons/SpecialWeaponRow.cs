namespace Saltwing.Tables;

/// <summary>Common columns of the special weapons that a player can fire.</summary>
public class SpecialWeaponRow
{
    [RowOf(typeof(Configs.SpecialWeapon))] public string id = "";
    [Shown] public string name = "";
    public string icon = "";
    [Shown] public string desc = "";
    public int type = 4;
    public int position;
}

namespace Saltwing.Tables;

/// <summary>What the tables of special weapons that a player fires have in common.</summary>
public class SpecialWeaponRow
{
    [RowOf(typeof(Configs.SpecialWeapon))] public string id = "";
    [Shown] public string name = "";
    public string icon = "";
    [Shown] public string desc = "";
    public int type = 4;
    public int position;
}

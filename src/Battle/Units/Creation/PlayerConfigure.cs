namespace Saltwing.Battle;

/// <summary>A plane of a battle: its pilot, its equipment and its starting place.</summary>
public sealed class PlayerConfigure : NetSerBase
{
    public int ActorNumber;
    public string UserId = "0";
    public string NickName = "";
    public string PlaneId = "";
    public string SkinId = "";
    public string CannonId = WeaponAttrMgr.FreeCannon;
    public string MissileId = WeaponAttrMgr.FreeMissile;
    public int SpecialWeapon0;
    public int SpecialWeapon1;

    /// <summary>Table rows of the manoeuvres to the left, to the right, up and back; 0 for an empty slot.</summary>
    public int[] Manoeuvres = [0, 0, 0, 0];
    public int Level;
    public Camps Camp;
    public float MaxHp;
    public float Hp;
    public float MaxShield;
    public float Shield;
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
    public int Grade;

    /// <summary>True if an AI pilot flies the plane in the place of a player.</summary>
    public bool isRobot;

    public PlayerConfigure() { }

    public PlayerConfigure(string planeId, Vector3 position, Quaternion rotation, string skinId) =>
        (PlaneId, Position, Rotation, SkinId) = (planeId, position, rotation, skinId);

    /// <summary>Refit items in the plane's parts; some have skills.</summary>
    public int[] Refits = [];

    public int UserNumber => int.TryParse(UserId, CultureInfo.InvariantCulture, out int id) ? id : 0;

    public SAType ManoeuvreAt(int slot) =>
        slot >= 0 && slot < Manoeuvres.Length && ManeuverActionMgr.Instance.GetById(Manoeuvres[slot]) is { } row ? row.saType : SAType.None;

    public PlayerConfigure(string text) : base(text) { }
}

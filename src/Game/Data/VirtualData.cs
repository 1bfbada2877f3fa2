namespace Saltwing.Game;

// Not used by the game.

/// <summary>Something that is offered and not owned yet.</summary>
public class BaseVirtualData
{
    public string ConfigID = "", Name = "", Icon = "";
    public int Type, Quality, Price, BuyNum, BuyType;

    /// <summary>Whether it can be bought again.</summary>
    public bool RepetitionBuy;

    public void SetBase(string id, string name, int quality, int type, string icon, int price, int count, bool again, int currency) =>
        (ConfigID, Name, Quality, Type, Icon, Price, BuyNum, RepetitionBuy, BuyType) = (id, name, quality, type, icon, price, count, again, currency);
}

public sealed class VirtualEquipData : BaseVirtualData
{
    /// <summary>Damage against air and ground targets, tracking, lock range, damage per shell, shells per minute, jamming radius.</summary>
    public int duikongshanghai, duidishanghai, zhuizongnengli, zuidasuodingjuli, shanghai, shesu, ganraofanwei;

    /// <summary>Duration and loading time in seconds.</summary>
    public float youxiaoshijian, zhuangdanshijian;

    public void SetCannonStats(int damage, int rate, float loading) => (shanghai, shesu, zhuangdanshijian) = (damage, rate, loading);

    public void SetMissileStats(int inAir, int onGround, int tracking, int lockDistance, float loading) =>
        (duikongshanghai, duidishanghai, zhuizongnengli, zuidasuodingjuli, zhuangdanshijian) = (inAir, onGround, tracking, lockDistance, loading);

    public void SetJammerStats(int range, float effect, float loading) => (ganraofanwei, youxiaoshijian, zhuangdanshijian) = (range, effect, loading);
}

public sealed class VirtualPlaneData : BaseVirtualData
{
    /// <summary>Armour, defence, speed, agility, top speed, energy.</summary>
    public int HP, DF, SPEED, KDZ, SSPEED, NENGLIANGZHI;

    public void SetBase(string id, string name, int quality, int type, string icon, int price, int count, bool again, int currency,
        int armour, int defence, int speed, int agility, int topSpeed, int energy)
    {
        SetBase(id, name, quality, type, icon, price, count, again, currency);
        (HP, DF, SPEED, KDZ, SSPEED, NENGLIANGZHI) = (armour, defence, speed, agility, topSpeed, energy);
    }
}

/// <summary>A plane attribute by its name.</summary>
public sealed class PlaneAttrListData
{
    public string attrType = "";
    public float attr;
}

/// <summary>A player without an account.</summary>
public sealed class UserData
{
    const int Names = 99999999;

    public int PlayerID { get; set; } = 10001;
    public string PlayerName { get; set; } = Digits.Of(World.Current.Chance.Range(1, Names));
    public string IconId { get; set; } = "";
    public int VipLv { get; set; }
    public int RoleLv { get; set; } = 1;
    public int Exp { get; set; }
    public int GoldValue { get; set; } = 100;
    public int DiamondValue { get; set; } = 50;
    public int UnlockNum { get; set; }
}

/// <summary>Everything that such a player owns.</summary>
public sealed class LocalUserInfo
{
    public UserData userData { get; set; } = new();
    public List<BaseLocalData> equipDataList { get; set; } = [];
    public List<LocalEquipData> equipList { get; set; } = [];
    public List<LocalPlaneData> planeList { get; set; } = [];
}

/// <summary>Marks an object of a scene that holds equipment.</summary>
public sealed class LocalEquipList : Component;

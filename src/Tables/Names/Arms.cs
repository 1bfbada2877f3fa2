namespace Saltwing.Tables;

// Names for arms, parts and manoeuvres in the tables, which store them by name or by number.

public enum WeaponType
{
    Cannon = 0,
    Missile = 1,
    MissileGr = 2,
    Plane = 3,
    Skin = 4,
    Null = 5,
}

public enum SpecialWeaponType
{
    MulLockMis = 1,
    MulFireMis = 2,
    RangeDmgMis = 3,
    FlameMis = 4,
    MisJaming = 5,
    SpeCan = 6,
    SpecialUAV = 7,
    RocketShell = 8,
    UpSpeedInvisible = 9,
    AntiInvisibleMis = 10,
    AntiInvisibleEquipment = 11,
    ChainMis = 12,
    OilEquipment = 13,
    AddMissile = 14,
    Hover = 15,
}

public enum BuffType
{
    MDmgPer = 0,
    ERecPer = 1,
    CDmgPer = 2,
    HpRec = 3,
    HpRecDuration = 4,
    ShieldRec = 5,
    CallFriend = 6,
    ShieldRecBaseHp = 7,
    ReduceMaxHp_Service = 8,
    ATKAdd_Service = 9,
    ReduceDamage_Service = 10,
    ShieldNoDamage_Service = 11,
    SpeedReducePer = 12,
}

/// <summary>The seven parts of a plane, in the same order as in all lists of parts.</summary>
public enum PlaneUpGradeType
{
    None = -1,
    FireControl = 0,
    Radar = 1,
    Fuselage = 2,
    Wing = 3,
    Engine = 4,
    Coating = 5,
    Radiating = 6,
}

/// <summary>Manoeuvres of the player's plane.</summary>
public enum SAType
{
    None = 0,
    LR = 1,
    Up = 2,
    Immel = 3,
    Sanke = 4,
    BF = 5,
    HiYoYo = 6,
    EarlyTurn = 7,
    Obarrel = 8,
    SplitS = 9,
}

/// <summary>
/// Manoeuvres of AI planes. The first letter stands for middle, near, escort or far, l, r, t and d for left, right, up and down, and i and o
/// for inward and outward. After "nl" and "nr", c, s and f stand for circle, shadow and flank.
/// </summary>
public enum SPlaneAIMT
{
    none, ml, mli, mlo, mlt, mlti, mlto, mld, mldi, mldo, mr, mri, mro, mrt, mrti, mrto, mrd, mrdi, mrdo,
    mt, mti, mto, md, mdi, mdo, nlc, nls, nlf, nrc, nrs, nrf, elc, erc,
    ft, ftl, ftr, fd, fdl, fdr, fl, fli, flo, fr, fri, fro,
}

namespace Saltwing.Tables;

/// <summary>Functions of the game that can be locked until a level or a chapter.</summary>
public enum FunctionOpenType
{
    MAIL = 10010,
    FRIEND = 10020,
    RANKLIST = 10030,
    HANGAR = 10040,
    BAG = 10050,
    PART = 10060,
    TASK = 10080,
    SINGLEMODE1 = 20011,
    SINGLEMODE2 = 20012,
    SINGLEMODE3 = 20013,
    SINGLEMODE4 = 20014,
    PVPMODE = 20020,
    ROOMMODE = 20030,
    RANKMODE = 20040,
    SURVIVAL = 20050,
    SIGN = 30010,
    LOTTERY = 30020,
    ACTIVITY = 30030,
    SHOP = 30040,
    RECHARGE = 30041,
    SHOPWEAPON = 30042,
    SHOPBOX = 30043,
    SUPPERBOX = 30044,
}

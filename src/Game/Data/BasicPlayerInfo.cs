using Saltwing.Rooms;

namespace Saltwing.Game;

/// <summary>The player's account and the addresses of the servers, as received from them.</summary>
public sealed class BasicPlayerInfo
{
    int userId;

    public string? nIconId, strNick;
    public long llGold, llDia;

    /// <summary>Gold according to the server's last message. Payments in a battle are taken from <see cref="llGold"/> before the server knows of them.</summary>
    public long ToldGold { get; private set; }

    public int nLevel, nExp, vipLv, vipExp, nCTimer, unlockNum, nPlaneId, nCountryId, nAge;

    public string guid = "";
    public int nGameId, nCheckId;
    public ushort wPort;
    public string? strIPV4, strIPV6, strURL;
    public int nSId = 1, nLangId = (int)Constant.USER_LANGUAGE;

    public int nVersion => GameVersion.Of(RoomVersion.Number, TableSet.Current.Version);

    /// <summary>Id of the account. A change to another account clears the data of the old one.</summary>
    public int nUserId
    {
        get => userId;
        set
        {
            int before = userId;
            userId = value;
            if (before != 0 && value != 0 && before != value)
                GameDataManager.ForgetPlayer();
        }
    }

    /// <summary>Experience within the current level. The highest level has a full bar.</summary>
    public (int Value, int Max) LevelBar => LevelUpMgr.Instance.Need(nLevel) is var need and > 0 ? (nExp, need) : (1, 1);

    public string LevelText =>
        LevelUpMgr.Instance.Need(nLevel) is var need and > 0 ? I18n.Translate("hangar/exp", nExp, need) : I18n.Translate("hangar/full");

    public string UserIdText => userId.ToString(CultureInfo.InvariantCulture);

    internal void HearOfGold(long gold) => llGold = ToldGold = gold;

    internal void Forget()
    {
        nIconId = strNick = null;
        llGold = ToldGold = llDia = 0;
        nLevel = nExp = vipLv = vipExp = nCTimer = unlockNum = nPlaneId = nCountryId = nAge = 0;
    }
}

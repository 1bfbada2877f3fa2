using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Sends a player everything that the game needs before its first screen. The order matters: the game compares levels with the base data, looks up items by
/// their rows, and takes the end of the login as the sign that nothing is missing.
/// </summary>
public static class Welcome
{
    public static void Enter(Player player)
    {
        player.Link!.Place.Keep();
        player.Send(Login(player, MSG_QX_GAME_USER_LOGIN_R._ERR.USER_BEGIN_LOAD));
        SendProfile(player);
        SendClock(player);
        SendBoxes(player);
        player.SendItems();
        player.SendPlanes();
        player.SendChipPages();
        player.SendLoadouts();
        SendProgress(player);
        SendSwitches(player);
        foreach (Module module in player.World.Modules)
            module.Greet(player);
        player.Send(Login(player, MSG_QX_GAME_USER_LOGIN_R._ERR.SUCCEED));
    }

    public static MSG_QX_GAME_USER_LOGIN_R Login(Player player, MSG_QX_GAME_USER_LOGIN_R._ERR result) =>
        new() { e = result, nUserId = player.Id, nCheckId = player.Check };

    static void SendProfile(Player player)
    {
        MSG_QX_GAME_DATA_USERINFO_R profile = player.Data.Rows(
            $"SELECT gold, diamonds, level, exp, icon, created, name FROM player WHERE id = {player.Id}",
            row => new MSG_QX_GAME_DATA_USERINFO_R
            {
                llGold = row.GetInt64(0), llDia = row.GetInt64(1), nLevel = row.GetInt32(2), nExp = row.GetInt32(3),
                nIconId = row.GetInt32(4), nCTimer = row.GetInt32(5), strNick = row.GetString(6),
            })[0];
        profile.nPlaneId = player.ActiveLoadout().nPlaneId;
        player.Send(profile);
    }

    /// <summary>Sends the time. The game sets its clock only when it gets a notice, so this sends one that is over and never shown.</summary>
    public static void SendClock(Player player)
    {
        var notices = new MSG_QX_GAME_DB_NOTICE_R { nSvrTimer = World.Now };
        notices.ltData.Add(new() { nBTimer = 1, nETimer = 1 });
        player.Send(notices);
    }

    /// <summary>Sends the boxes. They come before the items, because the game has no table of boxes.</summary>
    static void SendBoxes(Player player)
    {
        player.Send(new MSG_QX_GAME_DBDATA_BOX_CLEAR_R());
        foreach (Configs.BoxData box in BoxMgr.Instance.tableData.mDataMap.Values)
        {
            player.Send(new MSG_QX_GAME_DBDATA_BOX_R
            {
                nBoxId = box.id, strName = box.name, strIcon = box.icon, strDes = box.desc, nQual = box.quality, nType = box.kind,
                ltData = [.. Rewards.Parse(box.contents).Select(content => new _ITEM { nItemId = content.Item, nItemNum = content.Count })],
            });
        }
    }

    static void SendProgress(Player player)
    {
        player.Data.Rows(
            $"SELECT id, wins FROM stage WHERE player = {player.Id} ORDER BY id",
            row => new MSG_QX_GAME_DATA_STAGE_R { nStage = row.GetInt32(0), nNum = row.GetInt32(1) }).ForEach(player.Send);
        player.Data.Rows(
            $"SELECT stage, runs, waves, seconds FROM survival WHERE player = {player.Id} ORDER BY stage",
            row => new MSG_QX_TV_DATA_GK_INFO_R
            {
                nGKId = row.GetInt32(0), nNum = row.GetInt32(1), nData = row.GetInt32(2), nTimes = row.GetInt32(3),
            }).ForEach(player.Send);
    }

    /// <summary>Hides the buttons of features that this server does not have.</summary>
    static void SendSwitches(Player player)
    {
        var events = new MSG_QX_GAME_EVENT_R();
        foreach ((int id, int value) in new[]
        {
            (ServerSwitch.SixAgainstSix, 1), (ServerSwitch.TenAgainstTen, 1), (ServerSwitch.NoWebPage, 1), (ServerSwitch.NoVideo, 1),
            (ServerSwitch.Agreement, 0), (ServerSwitch.PrivacyAgreement, 0),
        })
            events.ltData.Add(new() { nEId = id, nEData = value });
        player.Send(events);
    }
}

using qxmsg;

namespace Saltwing.Server;

/// <summary>Names and cards of players, and the end of an account.</summary>
public static class Profiles
{
    private const int RenamePrice = 100;

    public static void Register(Registry registry)
    {
        registry.Answer<MSG_QX_GAME_USER_MODIFY_NICK, MSG_QX_GAME_USER_MODIFY_NICK_R>((player, request, answer) =>
        {
            answer.strNick = request.strNick;
            if (!Names.IsGood(request.strNick))
                answer.e = MSG_QX_GAME_USER_MODIFY_NICK_R._ERR.ERR_NICK;
            else if (Names.IsTaken(player.World, request.strNick))
                answer.e = MSG_QX_GAME_USER_MODIFY_NICK_R._ERR.EXIST;
            else if (!player.Pay(Bag.Diamonds, RenamePrice))
                answer.e = MSG_QX_GAME_USER_MODIFY_NICK_R._ERR.LESS_DIA;
            else
                player.Data.Run($"UPDATE player SET name = {request.strNick} WHERE id = {player.Id}");
        });

        registry.Answer<MSG_QX_GAME_GET_USERINFO, MSG_QX_GAME_GET_USERINFO_R>((player, request, answer) =>
        {
            answer.nObjId = request.nObjId;
            answer.bOnline = player.World.Online.ContainsKey(request.nObjId) ? 1 : 0;
            player.Data.Rows($"""
                SELECT name, level, icon, plane, missile, cannon, special0, skin FROM player
                JOIN loadout ON loadout.player = player.id AND active = 1 WHERE player.id = {request.nObjId}
                """, row =>
            {
                (answer.szNick, answer.nLevel, answer.nIconId) = (row.GetString(0), row.GetInt32(1), row.GetInt32(2));
                (answer.nPlaneId, answer.nPMissileId, answer.nPCannonId) = (row.GetInt32(3), row.GetInt32(4), row.GetInt32(5));
                (answer.nPSpecId, answer.nPSkinId) = (row.GetInt32(6), row.GetInt32(7));
                return true;
            });
        });

        registry.Answer<MSG_QX_GAME_LOGOFF_ROLE, MSG_QX_GAME_LOGOFF_ROLE_R>((player, _, answer) =>
        {
            player.Data.Run($"DELETE FROM account WHERE id = {player.Id}");
            player.World.Tickets.Revoke(player.Id);
            answer.bSucceed = 1;
        });
    }
}

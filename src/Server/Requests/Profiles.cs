/*
 * Renames players, shows their cards and deletes accounts. A rename is checked, paid for and
 * stored before the other modules hear of it. A card is read in one query from the player, the
 * active loadout and the summed battle records; the left join and TOTAL give zeros to a player
 * without records. Deletion lets each module forget the player first, then removes the account and
 * revokes its tickets.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Names and cards of players, and the end of an account.</summary>
public sealed class Profiles : Module
{
    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_GAME_USER_MODIFY_NICK, MSG_QX_GAME_USER_MODIFY_NICK_R>((player, request, answer) =>
        {
            string name = answer.strNick = request.strNick.Trim();
            // Keeping the same name returns before the payment, so it is free and counts as a
            // success.
            if (name == player.Data.One<string>($"SELECT name FROM player WHERE id = {player.Id}"))
                return;
            // The player's own row is left out of the search for taken names, so his present name
            // can't block the new one. Payment is the last check, so a refused name costs nothing.
            if (!Names.IsGood(name))
                answer.e = MSG_QX_GAME_USER_MODIFY_NICK_R._ERR.ERR_NICK;
            else if (Names.IsTaken(player.Data, name, except: player.Id))
                answer.e = MSG_QX_GAME_USER_MODIFY_NICK_R._ERR.EXIST;
            else if (!player.Pay(Rows.Diamonds, parameterMagr.Instance.GetById(parameterMagr.NewName).value))
                answer.e = MSG_QX_GAME_USER_MODIFY_NICK_R._ERR.LESS_DIA;
            else
            {
                // The look column is derived from the name and has to change along with it.
                player.Data.Run($"UPDATE player SET name = {name}, look = look({name}) WHERE id = {player.Id}");
                player.LooksNew();
                // The modules are told after the update, so a module that reads the name from the
                // database gets the new one.
                foreach (Module module in player.World.Modules)
                    module.HasNewName(player);
            }
        });

        // an account without a name gets an empty card
        registry.Hear<MSG_QX_GAME_GET_USERINFO>((player, request) => player.Send(player.Data.Rows($"""
            SELECT player.name, level, icon, plane, missile, cannon, special0, skin, TOTAL(fights), TOTAL(wins), TOTAL(kills), TOTAL(deaths) FROM player
            JOIN loadout ON loadout.player = player.id AND active = 1 LEFT JOIN record ON record.player = player.id
            WHERE player.id = {request.nObjId} GROUP BY player.id
            """, row => new MSG_QX_GAME_GET_USERINFO_R
        {
            nObjId = request.nObjId, bOnline = player.World.Online.ContainsKey(request.nObjId) ? 1 : 0,
            szNick = row.GetString(0), nLevel = row.GetInt32(1), nIconId = row.GetInt32(2),
            nPlaneId = row.GetInt32(3), nPMissileId = row.GetInt32(4), nPCannonId = row.GetInt32(5),
            nPSpecId = row.GetInt32(6), nPSkinId = row.GetInt32(7),
            nFightNum = row.GetInt32(8), nFightWin = row.GetInt32(9), nFightKill = row.GetInt32(10), nFightDead = row.GetInt32(11),
        }).FirstOrDefault() ?? new MSG_QX_GAME_GET_USERINFO_R { nObjId = request.nObjId }));

        registry.Answer<MSG_QX_GAME_LOGOFF_ROLE, MSG_QX_GAME_LOGOFF_ROLE_R>((player, _, answer) =>
        {
            // The modules go first, while the account row still exists for them to use.
            foreach (Module module in player.World.Modules)
                module.Forget(player);
            player.Data.Run($"DELETE FROM account WHERE id = {player.Id}");
            player.World.Tickets.Revoke(player.Id);
            answer.bSucceed = 1;
        });
    }
}

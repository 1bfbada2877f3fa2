/*
 * Reads what others see of a player in one query over the player row, the active loadout and the
 * season.
 */
using qxmsg;

namespace Saltwing.Server;

/// <summary>The data of a player that others can see: name, rank and plane.</summary>
public static class Card
{
    /// <summary>
    /// The loadout join is an inner one, so without an active loadout First throws; a missing
    /// season row only makes nRankLevel 1.
    /// </summary>
    public static _USERSHOW Of(Player player) => player.Data.Rows($"""
        SELECT player.name, player.level, icon, plane, missile, cannon, skin, COALESCE(season.level, 1) FROM player
        JOIN loadout ON loadout.player = player.id AND active = 1 LEFT JOIN season ON season.player = player.id WHERE player.id = {player.Id}
        """, row => new _USERSHOW
    {
        nUserId = player.Id, strNick = row.GetString(0), nLevel = row.GetInt32(1), nIconId = row.GetInt32(2), nPlaneId = row.GetInt32(3),
        nPMissileId = row.GetInt32(4), nPCannonId = row.GetInt32(5), nPSkinId = row.GetInt32(6), nRankLevel = row.GetInt32(7),
    }).First();
}

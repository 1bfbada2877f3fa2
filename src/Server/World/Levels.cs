/*
 * Adds experience to a player, turns it into levels, then stores and sends the result and
 * announces a new level.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

public static class Levels
{
    public static void GainExperience(this Player player, int amount)
    {
        (int level, long exp) = player.Data.Rows($"SELECT level, exp FROM player WHERE id = {player.Id}", row => (row.GetInt32(0), row.GetInt64(1)))[0];
        (exp, int before) = (exp + amount, level);
        LevelUpMgr levels = LevelUpMgr.Instance;
        // Experience counts from the start of the current level: with needs of 100 and 150, 270
        // points at level 1 give level 3 with 20 left.
        for (int need = levels.Need(level); need > 0 && exp >= need; need = levels.Need(level))
        {
            exp -= need;
            level++;
        }
        // A need of 0 ends the climb, and the surplus is dropped there.
        if (levels.Need(level) == 0)
            exp = 0;
        player.Data.Run($"UPDATE player SET level = {level}, exp = {exp} WHERE id = {player.Id}");
        player.Send(new MSG_QX_GAME_DATA_USER_LEVEL_R { nLevel = level, nExp = (int)exp });
        if (level == before)
            return;
        player.Did(Deed.PilotLevel);
        player.LooksNew();
    }
}

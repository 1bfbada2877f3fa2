using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

public static class Levels
{
    /// <summary>Experience that completes a player's present level; 0 at the highest.</summary>
    public static int Need(int level) =>
        LevelUpMgr.Instance.GetLevelRow(level + 1) is null ? 0 : LevelUpMgr.Instance.GetLevelRow(level)?.exp ?? 0;

    public static void GainExperience(this Player player, int amount)
    {
        (int level, long exp) = player.Data.Rows($"SELECT level, exp FROM player WHERE id = {player.Id}", row => (row.GetInt32(0), row.GetInt64(1)))[0];
        (exp, int before) = (exp + amount, level);
        for (int need = Need(level); need > 0 && exp >= need; need = Need(level))
        {
            exp -= need;
            level++;
        }
        if (Need(level) == 0)
            exp = 0;
        player.Data.Run($"UPDATE player SET level = {level}, exp = {exp} WHERE id = {player.Id}");
        player.Send(new MSG_QX_GAME_DATA_USER_LEVEL_R { nLevel = level, nExp = (int)exp });
        if (level == before)
            return;
        player.Did(Deed.PilotLevel);
        player.LooksNew();
    }
}

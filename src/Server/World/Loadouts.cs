using Microsoft.Data.Sqlite;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Slots that hold a plane with its weapons. A slot is stored in the form of the message that describes it, and the game applies a change only when it gets
/// this message again.
/// </summary>
public static class Loadouts
{
    /// <summary>Kinds of things that the level of a plane unlocks.</summary>
    public const int SpecialWeapon = 1, Manoeuvre = 2;

    public static MSG_QX_PLANE_CFG_DATA_R? Loadout(this Player player, int position) => player.Data.Rows(
        $"SELECT * FROM loadout WHERE player = {player.Id} AND position = {position}", Read).FirstOrDefault();

    public static MSG_QX_PLANE_CFG_DATA_R ActiveLoadout(this Player player) => player.Data.Rows(
        $"SELECT * FROM loadout WHERE player = {player.Id} AND active = 1", Read)[0];

    public static void SendLoadouts(this Player player) => player.Data.Rows(
        $"SELECT * FROM loadout WHERE player = {player.Id} ORDER BY position", Read).ForEach(player.Send);

    static MSG_QX_PLANE_CFG_DATA_R Read(SqliteDataReader row) => new()
    {
        nPos = row.GetInt32(1), strNick = row.GetString(2), nEqup = row.GetInt32(3), nPlaneId = row.GetInt32(4),
        nMisId = row.GetInt32(5), nCanId = row.GetInt32(6), nSpecId0 = row.GetInt32(7), nSpecId1 = row.GetInt32(8),
        nManAct0 = row.GetInt32(9), nManAct1 = row.GetInt32(10), nManAct2 = row.GetInt32(11), nManAct3 = row.GetInt32(12),
        nChipPage = row.GetInt32(13), nSkin = row.GetInt32(14),
    };

    public static void Save(this Player player, MSG_QX_PLANE_CFG_DATA_R slot)
    {
        player.Data.Run($"""
            INSERT INTO loadout (player, position, name, active, plane, missile, cannon, special0, special1,
                manoeuvre0, manoeuvre1, manoeuvre2, manoeuvre3, page, skin)
            VALUES ({player.Id}, {slot.nPos}, {slot.strNick}, {slot.nEqup}, {slot.nPlaneId}, {slot.nMisId}, {slot.nCanId}, {slot.nSpecId0}, {slot.nSpecId1},
                {slot.nManAct0}, {slot.nManAct1}, {slot.nManAct2}, {slot.nManAct3}, {slot.nChipPage}, {slot.nSkin})
            ON CONFLICT DO UPDATE SET name = excluded.name, active = excluded.active, plane = excluded.plane, missile = excluded.missile,
                cannon = excluded.cannon, special0 = excluded.special0, special1 = excluded.special1,
                manoeuvre0 = excluded.manoeuvre0, manoeuvre1 = excluded.manoeuvre1, manoeuvre2 = excluded.manoeuvre2,
                manoeuvre3 = excluded.manoeuvre3, page = excluded.page, skin = excluded.skin
            """);
        player.Send(slot);
        if (slot.nEqup == 1)
            player.LooksNew();
    }

    /// <summary>Puts a plane into a slot, with its current skin and with everything that its level allows.</summary>
    public static void SetPlane(this Player player, MSG_QX_PLANE_CFG_DATA_R slot, int plane)
    {
        slot.nPlaneId = plane;
        slot.nSkin = (int)player.Data.One<long>($"SELECT skin FROM plane WHERE player = {player.Id} AND id = {plane}");
        slot.nChipPage = 0;
        int level = player.PlaneLevel(plane);
        int[] specials = Open(plane, SpecialWeapon, level), manoeuvres = Open(plane, Manoeuvre, level);
        (slot.nSpecId0, slot.nSpecId1) = (specials.ElementAtOrDefault(0), specials.ElementAtOrDefault(1));
        (slot.nManAct0, slot.nManAct1) = (manoeuvres.ElementAtOrDefault(0), manoeuvres.ElementAtOrDefault(1));
        (slot.nManAct2, slot.nManAct3) = (manoeuvres.ElementAtOrDefault(2), manoeuvres.ElementAtOrDefault(3));
    }

    static int[] Open(int plane, int kind, int level) =>
        [.. PlaneMasterMgr.Instance.GetUnlocksOfType(plane, kind).Where(row => row.needLevel <= level).Select(row => row.giveValue).Distinct()];

    /// <summary>The plane level that unlocks a weapon or manoeuvre; null when the plane can never carry it.</summary>
    public static int? LevelFor(int plane, int kind, int id) =>
        PlaneMasterMgr.Instance.GetUnlocksOfType(plane, kind).Where(row => row.giveValue == id).Min(row => (int?)row.needLevel);
}

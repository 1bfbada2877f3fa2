using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Planes with their seven parts and their chip pages.</summary>
public static class Hangar
{
    public const int Parts = 7, ChipsAPart = 3;

    /// <summary>0 = not owned.</summary>
    public static int PlaneLevel(this Player player, int plane) =>
        (int)player.Data.One<long>($"SELECT level FROM plane WHERE player = {player.Id} AND id = {plane}");

    /// <summary>A plane comes with its first skin and an empty chip page. Who has it already gets nothing.</summary>
    public static void AddPlane(this Player player, int plane)
    {
        if (player.PlaneLevel(plane) > 0)
            return;
        int skin = PlaneConfigureMgr.GetInst().tableData.Get(plane).defaultSkinId;
        int partLevel = PlaneUpGradeMgr.GetInst().GetById(plane, 0) != null ? 0 : 1;
        player.Data.Run($"INSERT INTO plane (player, id, skin, since) VALUES ({player.Id}, {plane}, {skin}, {World.Now})");
        for (int part = 0; part < Parts; part++)
            player.Data.Run($"INSERT INTO part (player, plane, part, level) VALUES ({player.Id}, {plane}, {part}, {partLevel})");
        player.Data.Run($"INSERT INTO chip_page (player, plane, page) VALUES ({player.Id}, {plane}, 0)");
        if (!player.Owns(skin, GoodsType.SKIN_TYPE))
            player.Give(skin, 1);
        player.SendPlanes(plane);
        player.SendChipPages(plane);
    }

    /// <summary>Tells of one plane, or of all.</summary>
    public static void SendPlanes(this Player player, int only = 0)
    {
        foreach (MSG_QX_GAME_UPDATE_PLANE_R plane in player.Data.Rows(
            $"SELECT id, level, exp, skin, since FROM plane WHERE player = {player.Id} AND ({only} = 0 OR id = {only}) ORDER BY id",
            row => new MSG_QX_GAME_UPDATE_PLANE_R
            {
                nItemId = row.GetInt32(0), nLevel = row.GetInt32(1), nExp = row.GetInt32(2), nSkinId = row.GetInt32(3), nCTimer = row.GetInt32(4),
            }))
        {
            plane.ltData = player.Data.Rows(
                $"SELECT refit, level FROM part WHERE player = {player.Id} AND plane = {plane.nItemId} ORDER BY part",
                row => new MSG_QX_GAME_UPDATE_PLANE_R._CHIP { nTZId = row.GetInt32(0), nLevel = row.GetInt32(1) });
            player.Send(plane);
        }
    }

    public static void SendChipPages(this Player player, int only = 0)
    {
        foreach (MSG_QX_GAME_DATA_CHIP_PAGE_R page in player.Data.Rows(
            $"SELECT plane, page, name, chips FROM chip_page WHERE player = {player.Id} AND ({only} = 0 OR plane = {only}) ORDER BY plane, page",
            row => Page(row.GetInt32(0), row.GetInt32(1), row.GetString(2), row.GetString(3))))
            player.Send(page);
    }

    private static MSG_QX_GAME_DATA_CHIP_PAGE_R Page(int plane, int index, string name, string chips)
    {
        var page = new MSG_QX_GAME_DATA_CHIP_PAGE_R { nPlaneId = plane, nIndex = index, strNick = name };
        int[] ids = chips.Length == 0 ? new int[Parts * ChipsAPart] : [.. chips.Split(',').Select(int.Parse)];
        MSG_QX_GAME_DATA_CHIP_PAGE_R._CHIP[] parts =
            [page.cFireControl, page.cRadar, page.cFuselage, page.cWing, page.cEngine, page.cCoating, page.cRadiating];
        for (int part = 0; part < Parts; part++)
            (parts[part].nC0, parts[part].nC1, parts[part].nC2) = (ids[part * 3], ids[part * 3 + 1], ids[part * 3 + 2]);
        return page;
    }
}

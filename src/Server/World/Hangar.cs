using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Planes with their seven parts and their chip pages.</summary>
public static class Hangar
{
    public const int Parts = MSG_QX_GAME_DATA_CHIP_PAGE_R.Parts, ChipsAPart = MSG_QX_GAME_DATA_CHIP_PAGE_R.ChipsAPart;

    const int ChipPages = 3;

    /// <summary>Level of a plane; 0 when the player does not own it.</summary>
    public static int PlaneLevel(this Player player, int plane) =>
        (int)player.Data.One<long>($"SELECT level FROM plane WHERE player = {player.Id} AND id = {plane}");

    /// <summary>Gives a player a plane with its first skin and empty chip pages. Does nothing if the player owns the plane already.</summary>
    public static void AddPlane(this Player player, int plane)
    {
        if (player.PlaneLevel(plane) > 0)
            return;
        player.Note(plane, 1);
        int skin = PlaneConfigureMgr.Instance.tableData.Get(plane).defaultSkinId;
        bool first = player.Data.One<long>($"SELECT 1 FROM plane WHERE player = {player.Id}") == 0;
        int partLevel = first ? 0 : parameterMagr.Instance.GetById(parameterMagr.PartsOfLaterPlanes).value;
        player.Data.Run($"INSERT INTO plane (player, id, skin, since) VALUES ({player.Id}, {plane}, {skin}, {World.Now})");
        for (int part = 0; part < Parts; part++)
            player.Data.Run($"INSERT INTO part (player, plane, part, level) VALUES ({player.Id}, {plane}, {part}, {partLevel})");
        for (int page = 0; page < ChipPages; page++)
            player.Data.Run($"INSERT INTO chip_page (player, plane, page) VALUES ({player.Id}, {plane}, {page})");
        if (!player.Owns(skin, GoodsType.SKIN_TYPE))
            player.Give(skin, 1);
        player.SendPlanes(plane);
        player.SendChipPages(plane);
        // the first plane is given before the player has been greeted, so the modules are not told
        if (!first)
            player.Did(Deed.PlanesOwned);
    }

    /// <summary>Sends the player one plane, or all.</summary>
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
}

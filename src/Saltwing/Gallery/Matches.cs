/*
 * Fills the windows around a multiplayer battle from one table of ten pilots. Begin makes one of
 * them the local player and sets the room's mode and map, then hands out the table. Board and
 * Versus call it before they open their window; Result and Detail reach it through End, which
 * turns the table into a finished match.
 */
using qxmsg;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Rooms;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>Windows before, during and after a multiplayer battle, with ten sample players.</summary>
static class Matches
{
    const int Self = 100001;

    /// <summary>
    /// The kills add up to 20 for blue (8 + 4 + 3 + 4 + 1) and 15 for red (7 + 2 + 3 + 2 + 1), and
    /// each side's deaths equal the other's kills. Board and End repeat 20 and 15 as literals, so
    /// change them along with the table.
    /// </summary>
    static readonly (int Id, string Name, Camps Camp, string Plane, int Kills, int Deaths, int Assists)[] pilots =
    [
        (Self, "Jonas", Camps.Blue, Rows.FirstPlaneCode, 8, 2, 3), (1, "☼ Bea", Camps.Blue, "1015", 4, 3, 1), (2, "☼ Nils", Camps.Blue, "1021", 3, 4, 2),
        (100007, "Wilhelmina", Camps.Blue, "1027", 4, 1, 5), (3, "☼ Cleo", Camps.Blue, "1033", 1, 5, 0),
        (100002, "Dora", Camps.Red, Rows.FirstPlaneCode, 7, 4, 1), (4, "☼ Bruno", Camps.Red, "1015", 2, 4, 1), (5, "☼ Mira", Camps.Red, "1021", 3, 4, 0),
        (6, "☼ Finn", Camps.Red, "1027", 2, 4, 2), (7, "☼ Dario", Camps.Red, "1033", 1, 4, 3),
    ];

    /// <summary>
    /// A plane code without a configuration gives an empty text, which int.Parse in Versus would
    /// reject, so the codes in the table need a row in the plane configuration.
    /// </summary>
    static string Skin(string plane) => $"{PlaneConfigureMgr.Instance.GetPlaneCode(plane)?.defaultSkinId}";

    public static void Board()
    {
        Begin();
        UIWindowManager.Instance.OpenWindow<PvpFighterInfoWindow>().SetData(20, 15,
        [
            .. pilots.Select(static p => new PvpFightInfoItemData
            {
                id = p.Id, nickName = p.Name, camp = p.Camp, planeCode = p.Plane, planeSkinId = Skin(p.Plane), killNum = p.Kills, deadNum = p.Deaths,
                assitsNum = p.Assists, lv = 7,
            }),
        ]);
    }

    public static void Result() => UIWindowManager.Instance.OpenWindow<PvpResultWindow>().SetData(End());

    public static void Detail() => UIWindowManager.Instance.OpenWindow<PvpResultDetailWindow>().SetData(End());

    public static void Versus()
    {
        Begin();
        // Room and users are stored before the window opens, as the message that it receives
        // carries no data of its own.
        GameDataManager.basicRoomDataInfo.SetRoom(new() { wModelId = Rows.FreeFight, wMapId = Rows.FirstMap });
        GameDataManager.basicRoomDataInfo.SetUsers(
        [
            .. pilots.Select(static p => new MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R._USER
            {
                nUserId = p.Id, strNick = p.Name, eZhenYing = p.Camp == Camps.Red ? EZY.EZY_B
                    : EZY.EZY_A, nLevel = 7, nPlaneId = int.Parse(p.Plane), nPSkinId = int.Parse(Skin(p.Plane)),
            }),
        ]);
        UIWindowManager.Instance.OpenWindow("MatchMainView", null, new MSG_QX_FIGHT_ORD_ROOM_DATA_FIGHT_R());
    }

    /// <summary>
    /// The window is already open when this runs, because C# evaluates the target of SetData before
    /// its argument. The session data is still set before SetData starts.
    /// </summary>
    static PvpResultData End() => new(20, 15, 110, 250, RoomOutcome.Victory,
    [
        .. Begin().Select(static p => new PvpResultDetailItemData
        {
            id = p.Id, nickName = p.Name, camp = p.Camp, planeCode = p.Plane, planeSkinId = Skin(p.Plane), killNum = p.Kills, deadNum = p.Deaths,
            assitsNum = p.Assists, lv = 7, isMvp = p.Id == Self,
        }),
    ]);

    /// <summary>
    /// Returns the pilots so that End can set the session data and read the table in one
    /// expression.
    /// </summary>
    static (int Id, string Name, Camps Camp, string Plane, int Kills, int Deaths, int Assists)[] Begin()
    {
        GameDataManager.basicPlayerInfo.nUserId = Self;
        PreFightInfo.Instance.SetRoomGameData(Rows.FreeFight, Rows.FirstMap);
        return pilots;
    }
}

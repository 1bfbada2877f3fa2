namespace Saltwing.Game;

/// <summary>Items, boxes and planes of the player.</summary>
public sealed partial class BasicGameProxy
{
    /// <summary>Boxes as the server describes them, by id.</summary>
    public Dictionary<int, MSG_QX_GAME_DBDATA_BOX_R> boxDic = [];

    /// <summary>Planes with a new level that was not celebrated yet, with their old level.</summary>
    readonly Dictionary<int, int> grownPlanes = [];

    public void SendGameOpenBoxItem(MSG_QX_GAME_OPEN_BOX_ITEM request) => TcpManager.SendMsg(request);

    public void SendGamePlaneGradeUp(MSG_QX_GAME_PLANE_GRADE_UP request) => TcpManager.SendMsg(request);

    public void SendGameModifyChipPage(MSG_QX_GAME_MODIFY_CHIP_PAGE request) => TcpManager.SendMsg(request);

    public void SendGameChipPageEqupPlane(MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE request) => TcpManager.SendMsg(request);

    public void ReceiveGameDbdataBoxClear(MSG_QX_GAME_DBDATA_BOX_CLEAR_R answer) => boxDic = [];

    /// <summary>The server's texts are in one language, so the game's own table is used where it has the box.</summary>
    public void ReceiveGameDbdataBox(MSG_QX_GAME_DBDATA_BOX_R box)
    {
        Configs.BoxData? own = BoxMgr.Instance.tableData.Find(box.nBoxId);
        ItemMgr.Instance.AddServerBox(box.nBoxId, own?.name ?? box.strName, box.strIcon, own?.desc ?? box.strDes, box.nQual);
        boxDic[box.nBoxId] = box;
    }

    public void ReceiveGameOpenBoxItem(MSG_QX_GAME_OPEN_BOX_ITEM_R answer)
    {
        if (Answering.Tell(answer))
            Answering.Post(MSG_QX_USE_BOX_R);
    }

    public MSG_QX_GAME_UPDATE_ITEM_R _msg_qx_game_update_item_r = new();

    /// <summary>Items with a count of 0 are kept, because a weapon without ammunition can still be equipped.</summary>
    public void ReceiveGameUpdateItem(MSG_QX_GAME_UPDATE_ITEM_R item)
    {
        _msg_qx_game_update_item_r = item;
        GameDataManager.TakeShots(item);
        GameDataManager.itemInfoDic[item.nItemId] = item;
        if (KindOf(item.nItemId) is { } others)
            others[item.nItemId] = item;
    }

    public void ReceiveGameDeleteItem(MSG_QX_GAME_DELETE_ITEM_R answer)
    {
        GameDataManager.itemInfoDic.Remove(answer.nItemId);
        KindOf(answer.nItemId)?.Remove(answer.nItemId);
    }

    public MSG_QX_GAME_UPDATE_PLANE_R _msg_qx_game_update_plane_r = new();

    public void ReceiveGameUpdatePlane(MSG_QX_GAME_UPDATE_PLANE_R plane)
    {
        _msg_qx_game_update_plane_r = plane;
        Dictionary<int, MSG_QX_GAME_UPDATE_PLANE_R> planes = GameDataManager.planeInfoDic;
        int before = planes.GetValueOrDefault(plane.nItemId)?.nLevel ?? plane.nLevel;
        planes[plane.nItemId] = plane;
        // the result of a battle shows the level that it has brought, but a player can miss the result
        if (before < plane.nLevel)
            grownPlanes.TryAdd(plane.nItemId, before);
        Celebrations.ShowNext();
    }

    /// <summary>Removes and returns a plane whose new level was not celebrated yet, with its old and new level.</summary>
    public (int Plane, int Before, int Now)? TakeGrownPlane()
    {
        foreach ((int plane, int before) in grownPlanes)
        {
            grownPlanes.Remove(plane);
            return (plane, before, GameDataManager.planeInfoDic[plane].nLevel);
        }
        return null;
    }

    /// <summary>Does not celebrate the plane's new level again, because the result of the battle does so.</summary>
    public void ForgetGrownPlane(int plane) => grownPlanes.Remove(plane);

    /// <summary>The plane's new level arrives after this message, so its old state can still be saved here.</summary>
    public void ReceiveGameFightover(MSG_QX_GAME_FIGHTOVER_R answer)
    {
        lastPlaneData = GameDataManager.planeInfoDic.GetValueOrDefault(answer.nPlaneId);
        fightOver = answer;
        Answering.Post(MSG_FIGHT_OVER);
    }

    /// <summary>Only sent by servers that limit the gold from matches per day. The game's own server has no such limit.</summary>
    public void ReceiveGameDataLglodLimit(MSG_QX_GAME_DATA_LGLOD_LIMIT_R answer)
    {
        goldLimit = answer;
        Answering.Post(MSG_QX_GOLD_LIMIT);
    }

    public MSG_QX_GAME_UPDATE_WEAPON_R _msg_qx_game_update_weapon_r = new();
    public void ReceiveGameUpdateWeapon(MSG_QX_GAME_UPDATE_WEAPON_R answer) => _msg_qx_game_update_weapon_r = answer;

    public MSG_QX_GAME_DELETE_WEAPON_R _msg_qx_game_delete_weapon_r = new();
    public void ReceiveGameDeleteWeapon(MSG_QX_GAME_DELETE_WEAPON_R answer) => _msg_qx_game_delete_weapon_r = answer;

    public MSG_QX_GAME_PLANE_GRADE_UP_R _msg_qx_game_plane_grade_up_r = new();
    public void ReceiveGamePlaneGradeUp(MSG_QX_GAME_PLANE_GRADE_UP_R answer) => _msg_qx_game_plane_grade_up_r = answer;

    public MSG_QX_GAME_DATA_CHIP_PAGE_R _msg_qx_game_data_chip_page_r = new();
    public void ReceiveGameDataChipPage(MSG_QX_GAME_DATA_CHIP_PAGE_R answer) => _msg_qx_game_data_chip_page_r = answer;

    public MSG_QX_GAME_MODIFY_CHIP_PAGE_R _msg_qx_game_modify_chip_page_r = new();
    public void ReceiveGameModifyChipPage(MSG_QX_GAME_MODIFY_CHIP_PAGE_R answer) => _msg_qx_game_modify_chip_page_r = answer;

    public MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE_R _msg_qx_game_chip_page_equp_plane_r = new();
    public void ReceiveGameChipPageEqupPlane(MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE_R answer) => _msg_qx_game_chip_page_equp_plane_r = answer;

    /// <summary>The dictionary for this kind of item, kept beside the one of all items.</summary>
    static Dictionary<int, MSG_QX_GAME_UPDATE_ITEM_R>? KindOf(int item) => (GoodsType?)ItemMgr.Instance.GetById(item)?.type switch
    {
        GoodsType.MISSILE_TYPE => GameDataManager.missileAttrInfoDic,
        GoodsType.CANNON_TYPE => GameDataManager.cannonAttrInfoDic,
        GoodsType.SKIN_TYPE => GameDataManager.skinInfoDic,
        GoodsType.CHIP_TYPE => GameDataManager.chipInfoDic,
        GoodsType.BOX_TYPE => GameDataManager.boxInfoDic,
        _ => null,
    };
}

/*
 * Holds the current room and its user list as one shared state, reached through
 * GameDataManager.basicRoomDataInfo. The two are set separately, so SelfUser depends only on the
 * list and is null while the player's id is not in it.
 */
using Room = qxmsg.MSG_QX_FIGHT_ORD_ROOM_DATA_INFO_R;

namespace Saltwing.Game;

/// <summary>The room in which a battle between players is prepared and fought, ranked or not.</summary>
public sealed class BasicRoomDataInfo : ServerState<BasicRoomDataInfo>
{
    public Room._ROOM Room { get; private set; } = new();

    public List<Room._USER> Users { get; private set; } = [];

    public Room._USER? SelfUser => Users.Find(user => user.nUserId == GameDataManager.basicPlayerInfo.nUserId);

    public void SetRoom(Room._ROOM room) => Room = room;

    public void SetUsers(List<Room._USER> users)
    {
        // Passing in the current list again must not empty it.
        if (users != Users)
            Users.Clear();
        Users = users;
    }

    public void Clear()
    {
        Room = new();
        Users.Clear();
    }
}

public static partial class GameDataManager
{
    public static BasicRoomDataInfo basicRoomDataInfo => BasicRoomDataInfo.Instance;
}

using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Reacts to a change of the player's plane.</summary>
public sealed partial class EventNotifyLogic
{
    [On(REFRESH_EQUIP_PLANE_INFO)]
    static void OnEquipped() => Answering.Post(RECEIVE_EQUIP_PLANE);
}

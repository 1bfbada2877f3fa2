using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>What is left of the arms after a battle. The game counts the shots, so a stock may only shrink.</summary>
public sealed class Ammunition : Module
{
    public override void Register(Registry registry) => registry.Hear<MSG_QX_EQUP_PVE_SET_NUM>((player, request) =>
    {
        foreach (MSG_QX_EQUP_PVE_SET_NUM._ITEM left in request.ltData)
        {
            if (Bag.KindOf(left.nItemId) is not (GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE))
                continue;
            long held = player.Holds(left.nItemId);
            if (left.nNum >= 0 && left.nNum < held)
                player.Stock(left.nItemId, left.nNum);
            else if (left.nNum != held)
                player.SendItems(left.nItemId);
        }
    });
}

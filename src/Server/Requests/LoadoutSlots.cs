/*
 * Sells loadout slots for diamonds and renames slots that the player has. A slot counts as bought
 * once player.Loadout finds it, so saving a copy of the active loadout under the new position is
 * what completes the purchase.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Buying and naming loadout slots.</summary>
public sealed class LoadoutSlots : Module
{
    const int CanBeBought = 1;

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_PLANE_CFG_UNLOCK, MSG_QX_PLANE_CFG_UNLOCK_R>((player, request, answer) =>
        {
            answer.nPos = request.nPos;
            Configs.battlePageData? page = BattlePageMgr.Instance.GetById(request.nPos);
            // The pattern also refuses a position without a table row. Payment comes after this
            // check, so a position that is unknown, not for sale or already owned costs nothing.
            if (page is not { unlockType: CanBeBought } || player.Loadout(request.nPos) is not null)
                answer.e = MSG_QX_PLANE_CFG_UNLOCK_R._ERR.ERR_POS;
            else if (!player.Pay(Rows.Diamonds, page.unlockCost))
                answer.e = MSG_QX_PLANE_CFG_UNLOCK_R._ERR.LESS_DIA;
            else
            {
                // A new slot starts as a copy of the active one, so that it only holds things that the player owns.
                MSG_QX_PLANE_CFG_DATA_R slot = player.ActiveLoadout();
                (slot.nPos, slot.nEqup, slot.strNick) = (request.nPos, 0, "");
                player.Save(slot);
            }
        });

        // Names.IsGood is the only test of a name. Unlike player names, slot names may repeat and
        // cost nothing.
        registry.Answer<MSG_QX_PLANE_CFG_SET_NICK, MSG_QX_PLANE_CFG_SET_NICK_R>((player, request, answer) =>
        {
            (answer.nPos, answer.strNick) = (request.nPos, request.strNick);
            if (player.Loadout(request.nPos) is not { } slot)
                answer.e = MSG_QX_PLANE_CFG_SET_NICK_R._ERR.ERR_POS;
            else if (!Names.IsGood(request.strNick))
                answer.e = MSG_QX_PLANE_CFG_SET_NICK_R._ERR.ERR_NICK;
            else
            {
                slot.strNick = request.strNick;
                player.Save(slot);
            }
        });
    }
}

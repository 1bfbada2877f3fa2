/*
 * Handles the request to open several boxes of one kind at once. It checks the box, the number and
 * the choice before it takes the boxes, so a refusal for any of these costs nothing, and rewards
 * the player only after Pay has succeeded.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Opens boxes. Their contents are not random: a box gives everything that it holds, or the one item that the player chooses.</summary>
public sealed class Boxes : Module
{
    const int Choice = 2, MostAtOnce = 10;

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_GAME_OPEN_BOX_ITEM, MSG_QX_GAME_OPEN_BOX_ITEM_R>((player, request, answer) =>
        {
            (answer.nItemId, answer.nNum) = (request.nItemId, request.nNum);
            if (BoxMgr.Instance.tableData.Find(request.nItemId) is not { } box || request.nNum is < 1 or > MostAtOnce)
            {
                answer.e = MSG_QX_GAME_OPEN_BOX_ITEM_R._ERR.CANNOT_OPEN;
                return;
            }
            List<(int Item, int Count)> contents = Rewards.Parse(box.contents);
            // nSel counts from 0 and matters only for boxes with a choice. Opening 3 boxes that
            // hold 5 of an item gives 15.
            if (box.kind == Choice && (request.nSel < 0 || request.nSel >= contents.Count))
                answer.e = MSG_QX_GAME_OPEN_BOX_ITEM_R._ERR.ERR_SEL;
            else if (!player.Pay(request.nItemId, request.nNum))
                answer.e = MSG_QX_GAME_OPEN_BOX_ITEM_R._ERR.LESS_ITEMID;
            else
                player.Reward([.. (box.kind == Choice ? [contents[request.nSel]] : contents).Select(content => (content.Item, content.Count * request.nNum))]);
        });
    }
}

/*
 * Handles the requests about chips and the pages on which a plane carries them. Most handlers look
 * up the player's page, refuse if there is none, change it and store it with Save. Raising and
 * selling also move chips and silicon in the bag, and then call TrimPages for the chips that were
 * used up. In the answers 0 stands for success.
 */
using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Placing, raising and selling chips.</summary>
public sealed class Chips : Module
{
    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_CHIP_PAGE_SET_CHIPID_ONE, MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R>((player, request, answer) =>
        {
            (answer.nPlaneId, answer.nPageIndex, answer.nChipId) = (request.nPlaneId, request.nPageIndex, request.nChipId);
            (answer.nPlaneGrade, answer.nPlaneGradePos) = (request.nPlaneGrade, request.nPlaneGradePos);
            if (player.ChipPage(request.nPlaneId, request.nPageIndex) is not { } page)
            {
                answer.e = MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.NO_PLANEID;
                return;
            }
            // The position comes from the client, so it is checked before it is used as an index.
            // Outside the range nothing is written, and Judge below decides on the answer.
            if (request.nPlaneGrade is >= 0 and < Hangar.Parts && request.nPlaneGradePos is >= 0 and < Hangar.ChipsAPart)
                page.Part(request.nPlaneGrade)[request.nPlaneGradePos] = request.nChipId;
            // Judge looks at the page with the new chip already on it, so the write has to come
            // first. A refusal returns before Save.
            answer.e = player.Judge(page, request.nPlaneGrade, request.nPlaneGradePos);
            if (answer.e != 0)
                return;
            player.Save(page);
            // Chip 0 empties the place, which does not count as fitting one.
            if (request.nChipId != 0)
                player.Did(Deed.ChipFitted);
        });

        registry.Answer<MSG_QX_GAME_MODIFY_CHIP_PAGE, MSG_QX_GAME_MODIFY_CHIP_PAGE_R>((player, request, answer) =>
        {
            (answer.nPlaneId, answer.nIndex) = (request.nPlaneId, request.nIndex);
            if (player.ChipPage(request.nPlaneId, request.nIndex) is not { } page)
            {
                answer.e = MSG_QX_GAME_MODIFY_CHIP_PAGE_R.NO_PLANEID;
                return;
            }
            // Copies all places before the first is judged, because Judge is given the whole page
            // and must not see a mix of old and new chips.
            foreach ((int part, int place, _) in ChipPages.Places(page))
                page.Part(part)[place] = request.Part(part)[place];
            // Empty places are not judged. A single refused chip keeps the whole page from being
            // saved.
            if (ChipPages.Places(page).Any(place => place.Chip != 0 && player.Judge(page, place.Part, place.Place) != 0))
                answer.e = MSG_QX_GAME_MODIFY_CHIP_PAGE_R.UNKNOWN;
            else
                player.Save(page);
        });

        registry.Answer<MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE, MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE_R>((player, request, answer) =>
        {
            (answer.nPlaneId, answer.nIndex) = (request.nPlaneId, request.nIndex);
            // Only the page's existence matters here; its chips are not judged again.
            if (player.ChipPage(request.nPlaneId, request.nIndex) is null)
            {
                answer.e = MSG_QX_GAME_CHIP_PAGE_EQUP_PLANE_R.NO_PLANEID;
                return;
            }
            player.Data.Run($"UPDATE loadout SET page = {request.nIndex} WHERE player = {player.Id} AND plane = {request.nPlaneId}");
            player.SendLoadouts();
        });

        registry.Answer<MSG_QX_CHIP_PAGE_SET_NICK, MSG_QX_CHIP_PAGE_SET_NICK_R>((player, request, answer) =>
        {
            (answer.nPlaneId, answer.nPageIndex, answer.strNick) = (request.nPlaneId, request.nPageIndex, request.strNick);
            // Level 0 is treated as not having the plane, which gets an answer of its own, before
            // the page is looked up.
            if (player.PlaneLevel(request.nPlaneId) == 0)
                answer.e = MSG_QX_CHIP_PAGE_SET_NICK_R.NO_PLANEID;
            else if (player.ChipPage(request.nPlaneId, request.nPageIndex) is not { } page)
                answer.e = MSG_QX_CHIP_PAGE_SET_NICK_R.NO_CHIPPAGE;
            else if (!Names.IsGood(request.strNick))
                answer.e = MSG_QX_CHIP_PAGE_SET_NICK_R.ERR_NICK;
            else
            {
                page.strNick = request.strNick;
                player.Save(page);
            }
        });

        registry.Answer<MSG_QX_CHIP_PAGE_CLEAR, MSG_QX_CHIP_PAGE_CLEAR_R>((player, request, answer) =>
        {
            // Saves a new page under the same plane and index. Only the nick is carried over, so
            // the chips are gone.
            if (player.ChipPage(request.nPlaneId, request.nPageIndex) is { } page)
                player.Save(new MSG_QX_GAME_DATA_CHIP_PAGE_R { nPlaneId = page.nPlaneId, nIndex = page.nIndex, strNick = page.strNick });
            else
                answer.e = MSG_QX_CHIP_PAGE_CLEAR_R.UNKNOWN;
        });

        registry.Answer<MSG_QX_CHIP_LEVEL, MSG_QX_CHIP_LEVEL_R>((player, request, answer) =>
        {
            if (player.ChipPage(request.nPlaneId, request.nPageIndex) is not { } page || request.ltData.Count == 0)
                answer.e = MSG_QX_CHIP_LEVEL_R.NO_CHIP;
            else
                answer.e = Raise(player, page, request.ltData, out answer.nChipId);
        });

        registry.Answer<MSG_QX_CHIP_SELL_LIST, MSG_QX_CHIP_SELL_LIST_R>((player, request, answer) =>
        {
            // Select is lazy: Sell runs for one item after the other, and FirstOrDefault stops at
            // the first refusal. If there is none, it returns 0.
            answer.e = request.ltData.Count == 0 ? MSG_QX_CHIP_SELL_LIST_R.NO_CHIP
                : request.ltData.Select(item => Sell(player, item)).FirstOrDefault(refusal => refusal != 0);
            // Adds as long and caps the result, because the counts together may exceed an int: two
            // items of 2,000,000,000 give 2,147,483,647. The silicon below is capped in the same
            // way.
            answer.nNum = (int)Math.Min(request.ltData.Sum(item => (long)item.nItemNum), int.MaxValue);
            if (answer.e == 0)
                player.Reward([(Rows.Silicon, (int)Math.Min(request.ltData.Sum(item => WorthOf(item.nItemId) * item.nItemNum), int.MaxValue))]);
        });
    }

    /// <summary>Raises chips by one level each. Every chip is replaced by the next of its kind, in the bag and on the page.</summary>
    static int Raise(Player player, MSG_QX_GAME_DATA_CHIP_PAGE_R page, List<MSG_QX_CHIP_LEVEL._CHIP> steps, out int last)
    {
        last = 0;
        // Collects each chip with its successor, for TrimPages after the loop.
        var changed = new List<(int Chip, int Successor)>();
        foreach (MSG_QX_CHIP_LEVEL._CHIP step in steps)
        {
            // Must come before the page is indexed, since both numbers are the client's.
            if (step.nPlaneGrade is < 0 or >= Hangar.Parts || step.nPlaneGradePos is < 0 or >= Hangar.ChipsAPart)
                return MSG_QX_CHIP_LEVEL_R.NO_CHIP;
            // Read from the page as the earlier steps left it, so a place that is listed twice
            // rises twice: with 11 followed by 12 and 12 by 13, the first step puts 12 there and
            // the second finds 12 and puts 13.
            int chip = page.Part(step.nPlaneGrade)[step.nPlaneGradePos];
            if (ChipLevelMgr.Instance.GetById(chip) is not { } row || player.Holds(chip) < 1)
                return MSG_QX_CHIP_LEVEL_R.NO_CHIP;
            // A nextId of 0 marks the highest level.
            if (row.nextId == 0)
                return MSG_QX_CHIP_LEVEL_R.ERR_LEVEL;
            // Silicon is the only payment here that can be refused for want of stock; the chip
            // itself was checked by Holds above.
            if (!player.Pay(Rows.Silicon, row.cost))
                return MSG_QX_CHIP_LEVEL_R.LESS_ITEM;
            player.Pay(chip, 1);
            player.Give(row.nextId, 1);
            // The page has to name the new chip at once, for a later step at the same place. last
            // ends up as the result of the final step.
            last = page.Part(step.nPlaneGrade)[step.nPlaneGradePos] = row.nextId;
            changed.Add((chip, row.nextId));
            player.Did(Deed.ChipRaised);
        }
        // Reached only when all steps have succeeded, so a refused step leaves the page unsaved.
        player.Save(page);
        // the lowest chips first, because what replaces them may have been raised as well
        foreach ((int chip, int successor) in changed.Distinct().OrderBy(step => ChipMgr.Instance.GetById(step.Chip)!.level))
            player.TrimPages(chip, successor);
        return MSG_QX_CHIP_LEVEL_R.SUCCEED;
    }

    static int Sell(Player player, MSG_QX_CHIP_SELL_LIST._ITEM item)
    {
        // The order matters: Pay takes the chips, so it comes last, after the count is known to be
        // positive and the item to be a chip.
        if (item.nItemNum <= 0 || Bag.KindOf(item.nItemId) != GoodsType.CHIP_TYPE || !player.Pay(item.nItemId, item.nItemNum))
            return MSG_QX_CHIP_SELL_LIST_R.NO_CHIP;
        // Pages may still name chips that the player has just sold.
        player.TrimPages(item.nItemId);
        return MSG_QX_CHIP_SELL_LIST_R.SUCCEED;
    }

    /// <summary>
    /// The price is stored as text in the item's effectValue; the invariant culture makes it read
    /// the same on every machine. The item must exist, which holds for the caller, as it asks only
    /// after every Sell has succeeded.
    /// </summary>
    static long WorthOf(int chip) => long.Parse(ItemMgr.Instance.GetById(chip)!.effectValue, CultureInfo.InvariantCulture);
}

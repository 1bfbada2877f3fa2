/*
 * Checks chips, refits, boxes, plane levels and tasks on a running server, by what a client is
 * told and what the database holds. Each test starts its own RunningServer, connects a client and
 * supplies goods, either with Give or by SQL through server.Do. Ask returns the answer to a
 * request, whose code is 0 on success, and the updates that came with it are read from Heard or
 * Last. The order of the requests matters, because an accepted one changes the stock or the places
 * that the next one meets.
 */
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>Chips, refits and boxes. Whatever is requested, a player must not have more than was given.</summary>
public sealed class WorkshopTests
{
    const int Kestrel = 1012, Swift = 1013, Chip = 900011, Better = 900012, OtherColour = 900041, Silicon = 5;

    /// <summary>
    /// Sends one message per item and waits for no answer, so the requests after it count on these
    /// having been handled first.
    /// </summary>
    static void Give(Client game, params (int Item, int Count)[] things)
    {
        foreach ((int item, int count) in things)
            game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = item, nNum = count });
    }

    /// <summary>
    /// Returns the error code of the answer, 0 for success. Chip 0 empties the place.
    /// </summary>
    static int Place(Client game, int chip, int place, int page = 0, int part = 0) => game.Ask<MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R>(
        new MSG_QX_CHIP_PAGE_SET_CHIPID_ONE { nPlaneId = Kestrel, nPageIndex = page, nChipId = chip, nPlaneGrade = part, nPlaneGradePos = place }).e;

    /// <summary>
    /// Reads the page as the client last heard of it and asks the server nothing, so a change that
    /// is made but not announced fails the test. Last throws if no such message was heard.
    /// </summary>
    static int[] Page(Client game, int index) =>
        game.Heard.OfType<MSG_QX_GAME_DATA_CHIP_PAGE_R>().Last(page => page.nIndex == index && page.nPlaneId == Kestrel) is var page
            ? [page.cFireControl.nC0, page.cFireControl.nC1] : [];

    [Fact]
    public void AChipFitsWhereItsColourIsAndOnlyAsOftenAsItIsOwned()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("ada");
        // The player owns one of each chip. The requests below run from top to bottom while the
        // array is built, so each meets the state left by those before. With Chip in place 0,
        // place 1 of the same page is refused, but page 1 accepts it, because a page counts only
        // its own chips. Emptying place 0 frees the chip for place 1.
        Give(game, (Chip, 1), (OtherColour, 1));
        (int Expected, int Got)[] tries =
        [
            (MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.ERR_COLOR, Place(game, OtherColour, 0)),
            (MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.ERR_UNLOCK, Place(game, Chip, 2)),
            (MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.ERR_GRADE_POS, Place(game, Chip, 3)),
            (MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.ERR_GRADE, Place(game, Chip, 0, part: 7)),
            (MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.NO_PLANEID, Place(game, Chip, 0, page: 9)),
            (MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.NO_CHIPID, Place(game, Better, 0)),
            (0, Place(game, Chip, 0)),
            (MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.NO_CHIPID, Place(game, Chip, 1)),
            (0, Place(game, Chip, 0, page: 1)),
            (0, Place(game, 0, 0)),
            (0, Place(game, Chip, 1)),
        ];
        Assert.All(tries, attempt => Assert.Equal(attempt.Expected, attempt.Got));
        Assert.Equal([0, Chip], Page(game, 0));

        // the same rules apply when the whole page is changed at once
        var wish = new MSG_QX_GAME_MODIFY_CHIP_PAGE { nPlaneId = Kestrel, nIndex = 2 };
        (wish.cFireControl.nC0, wish.cFireControl.nC1) = (Chip, Chip);
        // Two of a chip that is owned once are refused. One is accepted, although page 0 and page
        // 1 hold it already.
        Assert.Equal(MSG_QX_GAME_MODIFY_CHIP_PAGE_R.UNKNOWN, game.Ask<MSG_QX_GAME_MODIFY_CHIP_PAGE_R>(wish).e);
        wish.cFireControl.nC1 = 0;
        Assert.Equal(0, game.Ask<MSG_QX_GAME_MODIFY_CHIP_PAGE_R>(wish).e);
        Assert.Equal([Chip, 0], Page(game, 2));
    }

    [Fact]
    public void APlayerWithoutRoomForSiliconReadsThatHeGotGold()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("flo");
        // The sale can add just 9 silicon, from 990 to 999. The rest of the price is paid as 44 of
        // item 2, and the reward list must show both.
        Give(game, (Chip, 2), (Silicon, 990));
        Assert.Equal(0, game.Ask<MSG_QX_CHIP_SELL_LIST_R>(new MSG_QX_CHIP_SELL_LIST { ltData = [new() { nItemId = Chip, nItemNum = 2 }] }).e);
        Assert.Equal([(Silicon, 9), (2, 44)], game.Last<MSG_QX_GAME_REWARD_LIST_R>().ltData.Select(item => (item.nItemId, item.nItemNum)));
    }

    [Fact]
    public void ARaisedChipStaysInItsPlacesAndASoldOneLeavesThem()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("bo");
        Give(game, (Chip, 1), (Silicon, 50));
        Place(game, Chip, 0);
        Place(game, Chip, 1, page: 1);
        // Both entries keep their default values and so name the same place twice. That refuses
        // the whole request, not only the second entry.
        var raise = new MSG_QX_CHIP_LEVEL { nPlaneId = Kestrel, ltData = [new(), new()] };
        Assert.Equal(MSG_QX_CHIP_LEVEL_R.ERR_LEVEL, game.Ask<MSG_QX_CHIP_LEVEL_R>(raise).e);
        // Apart from pings, the refusal must be the one message in Heard: no page and no item
        // count was changed along with it.
        Assert.Single(game.Heard, message => message is not MSG_QX_GAME_PING_R);
        raise.ltData.RemoveAt(0);
        Assert.Equal((0, Better), game.Ask<MSG_QX_CHIP_LEVEL_R>(raise) is var answer ? (answer.e, answer.nChipId) : default);
        // The single chip was in place 0 of page 0 and in place 1 of page 1. Both must show the
        // better one, or a page would hold a chip that is no longer owned.
        Assert.Equal([Better, 0, 0, Better], [.. Page(game, 0), .. Page(game, 1)]);
        // One raise costs 30 of the 50 silicon.
        Assert.Equal(20, game.Heard.OfType<MSG_QX_GAME_UPDATE_ITEM_R>().Last(item => item.nItemId == Silicon).nNum);

        // Asking to sell two while owning one sells nothing, so the sale of one below still finds
        // the chip.
        var sale = new MSG_QX_CHIP_SELL_LIST { ltData = [new() { nItemId = Better, nItemNum = 2 }] };
        Assert.Equal(MSG_QX_CHIP_SELL_LIST_R.NO_CHIP, game.Ask<MSG_QX_CHIP_SELL_LIST_R>(sale).e);
        sale.ltData[0].nItemNum = 1;
        Assert.Equal(0, game.Ask<MSG_QX_CHIP_SELL_LIST_R>(sale).e);
        Assert.Equal([0, 0, 0, 0], [.. Page(game, 0), .. Page(game, 1)]);
        // The sale pays 34 silicon on top of the 20 left.
        Assert.Equal(54, game.Last<MSG_QX_GAME_UPDATE_ITEM_R>().nNum);
        Assert.Equal(MSG_QX_CHIP_SELL_LIST_R.NO_CHIP, game.Ask<MSG_QX_CHIP_SELL_LIST_R>(sale).e);
    }

    /// <summary>The game asks for the better chip first. The other one then becomes what that was.</summary>
    [Fact]
    public void ChipsRaisedTogetherAreOnOtherPagesOnlyAsOftenAsTheyAreOwned()
    {
        const int Best = 900013;
        using var server = new RunningServer(wholeGame: true);
        int player = server.NumberOf("eve");
        // The part levels and the stock are written before the player connects.
        server.Do(world =>
        {
            world.Data.Run($"UPDATE part SET level = 6 WHERE player = {player}");
            foreach ((int item, int count) in new[] { (Chip, 1), (Better, 1), (Silicon, 100) })
                world.Data.Run($"INSERT OR REPLACE INTO item VALUES ({player}, {item}, {count}, 0)");
        });
        using Client game = server.Play("eve");
        foreach (int page in new[] { 0, 1 })
            Assert.Equal((0, 0), (Place(game, Chip, 0, page), Place(game, Better, 1, page)));
        // The entry for place 1 comes first: Better becomes Best there, and then Chip in place 0
        // becomes Better. One Chip and one Better thus turn into one Better and one Best, and both
        // pages must go from [Chip, Better] to [Better, Best].
        var raise = new MSG_QX_CHIP_LEVEL { nPlaneId = Kestrel, ltData = [new() { nPlaneGradePos = 1 }, new()] };
        Assert.Equal(0, game.Ask<MSG_QX_CHIP_LEVEL_R>(raise).e);
        Assert.Equal([Better, Best, Better, Best], [.. Page(game, 0), .. Page(game, 1)]);
    }

    [Fact]
    public void ARefitIsOnOnePlaneAtATime()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("cy");
        Give(game, (Swift, 1), (7000201, 1));
        // Both requests succeed although the refit is owned once, because the second takes it off
        // Kestrel.
        foreach (int plane in new[] { Kestrel, Swift })
            Assert.Equal(0, game.Ask<MSG_QX_PLANE_SET_TZID_R>(new MSG_QX_PLANE_SET_TZID { nPlaneId = plane, nPlaneGrade = 1, nTZId = 7000201 }).e);
        // The loss on Kestrel is announced before the gain on Swift. Index 1 is the part that the
        // request named as nPlaneGrade.
        Assert.Equal([(Kestrel, 0), (Swift, 7000201)], game.Heard.OfType<MSG_QX_GAME_UPDATE_PLANE_R>().Select(plane => (plane.nItemId, plane.ltData[1].nTZId)));
    }

    /// <summary>Most battles raise a plane's experience, but not its level.</summary>
    [Fact]
    public void TheGoodsOfALevelComeOnce()
    {
        using var server = new RunningServer(wholeGame: true);
        using Client game = server.Play("ed");
        int ed = game.User;
        server.Do(world => world.Data.Run($"UPDATE plane SET level = 11 WHERE player = {ed}"));
        // The first gain lifts the plane from level 11 to 12, the second leaves it there. If goods
        // were given for every gain, the silicon would exceed the 80 expected below.
        foreach (int gained in new[] { 5200, 10 })
            server.Do(world => PlaneGrowth.GainExperience(world.Online[ed], Kestrel, gained));
        Assert.Equal((12, 80), server.Ask(world => (world.Online[ed].PlaneLevel(Kestrel),
            (int)world.Data.One<long>($"SELECT count FROM item WHERE player = {ed} AND id = {Silicon}"))));
    }

    [Fact]
    public void ABoxGivesWhatItSaysAndIsGone()
    {
        using var server = new RunningServer(developer: true);
        using Client game = server.Play("di");
        Assert.Equal([8001, 8002], game.Heard.OfType<MSG_QX_GAME_DBDATA_BOX_R>().Select(box => box.nBoxId));
        Give(game, (8001, 3), (8002, 1));
        Assert.Equal(0, (int)game.Ask<MSG_QX_GAME_OPEN_BOX_ITEM_R>(new MSG_QX_GAME_OPEN_BOX_ITEM { nItemId = 8001, nNum = 2 }).e);
        // One reward list covers both opened boxes.
        Assert.Equal([(2, 600), (Silicon, 12)], game.Last<MSG_QX_GAME_REWARD_LIST_R>().ltData.Select(item => (item.nItemId, item.nItemNum)));
        (BasicMsgStruct Request, MSG_QX_GAME_OPEN_BOX_ITEM_R._ERR Refusal)[] refused =
        [
            (new MSG_QX_GAME_OPEN_BOX_ITEM { nItemId = 8001, nNum = 2 }, MSG_QX_GAME_OPEN_BOX_ITEM_R._ERR.LESS_ITEMID),
            (new MSG_QX_GAME_OPEN_BOX_ITEM { nItemId = 8001, nNum = -1 }, MSG_QX_GAME_OPEN_BOX_ITEM_R._ERR.CANNOT_OPEN),
            (new MSG_QX_GAME_OPEN_BOX_ITEM { nItemId = 2, nNum = 1 }, MSG_QX_GAME_OPEN_BOX_ITEM_R._ERR.CANNOT_OPEN),
            (new MSG_QX_GAME_OPEN_BOX_ITEM { nItemId = 8002, nNum = 1, nSel = 2 }, MSG_QX_GAME_OPEN_BOX_ITEM_R._ERR.ERR_SEL),
        ];
        // One box 8001 is left, so two are too many. A negative count and an item that is no box
        // are refused as well. The wrong choice for 8002 must not use up that box, as the next
        // request opens it.
        Assert.All(refused, attempt => Assert.Equal(attempt.Refusal, game.Ask<MSG_QX_GAME_OPEN_BOX_ITEM_R>(attempt.Request).e));
        Assert.Equal(0, (int)game.Ask<MSG_QX_GAME_OPEN_BOX_ITEM_R>(new MSG_QX_GAME_OPEN_BOX_ITEM { nItemId = 8002, nNum = 1, nSel = 1 }).e);
        Assert.Equal(OtherColour, Assert.Single(game.Last<MSG_QX_GAME_REWARD_LIST_R>().ltData).nItemId);
    }

    /// <summary>Nobody can improve planes that have the highest level. A finished activity makes room for the next one.</summary>
    [Fact]
    public void NoTaskAsksForWhatIsComplete()
    {
        const int RaisePart = 1006, FeedPlane = 1007;
        using var server = new RunningServer(wholeGame: true);
        Check([RaisePart, FeedPlane], [1, 2]);
        server.Do(static world =>
        {
            // Takes the last level that has a row for this plane, so the test follows the table
            // when levels are added.
            int highest = Enumerable.Range(0, 99).Last(static level => PlaneUpGradeMgr.Instance.GetById(Kestrel, level) is not null);
            world.Data.Run($"UPDATE part SET level = {highest}");
            world.Data.Run($"UPDATE plane SET level = {PlaneLvMgr.Highest}");
            // Marks the ten steps from 3001 on as taken for every player, which finishes activity
            // 1. It must then be listed behind activity 2.
            foreach (int step in Enumerable.Range(3001, 10))
                world.Data.Run($"INSERT INTO task (player, id, taken) SELECT id, {step}, 1 FROM player");
        });
        Check([], [2, 1]);

        // Connects a new client each time, since the tasks and activities are read from what the
        // server sends on joining. Other ids are filtered out, so they do not affect the result.
        void Check(int[] tasks, int[] activities)
        {
            using Client game = server.PlayGrown();
            Assert.Equal(tasks, game.Heard.OfType<MSG_QX_ACT_UPDATE_ACT_R>().Select(task => task.nActId).Where(static id => id is RaisePart or FeedPlane));
            Assert.Equal(activities, game.Last<MSG_QX_ACT_ACTDATA_UPDATE_R>().ltActData
                .Where(static activity => activity.nDataId is 1 or 2).OrderBy(static activity => activity.nSortid).Select(static activity => activity.nDataId));
        }
    }
}

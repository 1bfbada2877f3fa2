/*
 * Checks the storage window: the order of refits, the filter panel and the rows that it covers.
 * The tests feed item updates to BasicGameProxy.Instance, open BagView, work its lists and
 * buttons, and then read rows or titles back. Choose does the part of a player who picks an entry
 * in a list. xUnit makes a new instance for each case, so every case has its own GameStage, which
 * Dispose ends.
 */
using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests.Lobby;

public sealed class StorageTests : IDisposable
{
    const int Refits = 4, Computer = 7000103, Antenna = 7000201, Flaps = 7000402;

    readonly GameStage stage = new();

    public void Dispose() => stage.Dispose();

    /// <summary>The computer is the best of the three, the antenna is the newest, and the flaps are furthest back on the plane.</summary>
    [Theory]
    [InlineData(0, Computer, Flaps, Antenna)]
    [InlineData(1, Antenna, Computer, Flaps)]
    [InlineData(2, Flaps, Antenna, Computer)]
    [InlineData(3, Antenna, Flaps, Computer)]
    [InlineData(4, Flaps, Computer, Antenna)]
    [InlineData(5, Computer, Antenna, Flaps)]
    public void RefitsStandInTheChosenOrder(int option, params int[] expected)
    {
        // The times 20, 30 and 10 differ, so no order rests on a tie. Option 1 expects falling
        // times (antenna 30, computer 20, flaps 10) and option 4 the same rows reversed. Options 0
        // and 3, and 2 and 5, are mirrored in the same way.
        foreach (var (item, got) in ((int, int)[])[(Computer, 20), (Antenna, 30), (Flaps, 10)])
            BasicGameProxy.Instance.ReceiveGameUpdateItem(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = item, nNum = 1, nCTimer = got });
        var bag = (Bag.BagFrame)UIWindowManager.Instance.OpenWindow<BagView>().ContentPane!;
        Choose(bag.partTypeList, Refits);
        Choose(bag.siftCom.slectBtnList2, option);
        bag.siftCom.siftBtn.Click();
        Assert.Equal(expected.Select(static item => ItemMgr.Instance.GetById(item)!.name),
            bag.itemList.Children.Select(static row => ((Basics.Refititem)row).itemName.Text));
    }

    /// <summary>A filter only applies after a press on "Show". If the player leaves the panel in another way, the old filter stays.</summary>
    [Fact]
    public void AFilterWithoutAPressOnShowHasNoEffect()
    {
        BasicGameProxy.Instance.ReceiveGameUpdateItem(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = Computer, nNum = 1 });
        var bag = (Bag.BagFrame)UIWindowManager.Instance.OpenWindow<BagView>().ContentPane!;
        Choose(bag.partTypeList, Refits);
        string all = bag.siftTitleBtn.Title;
        bag.siftTitleBtn.Click();
        Choose(bag.siftCom.slectBtnList, 3);
        // An item and a box event arrive while filter 3 is chosen but not confirmed. Either could
        // refresh the list, and neither may bring the filter into force.
        BasicGameProxy.Instance.ReceiveGameUpdateItem(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = Antenna, nNum = 1 });
        BroadcastMsg.Instance.BroadcastEvent(BasicGameProxy.MSG_QX_USE_BOX_R);
        // The first click closes the panel and the second opens it again. Both items are still
        // listed, and the selection is back at 0.
        bag.siftTitleBtn.Click();
        bag.siftTitleBtn.Click();
        Assert.Equal((all, 2, 0), (bag.siftTitleBtn.Title, bag.itemList.ItemCount, bag.siftCom.slectBtnList.SelectedIndex));
    }

    /// <summary>Keys must not leave an open panel for the rows that it covers, but a click on a row beside it counts.</summary>
    [Fact]
    public void RowsBelowThePanelOfFiltersAreOnlyForTheMouse()
    {
        const int Chips = 3;
        foreach (Configs.ChipData chip in ChipMgr.Instance.tableData.mDataMap.Values.Take(40))
            BasicGameProxy.Instance.ReceiveGameUpdateItem(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = chip.id, nNum = 1 });
        var bag = (Bag.BagFrame)UIWindowManager.Instance.OpenWindow<BagView>().ContentPane!;
        Choose(bag.partTypeList, Chips);
        bag.siftTitleBtn.Click();
        stage.Run(0.05f);
        UiRoot ui = stage.World.Ui;
        ui.KeysInUse = true;
        ui.Focus(bag.siftTitleBtn);
        for (int i = 0; i < 10; i++)
        {
            stage.Run(0.05f);
            ui.Press(UiKey.Down);
            Assert.False(bag.itemList.Holds(ui.Focused));
        }
        ui.KeysInUse = false;
        stage.Run(0.05f);
        // Takes a row whose top edge lies below the bottom edge of the panel, so the touch cannot
        // land on the panel itself.
        UiObject row = bag.itemList.Children.First(row => row.LocalToRoot(default).Y > bag.siftCom3.LocalToRoot(bag.siftCom3.Size).Y);
        Vector2 middle = row.LocalToRoot(row.Size / 2f);
        ui.TouchBegin(1, middle);
        ui.TouchEnd(1, middle);
        Assert.True(((UiButton)row).Selected);
    }

    /// <summary>
    /// Selects before it fires, so that handlers which read the selected index find the new option.
    /// </summary>
    static void Choose(UiList list, int option)
    {
        list.Select(option);
        list.OnItemClick.Fire();
    }
}

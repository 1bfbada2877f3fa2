/*
 * These tests check the rules of the player's data in the static GameDataManager: how stock is
 * spent, what a change of user clears, how local records are found and how experience becomes
 * levels. They write into its dictionaries and into BasicPlaneProxy directly, call one operation
 * and compare the result. Since that state is shared, each case begins with a new GameSession and
 * ends by disposing its world.
 */
using qxmsg;

namespace Saltwing.Game.Tests;

public sealed class ClientStateTests : IDisposable
{
    readonly GameSession session = new(new World(new WorldOptions { Repeatable = true }));

    public void Dispose() => session.World.Dispose();

    /// <summary>
    /// Stock never falls below zero: 3 less 5 gives 0, and the free 3001 takes over, shown as -1.
    /// With 9 less 5 the cannon stays with 4. A stock of -1 is not counted down at all.
    /// </summary>
    [Theory]
    [InlineData(3, 5, 0, "3001", -1)] // spent: the free cannon
    [InlineData(9, 5, 4, "3002", 4)]
    [InlineData(-1, 5, -1, "3002", -1)] // never runs out
    public void ShotsComeFromTheStock(int stock, int shots, int left, string next, int shown)
    {
        var cannon = new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = 3002, nNum = stock };
        // Both dictionaries hold the same object, so a count lowered through one is seen through
        // the other.
        GameDataManager.itemInfoDic[3002] = GameDataManager.cannonAttrInfoDic[3002] = cannon;
        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nCanId = 3002 };
        GameDataManager.UseItem(WeaponType.Cannon, "3002", shots);
        BaseLocalData weapon = GameDataManager.GetEquippedWeapon(WeaponType.Cannon);
        Assert.Equal((left, next, shown), (cannon.nNum, weapon.ConfigID, weapon.CurNum));
    }

    [Fact]
    public void AnotherUserFindsNothingOfTheFormerOne()
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        player.nUserId = 7;
        player.strURL = "game.example";
        player.llGold = 100;
        GameDataManager.planeInfoDic[1001] = new();
        BasicPlaneProxy.Instance.planeCfgDataDic[0] = new();

        // Setting the same id again must clear nothing. Item 2 is the gold, so it still counts
        // 100, and only the change to 8 empties it while the server's address stays.
        player.nUserId = 7;
        Assert.Equal(100, GameDataManager.GetItemCount(2));
        player.nUserId = 8;
        Assert.Equal((0L, "game.example"), (GameDataManager.GetItemCount(2), player.strURL));
        Assert.Empty(GameDataManager.planeInfoDic);
        Assert.Empty(BasicPlaneProxy.Instance.planeCfgDataDic);
    }

    [Fact]
    public void RecordsOfPlanesAndEquipmentAreKeptApart()
    {
        const int plane = 3;
        GameDataManager.SetLocalLists([new LocalEquipData { ConfigID = "1012", CurNum = 4 }], [new LocalPlaneData { ConfigID = "1012", Name = "Kestrel" }]);
        var offer = new VirtualPlaneData();
        offer.SetBase("1012", "Kestrel", 1, plane, "", 55000, 1, false, 2);
        Assert.Same(GameDataManager.planeDataList[0], GameDataManager.FindLocalRecord(offer));
        GameDataManager.AddLocalPlane(offer);
        // Changing the offer after it was added must not change the list. The search would
        // otherwise find 1015 there.
        offer.ConfigID = "1015";
        Assert.Null(GameDataManager.FindLocalRecord(offer));
        GameDataManager.AddLocalPlane(offer);
        GameDataManager.MarkEquippedPlane(new LocalPlaneData { ConfigID = "1015" });
        Assert.Equal([false, true], GameDataManager.planeDataList.Select(record => record.State));
        Assert.Equal(4, GameDataManager.equipDataList[0].CurNum);
    }

    [Fact]
    public void ExperienceAddsUpToLevels()
    {
        GameDataManager.basicPlayerInfo.nLevel = 1;
        int need = LevelUpMgr.Instance.Need(1);
        Assert.Equal((0, 50.0), GameDataManager.AddPlayerExp(need / 2));
        // In needs of level 1, the half from before and 7/4 make 2.25: two levels gained and 25
        // percent of the next.
        Assert.Equal((2, 25.0), GameDataManager.AddPlayerExp(need * 7 / 4));
    }
}

using qxmsg;

namespace Saltwing.Game.Tests;

public sealed class ClientStateTests : IDisposable
{
    readonly GameSession session = new(new World(new WorldOptions { Repeatable = true }));

    public void Dispose() => session.World.Dispose();

    [Theory]
    [InlineData(3, 5, 0, "3001", -1)] // spent: the free cannon
    [InlineData(9, 5, 4, "3002", 4)]
    [InlineData(-1, 5, -1, "3002", -1)] // never runs out
    public void ShotsComeFromTheStock(int stock, int shots, int left, string next, int shown)
    {
        var cannon = new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = 3002, nNum = stock };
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

        player.nUserId = 7;
        Assert.Equal(100, GameDataManager.GetItemCount(2));
        player.nUserId = 8;
        Assert.Equal((0L, "game.example"), (GameDataManager.GetItemCount(2), player.strURL));
        Assert.Empty(GameDataManager.planeInfoDic);
        Assert.Empty(BasicPlaneProxy.Instance.planeCfgDataDic);
    }
}

/*
 * Tests the window that offers buff cards during a battle: taking one card or all of them,
 * doubling them, and paying for other cards. Each test opens the window with the rows of a fake
 * fight model, presses buttons by name, and then compares the gold, the lasting buffs and the
 * pause. The gold is static data, so the constructor sets it to 1000 before each test. The battle
 * has to run between presses where the window needs time to change its panel or close.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests;

public sealed class BuffWindowTests : IDisposable
{
    readonly DisplayStage display = new();
    readonly Offers offers;

    public BuffWindowTests()
    {
        // The fake model sits on the object of the FightMgr, and the window draws its new cards
        // from there.
        offers = FightMgr.Inst!.Object.Add<Offers>();
        GameDataManager.basicPlayerInfo.llGold = 1000;
    }

    static long Gold => GameDataManager.basicPlayerInfo.llGold;

    static FighterBuffWindow Window => UIWindowManager.Instance.GetWindow<FighterBuffWindow>()!;

    public void Dispose() => display.Dispose();

    [Fact]
    public void AFreeCardIsGivenAndTheBattleGoesOn()
    {
        Open(doubling: false);
        Assert.True(TimeEx.IsPaused && !Find("takeAllButton").Visible);
        Assert.Equal("1,000 gold", ((UiText)Find("goldText")).Text);
        Press("card2");
        // The second card is pressed while the window is still closing. Only the first press may
        // count, so Rows[1], which belongs to card2, must be the single buff.
        Press("card1");
        display.Battle.Run(1f);
        Assert.False(TimeEx.IsPaused);
        Assert.Equal(offers.Rows[1].id, Assert.Single(BuffMgr.Instance.Lasting).data.id);
        Assert.Equal((1000, 1), (Gold, display.Page.buffTopList.ItemCount));
    }

    /// <summary>A second press before the next panel opens must not pay again.</summary>
    [Theory]
    [InlineData("doubleButton", true)]
    [InlineData("skipButton", false)]
    public void AllCanBeTakenAndDoubled(string button, bool doubled)
    {
        // Both amounts are read before any press, because the expected gold is calculated from
        // them.
        int price = GoldComsumeMgr.Instance.GetBuffCost(), all = offers.Rows.Sum(static row => row.gold);
        Open(doubling: true);
        Press("takeAllButton");
        Press("takeAllButton");
        display.Battle.Run(1f);
        Press(button);
        // After doubling, this is a second press that must not pay again. After skipping, it must
        // not double the cards any more.
        Press("doubleButton");
        display.Battle.Run(1f);
        Assert.Equal(1000 - all - (doubled ? price : 0), Gold);
        Assert.Equal(3, BuffMgr.Instance.Lasting.Count);
        Assert.All(BuffMgr.Instance.Lasting, buff => Assert.Equal(doubled, buff.doubleEffect));
    }

    /// <summary>The price rises each time, up to the last one. The new cards must be different, even if the same ones are drawn first.</summary>
    [Fact]
    public void OtherCardsCostMoreEachTimeAndNothingWithoutGold()
    {
        int[] prices = GoldComsumeMgr.Instance.GetCostList();
        Open(doubling: false);
        // One round more than there are prices shows that the last price is repeated. Prices of
        // 10, 20 and 30 would cost 10 + 20 + 30 + 30 = 90.
        for (int i = 0; i < prices.Length + 1; i++)
        {
            string before = ((FightPage.BuffCard)Find("card1")).nameText.Text;
            Press("refreshButton");
            Assert.NotEqual(before, ((FightPage.BuffCard)Find("card1")).nameText.Text);
        }
        int asked = offers.Asked;
        Assert.Equal(1000 - prices.Sum() - prices[^1], Gold);
        // With one gold less than the price, a refresh must neither take gold nor draw cards, so
        // Asked stays the same as well.
        GameDataManager.basicPlayerInfo.llGold = prices[^1] - 1;
        Press("refreshButton");
        Press("takeAllButton");
        Assert.Equal((prices[^1] - 1, asked), (Gold, offers.Asked));
        Assert.True(TimeEx.IsPaused && BuffMgr.Instance.Lasting.Count == 0);
    }

    void Open(bool doubling)
    {
        UIWindowManager.Instance.OpenWindow<FighterBuffWindow>().InitView(offers.Rows, doubling, doubling);
        display.Battle.Run(0.5f);
    }

    static UiObject Find(string name) => Window.ContentPane!.FindDeep(name)!;

    /// <summary>Both panels have cards with the same names. Only the visible ones can be pressed.</summary>
    static void Press(string name) => ((UiButton)Find(name)).Click();

    sealed class Offers : FightModelBase
    {
        public List<Configs.BuffDataData> Rows { get; private set; } = [Row(1), Row(11), Row(21)];

        public int Asked { get; private set; }

        public override List<Configs.BuffDataData> BuffFresh()
        {
            // Odd calls return the same rows again, so the window has to ask once more. Even calls
            // change only the first row: call 2 brings 31, call 4 brings 1, call 6 brings 31
            // again.
            if (++Asked % 2 == 0)
                Rows = [Row(Asked % 4 == 0 ? 1 : 31), Rows[1], Rows[2]];
            return Rows;
        }

        static Configs.BuffDataData Row(int id) => BuffDataMgr.Instance.GetBuffData(id);
    }
}

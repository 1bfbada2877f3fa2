/*
 * Checks how PayTool reads the list of products that count double, and which address a payment
 * opens. Answers go in as raw bytes through Hear, and Known shows the resulting dictionary as
 * text. The dictionary is static, so what one answer leaves there is still present when the next
 * one comes.
 */
using System.Text;
using qxmsg;

namespace Saltwing.Game.Tests.Net;

/// <summary>Payments are only offered when the server names a store, and each payment gives its own product.</summary>
public sealed class PayTests : IDisposable
{
    readonly GameStage stage = new();

    static void Hear(string answer) => PayTool.OnDoubleRechargeInfo(Encoding.UTF8.GetBytes(answer));

    /// <summary>
    /// Gives for example "6:1 30:0". A product whose marker was missing in the answer shows nothing
    /// after the colon, as in "6:".
    /// </summary>
    static string Known => string.Join(' ', PayTool.doublePayInfo.Select(product => $"{product.Key}:{product.Value}"));

    [Fact]
    public void TheLastAnswerDecidesWhichProductsCountDouble()
    {
        (string Answer, string Known)[] cases =
        [
            ("""{"data":{"list":[{"id":6,"marker":1},{"id":"30","marker":0}]}}""", "6:1 30:0"),
            ("""{"message":"closed at night","data":{"list":[{"marker":1},{"id":6}]}}""", "6:"),
            ("""{"data":{"list":[{"id":6,"marker":1},{"id":6,"marker":0},{"id":7}]}}""", "6:1"),
            ("""{"data":{"list":[{"id":6,"marker":1}]}}<!-- 3 ms -->""", "6:1"),
            ("""{"data":{"list":[]}}""", ""),
            ("[]", ""),
            ("<html>", ""),
        ];
        Assert.All(cases, one =>
        {
            // Each case starts with product 1 known, so an answer without a usable list, such as
            // "<html>", must also clear it: the result is "" and not "1:1".
            Hear("""{"data":{"list":[{"id":1,"marker":1}]}}""");
            Hear(one.Answer);
            Assert.Equal(one.Known, Known);
        });
    }

    [Fact]
    public void APaymentCountsForItsOwnProductAndOnlyItsStoreIsOpened()
    {
        var opened = new List<string>();
        PlatformTool.Desktop.Browse = opened.Add;
        PlatformTool.PlatformPayHC(2, 299, 315);
        // No store has been named yet, so the payment opens nothing.
        Assert.Empty(opened);
        Assert.False(PayTool.HasStore);

        GameDataManager.basicPlayerInfo.nUserId = 7;
        BasicGameProxy.Instance.ReceiveGameCzFirst(new MSG_QX_GAME_CZ_FIRST_R { strStore = "https://store.example/pay?shop=3", strKey = "k" });
        PlatformTool.PlatformPayHC(2, 299, 315);
        // The store's address already has a query, so user and product are appended with "&". Of
        // the three arguments of the payment only the first appears.
        Assert.Equal(["https://store.example/pay?shop=3&user=7&product=2"], opened);
        Hear("""{"data":{"list":[{"id":1,"marker":1},{"id":2,"marker":1}]}}""");
        BasicGameProxy.Instance.ReceiveGameCzFirst(new MSG_QX_GAME_CZ_FIRST_R
        {
            bFirst = 1, bModify = 1, nTka = 2, strStore = "https://store.example/pay", strKey = "k",
        });
        // The message names product 2 in nTka, so only that marker falls from 1 to 0.
        Assert.Equal("1:1 2:0", Known);
    }

    public void Dispose() => stage.Dispose();
}

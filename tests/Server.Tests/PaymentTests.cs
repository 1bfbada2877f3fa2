using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>The store reports each payment as often as it likes. The player must get the product once, and no other player may get anything.</summary>
public sealed class PaymentTests : IDisposable
{
    const int Cents = 1, LargePack = 2, NotForSale = 9, Card = 101;
    const string Key = "a key that only the store and this server know", Address = "https://store.example/pay?game=1";

    readonly string folder = Directory.CreateTempSubdirectory("saltwing-store-").FullName;
    readonly HttpClient web = new();

    string KeyFile(string key = Key, UnixFileMode mode = UnixFileMode.UserRead | UnixFileMode.UserWrite)
    {
        string file = Path.Combine(folder, $"key {key.Length} {(int)mode}");
        File.WriteAllText(file, key + "\n");
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, mode);
        return file;
    }

    RunningServer Open() => new(store: (Address, KeyFile()));

    async Task<int> Pay(int port, string order, string key = Key)
    {
        using var body = new ByteArrayContent(Encoding.UTF8.GetBytes(order));
        body.Headers.Add("Saltwing-Signature", Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(order))));
        using HttpResponseMessage answer = await web.PostAsync($"http://127.0.0.1:{port}/paid", body);
        return (int)answer.StatusCode;
    }

    static string Order(string number, int player, int product) => $$"""{"order":"{{number}}","user":{{player}},"product":{{product}}}""";

    static long Diamonds(RunningServer server, int player) => server.Ask(world => world.Player(player).Holds(Rows.Diamonds));

    [Fact]
    public async Task AnOrderIsGivenOnceHoweverOftenTheStoreRepeatsIt()
    {
        using RunningServer server = Open();
        using Client game = server.Play("ada");
        MSG_QX_GAME_CZ_FIRST_R offer = game.Last<MSG_QX_GAME_CZ_FIRST_R>();
        Assert.Equal((0, Address), (offer.bFirst, offer.strStore));
        int ada = game.User;
        long before = Diamonds(server, ada);
        int[] answers = await Task.WhenAll(Enumerable.Range(0, 3).Select(_ => Pay(server.Host.HttpPort, Order("a-1", ada, Cents))));
        Assert.Equal([200, 200, 200], answers);
        // the first purchase of each product gives double diamonds
        Assert.Equal(before + 126, Diamonds(server, ada));
        Assert.Equal(126, game.Await<MSG_QX_GAME_REWARD_LIST_R>().ltData.Single().nItemNum);
        MSG_QX_GAME_CZ_FIRST_R paid = game.Await<MSG_QX_GAME_CZ_FIRST_R>();
        Assert.Equal((1, 1, Cents), (paid.bFirst, paid.bModify, paid.nTka));

        // a player who is away gets the product, too; a card gives no diamonds
        game.Dispose();
        Assert.Equal(200, await Pay(server.Host.HttpPort, Order("a-2", ada, Cents)));
        Assert.Equal(200, await Pay(server.Host.HttpPort, Order("a-3", ada, Card)));
        Assert.Equal(before + 126 + 66, Diamonds(server, ada));
        using Client back = server.Play("ada");
        Assert.Equal([Card], back.Last<MSG_QX_EMAIL_TKA_R>().ltData.Select(card => card.nTKAId));
    }

    [Fact]
    public async Task APlayerWhoWasAwayHearsOnceOfAPayment()
    {
        using RunningServer server = Open();
        int gil = server.NumberOf("gil");
        Visit(told: 0);
        Assert.Equal(200, await Pay(server.Host.HttpPort, Order("g-1", gil, Cents)));
        Visit(told: Cents);
        Visit(told: 0);

        void Visit(int told)
        {
            server.Skip(TimeSpan.FromSeconds(10));
            using (Client game = server.Play("gil"))
            {
                Assert.Equal(told, game.Last<MSG_QX_GAME_CZ_FIRST_R>().nTka);
                // the game sends this in the lobby
                game.Send(new MSG_QX_GAME_PING());
                game.Ask<MSG_QX_FRIEND_RECOMMEN_R>(new MSG_QX_FRIEND_RECOMMEN());
            }
            SpinWait.SpinUntil(() => server.Ask(static world => world.Online.Count) == 0);
        }
    }

    [Fact]
    public async Task ACardThatIsPaidWhileThePlayerIsAwayLeavesHimTheDaysOfTheLastOne()
    {
        using RunningServer server = Open();
        int fay = server.NumberOf("fay");
        Assert.Equal(200, await Pay(server.Host.HttpPort, Order("f-1", fay, Card)));
        server.Skip(TimeSpan.FromDays(40));
        Assert.Equal(200, await Pay(server.Host.HttpPort, Order("f-2", fay, Card)));
        using Client back = server.Play("fay");
        MSG_QX_EMAIL_UPDATE_R letter = back.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>().Last(letter => letter.strTitle == "Card");
        Assert.Equal([(2, 30 * 120), (101, 30)], letter.ltData.Select(item => (item.nItemId, item.nItemNum)));
    }

    [Fact]
    public async Task OnlyGoodOrdersFromTheStoreGiveDiamonds()
    {
        using RunningServer server = Open();
        using Client game = server.Play("bo");
        int bo = game.User, port = server.Host.HttpPort;
        long before = Diamonds(server, bo);
        Assert.Equal(200, await Pay(port, Order("b-1", bo, LargePack)));
        (int Expected, int Got)[] tries =
        [
            (403, await Pay(port, Order("b-2", bo, Cents), "a key that somebody has guessed, of the same length")),
            (404, await Pay(port, Order("b-3", bo, 77))),
            (404, await Pay(port, Order("b-4", bo, NotForSale))),
            (404, await Pay(port, Order("b-5", bo + 99, Cents))),
            (409, await Pay(port, Order("b-1", bo, Cents))),
            (400, await Pay(port, Order("", bo, Cents))),
            (400, await Pay(port, $$"""{"order":"b-6","user":"{{bo}}","product":1}""")),
            (400, await Pay(port, "[]")),
            (400, await Pay(port, "{")),
            (404, (int)(await web.GetAsync($"http://127.0.0.1:{port}/paid")).StatusCode),
            (403, (int)(await web.PostAsync($"http://127.0.0.1:{port}/paid", new StringContent(Order("b-7", bo, Cents)))).StatusCode),
        ];
        Assert.All(tries, attempt => Assert.Equal(attempt.Expected, attempt.Got));
        try
        {
            Assert.Equal(413, await Pay(port, Order(new string('x', 1 << 20), bo, Cents)));
        }
        catch (HttpRequestException)
        {
            // the server has closed the connection before it had read everything
        }
        Assert.Equal(before + 360, Diamonds(server, bo));

        using var without = new RunningServer();
        using Client poor = without.Play("bo");
        MSG_QX_GAME_CZ_FIRST_R nothing = poor.Last<MSG_QX_GAME_CZ_FIRST_R>();
        Assert.Equal((1, "", ""), (nothing.bFirst, nothing.strStore, nothing.strKey));
        Assert.Equal(404, await Pay(without.Host.HttpPort, Order("b-8", poor.User, Cents)));
    }

    [Fact]
    public async Task APlayerLearnsOnlyWhatGivesHimselfDoubleDiamonds()
    {
        using RunningServer server = Open();
        using Client game = server.Play("cleo"), other = server.Play("dan");
        int cleo = game.User, dan = other.User;
        async Task<string> Ask(int about, Client asks, int says)
        {
            string question = RC4Engine_.EncryptToHex(asks.Last<MSG_QX_GAME_CZ_FIRST_R>().strKey, $$"""{"user":{{says}}}""");
            using HttpResponseMessage answer = await web.PostAsync($"http://127.0.0.1:{server.Host.HttpPort}/promotion?user={about}",
                new StringContent(question));
            return answer.IsSuccessStatusCode ? await answer.Content.ReadAsStringAsync() : ((int)answer.StatusCode).ToString();
        }
        static int[] Products(string answer) =>
            [.. JsonDocument.Parse(answer).RootElement.GetProperty("data").GetProperty("list").EnumerateArray().Select(product =>
                product.GetProperty("id").GetInt32())];

        Assert.Equal(200, await Pay(server.Host.HttpPort, Order("c-1", cleo, Cents)));
        Assert.DoesNotContain(Cents, Products(await Ask(cleo, game, cleo)));
        Assert.Contains(Cents, Products(await Ask(dan, other, dan)));
        Assert.Equal("403", await Ask(cleo, other, cleo));
    }

    /// <summary>The store repeats its report until it is confirmed. Whenever the server is killed, the player must have the product once in the end.</summary>
    [Fact]
    public async Task AServerThatDiesBetweenGivingAndAnsweringGivesOnce()
    {
        GameContent.Save(folder);
        string key = KeyFile(), log = Path.Combine(folder, "log.txt");
        ServerProgram Start() => new(folder, "umask 077;", log, "--store", Address, "--store-key", key);
        var random = new Random(5);
        ServerProgram server = Start();
        int eve;
        long before;
        using (Client game = Client.Play(server.LoginPort, RunningServer.Secret("eve")))
            (eve, before) = (game.User, game.Last<MSG_QX_GAME_DATA_USERINFO_R>().llDia);
        const int Rounds = 6;
        for (int round = 0; round < Rounds; round++)
        {
            string order = Order("e-" + round, eve, LargePack);
            Task<int> first = Pay(server.Ports[2], order);
            // a random time between the report and the answer
            await Task.Delay(TimeSpan.FromMilliseconds(random.NextDouble() * 30));
            server.Kill();
            try
            {
                await first;
            }
            // a server that dies right after it has accepted the connection causes a bare SocketException
            catch (Exception error) when (error is HttpRequestException or SocketException)
            {
                // the store cannot know whether the product was given, so it repeats the report
            }
            server = Start();
            Assert.Equal(200, await Pay(server.Ports[2], order));
        }
        using (Client later = Client.Play(server.LoginPort, RunningServer.Secret("eve")))
            Assert.Equal(before + 180 * (Rounds + 1), later.Last<MSG_QX_GAME_DATA_USERINFO_R>().llDia);
        Assert.Equal(404, await Pay(server.Ports[2], Order("for nobody", eve + 99, LargePack)));
        Assert.Equal(0, server.End());

        // the store's key must only be in the file of the owner, and in no file that the server writes
        Assert.Contains("for nobody", File.ReadAllText(log));
        Assert.All(Directory.GetFiles(folder).Where(file => file != key), static file =>
            Assert.Equal(-1, File.ReadAllBytes(file).AsSpan().IndexOf(Encoding.UTF8.GetBytes(Key))));
    }

    [Fact]
    public void AServerDoesNotStartWithAStoreThatIsNotSafe()
    {
        const string Here = "http://127.0.0.1:8080/pay";
        string good = KeyFile();
        (string? Address, string? File, string Reason)[] tries =
        [
            (Address, null, "need each other"),
            (null, good, "need each other"),
            ("http://store.example/pay", good, "https://"),
            ("file:///etc/hosts", good, "https://"),
            ("store.example", good, "https://"),
            ("https://me:secret@store.example/", good, "https://"),
            (Here, good + "?", "there is no file"),
            (Here, KeyFile("short"), "32 characters"),
            .. OperatingSystem.IsWindows() ? [] : ((string?, string?, string)[])[(Here, KeyFile(mode: (UnixFileMode)0b110_100_000), "others can read")],
        ];
        Assert.All(tries, attempt =>
        {
            string said = Assert.Throws<FormatException>(() => Store.Open(attempt.Address, attempt.File)).Message;
            Assert.Contains(attempt.Reason, said);
            Assert.DoesNotContain(Key, said);
        });
        Assert.Equal(Here, Store.Open(Here, good)!.Address);
        Assert.Null(Store.Open(null, null));

        // the program must print the reason and end
        string log = Path.Combine(folder, "log.txt");
        GameContent.Save(folder);
        Assert.Throws<InvalidOperationException>(() => new ServerProgram(folder, "umask 077;", log, "--store", Address));
        Assert.Contains("need each other", File.ReadAllText(log));
    }

    public void Dispose()
    {
        web.Dispose();
        Directory.Delete(folder, recursive: true);
    }
}

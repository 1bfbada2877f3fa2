using System.Text;
using System.Text.Json;
using qxmsg;
using Saltwing.Protocol;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Gives players what they have paid for, on servers with a store. The store repeats each order until it is confirmed, so every order has a number and is
/// carried out once. The amounts come from the server's tables, never from the store.
/// </summary>
public sealed class Payments : Module
{
    public const string Signature = "Saltwing-Signature";
    const int LongestNumber = 64;
    const int Ok = 200, Unreadable = 400, NotSigned = 403, Unknown = 404, OtherOrder = 409;

    /// <param name="Number">the store's number for this order</param>
    readonly record struct Order(string Number, int Player, int Product);

    /// <summary>
    /// Tells a game the address of the store, and whether the player has bought anything yet. Without a store the offer for the first purchase counts as used,
    /// so that it is not shown.
    /// </summary>
    public override void Greet(Player player) => Tell(player, PaidWhileAway(player));

    public override void Leave(Player player) => player.World.Store?.Doubled.TryRemove(player.Id, out _);

    /// <summary>Handles POST /paid, with which the store reports an order.</summary>
    public static async Task<WebAnswer> Paid(World world, WebQuestion question)
    {
        if (!world.Store!.HasSigned(question.Body, question.Heads.GetValueOrDefault(Signature, "")))
            return new(NotSigned);
        if (Read(question.Body) is not { } order)
            return new(Unreadable);
        var done = new TaskCompletionSource<int>(TaskCreationOptions.RunContinuationsAsynchronously);
        world.Line.Add(() =>
        {
            int answer = Give(world, order);
            if (answer != Ok)
                Log.Line($"the store was refused order {order.Number}: product {order.Product} for player {order.Player} ({answer})");
            // the store stops repeating the order when it gets the answer, so the order must be on the disk first
            world.Outbox.After(() => done.TrySetResult(answer));
        });
        return new(await done.Task);
    }

    /// <summary>Handles POST /promotion, with which a player's game asks which products give double diamonds.</summary>
    public static WebAnswer Promotion(World world, WebQuestion question)
    {
        const string User = "user=";
        if (!question.Query.StartsWith(User, StringComparison.Ordinal) || !int.TryParse(question.Query[User.Length..], out int player)
            || !world.Store!.Doubled.TryGetValue(player, out int[]? products))
            return new(Unknown);
        return Asks(world.Store, question.Body, player)
            ? new(Ok, JsonSerializer.Serialize(new { data = new { list = products.Select(product => new { id = product, marker = 1 }) } }))
            : new(NotSigned);
    }

    static bool Asks(Store store, byte[] body, int player)
    {
        try
        {
            byte[] plain = RC4Engine_.Encrypt(Encoding.UTF8.GetBytes(store.QuestionKey(player)), Convert.FromHexString(Encoding.ASCII.GetString(body)));
            using JsonDocument asked = JsonDocument.Parse(plain);
            return asked.RootElement.GetProperty("user").GetInt32() == player;
        }
        catch (Exception error) when (error is FormatException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return false;
        }
    }

    static Order? Read(byte[] body)
    {
        try
        {
            using JsonDocument text = JsonDocument.Parse(body);
            JsonElement order = text.RootElement;
            string number = order.GetProperty("order").GetString() ?? "";
            return number.Length is 0 or > LongestNumber ? null : new(number, order.GetProperty("user").GetInt32(), order.GetProperty("product").GetInt32());
        }
        catch (Exception error) when (error is FormatException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return null;
        }
    }

    static int Give(World world, Order order)
    {
        Order known = world.Data.Rows($"SELECT player, product FROM payment WHERE number = {order.Number}",
            row => new Order(order.Number, row.GetInt32(0), row.GetInt32(1))).FirstOrDefault();
        if (known != default)
            return known == order ? Ok : OtherOrder;
        Player player = world.Player(order.Player);
        if (PayDataMgr.Instance.tableData.Find(order.Product) is not { priceCents: > 0 } product || !player.HasRole)
            return Unknown;
        world.SpeakTo(player);
        int amount = product.diamonds + product.bonusDiamonds + (NotBought(player).Contains(product.productId) ? product.diamonds : 0);
        player.Data.Run($"INSERT INTO payment (number, player, product, at) VALUES ({order.Number}, {order.Player}, {order.Product}, {World.Now})");
        if (amount > 0)
            player.Reward([(Rows.Diamonds, amount)]);
        Cards.Begin(player, Rows.GoodsOfCard(product.productId), 1);
        Tell(player, product.productId);
        return Ok;
    }

    /// <summary>The last product that was paid since the player's connection was lost; 0 for none. The message about it was lost, too.</summary>
    static int PaidWhileAway(Player player) => player.AwaySince == 0 ? 0
        : (int)player.Data.One<long>($"SELECT product FROM payment WHERE player = {player.Id} AND at >= {player.AwaySince} ORDER BY at DESC LIMIT 1");

    /// <summary>Products that the player has not bought yet. The first purchase of each gives double diamonds.</summary>
    static int[] NotBought(Player player)
    {
        List<int> bought = player.Data.Rows($"SELECT DISTINCT product FROM payment WHERE player = {player.Id}", row => row.GetInt32(0));
        return [.. PayDataMgr.Instance.GetAll().Values.Where(product => product.showInRecharge == 1
            && !bought.Contains(product.productId)).Select(product => product.productId)];
    }

    /// <param name="paid">the product that has just been paid for, or 0</param>
    static void Tell(Player player, int paid = 0)
    {
        if (!player.IsOnline)
            return;
        if (player.World.Store is not { } store)
        {
            player.Send(new MSG_QX_GAME_CZ_FIRST_R { bFirst = 1 });
            return;
        }
        store.Doubled[player.Id] = NotBought(player);
        player.Send(new MSG_QX_GAME_CZ_FIRST_R
        {
            bFirst = (int)player.Data.One<long>($"SELECT 1 FROM payment WHERE player = {player.Id}"), bModify = paid == 0 ? 0 : 1, nTka = paid,
            strStore = store.Address, strKey = store.QuestionKey(player.Id),
        });
    }
}

using System.Collections;
using System.Security.Cryptography;
using System.Text;
using Saltwing.Game;

namespace Saltwing.Journeys;

/// <summary>
/// A fake store for journeys. A player who opens its page counts as having paid, and the store reports each order to the server twice, as a real one does when
/// the first answer was lost.
/// </summary>
static class Cashier
{
    const string Address = "http://127.0.0.1/pay", Key = "journeys pay with nothing but this key";

    /// <summary>Restarts the server with a store. Must be used before the player logs in.</summary>
    public static IEnumerator OpenStore(Traveller who, string[] words)
    {
        if (who.Server is not { } server)
            throw new JourneyFailure("this game has no server of its own");
        ServerSettings servers = Session.Get<ServerSettings>();
        while (!servers.Ready.IsCompleted)
            yield return null;
        server.NameStore(Address, Key);
        server.Kill();
        string list = servers.ListAddress;
        PlatformTool.Desktop.Browse = page => _ = Sell(list, new Uri(page));
    }

    static async Task Sell(string server, Uri page)
    {
        if (page.GetLeftPart(UriPartial.Path) != Address)
            throw new JourneyFailure($"{page} is not the store");
        string[] wanted = [.. page.Query.TrimStart('?').Split('&').Select(part => part.Split('=')[1])];
        byte[] order = Encoding.UTF8.GetBytes($$"""{"order":"{{Guid.NewGuid()}}","user":{{wanted[0]}},"product":{{wanted[1]}}}""");
        using var web = new HttpClient();
        for (int time = 0; time < 2; time++)
        {
            using var body = new ByteArrayContent(order);
            body.Headers.Add("Saltwing-Signature", Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(Key), order)));
            using HttpResponseMessage answer = await web.PostAsync(server + "/paid", body).ConfigureAwait(false);
            Console.WriteLine($"the store was told {(int)answer.StatusCode}");
        }
    }
}

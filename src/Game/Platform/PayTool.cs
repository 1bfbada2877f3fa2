using System.Text.Json;

namespace Saltwing.Game;

/// <summary>The store in which the host of a server sells diamonds for money, and the products that count
/// double for this player. Most servers have no store.</summary>
public class PayTool
{
    /// <summary>Markers of a product whose diamonds count double, and of one whose offer was used.</summary>
    public const string Promoted = "1", Used = "0";

    sealed class Known : ServerState<Known>
    {
        public Dictionary<string, string> Info = [];

        /// <summary>Keeps the list until the store has answered again.</summary>
        protected override void BeginAnew() { }
    }

    /// <summary>Marker by product.</summary>
    public static Dictionary<string, string> doublePayInfo => Known.Instance.Info;

    public static bool HasStore => Session.Get<ServerSettings>().StoreAddress.Length > 0;

    public static bool IsPromoted(int product) => doublePayInfo.GetValueOrDefault(Digits.Of(product)) == Promoted;

    /// <summary>Asks the store once per login. Without an answer the screens show no offer, but the server still gives the same diamonds.</summary>
    public static void RequestDoubleRechargeInfo()
    {
        string key = Constants.phpKey;
        if (!HasStore || key.Length == 0)
            return;
        var heard = new TaskCompletionSource<byte[]>(TaskCreationOptions.RunContinuationsAsynchronously);
        new HttpRequest(Constants.DoubleRechargeInfoUrl) { onReadDataComplected = body => heard.TrySetResult(body) }
            .Send(RC4Engine_.EncryptToHex(key, $$"""{"time":{{TimeUtil.ServerNow()}},"version":1,"user":{{GameDataManager.basicPlayerInfo.nUserId}}}"""));
        World.Current.Run(Hear(heard.Task));
    }

    /// <summary>Waits for the answer, which comes on another thread, and reads it on the game's own.</summary>
    static IEnumerator<Wait> Hear(Task<byte[]> answer)
    {
        double end = World.Current.Clock.Wall + HttpRequest.timeoutMs / 1000.0;
        yield return Wait.While(() => !answer.IsCompleted && World.Current.Clock.Wall < end);
        if (!answer.IsCompleted)
            yield break;
        OnDoubleRechargeInfo(answer.Result);
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.REFRESH_RECHARGE_DOUBLE_ICON);
    }

    public static void OnDoubleRechargeInfo(byte[] body)
    {
        doublePayInfo.Clear();
        try
        {
            // a web page may contain more text after the object
            var reader = new Utf8JsonReader(body);
            using JsonDocument answer = JsonDocument.ParseValue(ref reader);
            if (answer.RootElement.ValueKind != JsonValueKind.Object)
                return;
            if (answer.RootElement.TryGetProperty("message", out JsonElement message))
                Log.Error($"the store says: {message}");
            if (!answer.RootElement.TryGetProperty("data", out JsonElement data))
                return;
            foreach (JsonElement product in data.GetProperty("list").EnumerateArray())
            {
                string id = product.TryGetProperty("id", out JsonElement number) ? number.ToString() : "";
                if (id.Length > 0)
                    doublePayInfo.Add(id, product.TryGetProperty("marker", out JsonElement marker) ? marker.ToString() : "");
            }
            Log.Info($"{doublePayInfo.Count} products count double or have done so");
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException or ArgumentException)
        {
            Log.Error($"what counts double could not be read: {error.Message}");
        }
    }
}

using System.Text.Json;

namespace Saltwing.Game;

/// <summary>Where the host of a server sells diamonds for money, and which of his products count double for this player. Most servers have no such
/// store, and never ask for money.</summary>
public class PayTool
{
    /// <summary>The marker of a product whose diamonds count double, and that of one for which they have done so.</summary>
    public const string Promoted = "1", Used = "0";

    sealed class Known : ServerState<Known>
    {
        public Dictionary<string, string> Info = [];

        /// <summary>It holds until the store has answered again.</summary>
        protected override void BeginAnew() { }
    }

    /// <summary>Marker by product.</summary>
    public static Dictionary<string, string> doublePayInfo => Known.Instance.Info;

    public static bool HasStore => Session.Get<ServerSettings>().StoreAddress.Length > 0;

    public static bool IsPromoted(int product) => doublePayInfo.GetValueOrDefault(Digits.Of(product)) == Promoted;

    /// <summary>Asks once a login; without an answer nothing is promised, and the server gives the same.</summary>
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

    /// <summary>The answer comes on another thread and is read on the game's own.</summary>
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
            // a web page may say more behind it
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

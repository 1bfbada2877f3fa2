using System.Net;

namespace Saltwing.Server;

/// <summary>What a game asks first: it names the login servers.</summary>
public static class LoginList
{
    public static WebAnswer Answer(WebQuestion question, int loginPort) =>
        new(200, List(((IPEndPoint)question.Place.Socket.LocalEndPoint!).Address, loginPort));

    static string List(IPAddress address, int port) =>
        """{"code":1,"message":"","data":{"mDataMap":{"1":{"id":1,"url":"HOST","port":PORT}}}}"""
            .Replace("HOST", address.ToString()).Replace("PORT", port.ToString());
}

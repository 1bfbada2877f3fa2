using System.Net;

namespace Saltwing.Server;

/// <summary>Answers the first request of every game with the list of login servers.</summary>
public static class LoginList
{
    public static WebAnswer Answer(WebQuestion question, int loginPort, long date) =>
        new(200, List(((IPEndPoint)question.Place.Socket.LocalEndPoint!).Address, loginPort, date));

    static string List(IPAddress address, int port, long date) =>
        """{"code":1,"message":"","date":DATE,"data":{"mDataMap":{"1":{"id":1,"url":"HOST","port":PORT}}}}"""
            .Replace("HOST", address.ToString()).Replace("PORT", port.ToString()).Replace("DATE", date.ToString());
}

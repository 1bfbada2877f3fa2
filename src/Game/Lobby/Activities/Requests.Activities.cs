using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Daily sign-in.</summary>
public static partial class Requests
{
    /// <summary>Signs in for today. The server knows the day itself.</summary>
    public static void NetSendSigned(ushort day) => BasicGameProxy.Instance.SendGameQiandao();
}

using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Daily sign-in.</summary>
public static partial class Requests
{
    /// <summary>The server knows by itself which day it is.</summary>
    public static void NetSendSigned(ushort day) => BasicGameProxy.Instance.SendGameQiandao();
}

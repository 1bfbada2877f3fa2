using LiteNetLib;
using LiteNetLib.Layers;

namespace Saltwing.Rooms;

/// <summary>Settings of the UDP library, the same at both ends.</summary>
static class Transport
{
    /// <summary>Greatest size in bytes of a message from a player.</summary>
    public const int LongestReport = 4000;

    /// <summary>Longest time in milliseconds that a packet waits to be sent together with others.</summary>
    public const int Gather = 5;

    const int LongestSilence = 5000;

    /// <summary>Milliseconds without a packet after which a connection counts as silent. Both ends send at least once per second.</summary>
    public const int UsualSilence = 2000;

    /// <summary>Greatest number of fragments of a message. Incomplete messages stay in memory until the connection ends.</summary>
    const int MostPieces = 8;

    /// <summary>Discards the library's log. By default it writes every invalid packet to the console and waits for that.</summary>
    sealed class Silence : INetLogger
    {
        public void WriteNet(NetLogLevel level, string text, params object[] values) { }
    }

    static Transport() => NetDebug.Logger = new Silence();

    public static NetManager Over(INetEventListener events, PacketLayerBase seals) => new(events, seals)
    {
        UpdateTime = Gather, DisconnectTimeout = LongestSilence, MaxFragmentsCount = MostPieces, AutoRecycle = true, IPv6Enabled = false,
    };
}

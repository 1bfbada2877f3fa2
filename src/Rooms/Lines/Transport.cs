using LiteNetLib;
using LiteNetLib.Layers;

namespace Saltwing.Rooms;

/// <summary>What carries lines over UDP, set up alike at both ends.</summary>
static class Transport
{
    /// <summary>Bytes; no report of a player needs as many.</summary>
    public const int LongestReport = 4000;

    /// <summary>A packet waits at most this long for others to travel with, ms.</summary>
    public const int Gather = 5;

    const int LongestSilence = 5000;

    /// <summary>Both ends speak at least once a second, ms.</summary>
    public const int UsualSilence = 2000;

    /// <summary>Pieces of a long message; each that never ends is kept as long as its line.</summary>
    const int MostPieces = 8;

    /// <summary>Would write to the console for every broken packet, and wait until the console takes it.</summary>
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

using System.Buffers.Binary;

namespace Saltwing.Engine.Ui;

/// <summary>A stretch of a font file, read as the big-endian numbers that fonts consist of.</summary>
readonly struct FontTable(byte[] file, int start)
{
    public byte Byte(int at) => file[start + at];
    public int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(start + at));
    public int I16(int at) => BinaryPrimitives.ReadInt16BigEndian(file.AsSpan(start + at));
    public int I32(int at) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(start + at));
    public float Fraction(int at) => I16(at) / 16384f;
    public FontTable From(int at) => new(file, start + at);
    public ReadOnlySpan<byte> Bytes(int at, int length) => file.AsSpan(start + at, length);
}

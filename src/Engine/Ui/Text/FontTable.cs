/*
 * Gives a movable view into the font's bytes, with positions relative to its start; From shares
 * the array instead of copying it.
 */
using System.Buffers.Binary;

namespace Saltwing.Engine.Ui;

/// <summary>A part of a font file. Fonts consist of big-endian numbers.</summary>
readonly struct FontTable(byte[] file, int start)
{
    public byte Byte(int at) => file[start + at];
    public int U16(int at) => BinaryPrimitives.ReadUInt16BigEndian(file.AsSpan(start + at));
    public int I16(int at) => BinaryPrimitives.ReadInt16BigEndian(file.AsSpan(start + at));
    public int I32(int at) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(start + at));
    /// <summary>
    /// Two bits before the point and 14 after it: 24576 gives 1.5.
    /// </summary>
    public float Fraction(int at) => I16(at) / 16384f;
    public FontTable From(int at) => new(file, start + at);
    public ReadOnlySpan<byte> Bytes(int at, int length) => file.AsSpan(start + at, length);
}

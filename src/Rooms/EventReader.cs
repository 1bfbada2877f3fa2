using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Saltwing.Rooms;

/// <summary>Reads the fields of an event from untrusted bytes. A missing field, a wrong length or an invalid number makes the whole event invalid.</summary>
public ref struct EventReader(ReadOnlySpan<byte> bytes)
{
    ReadOnlySpan<byte> left = bytes;
    bool spoilt;

    /// <summary>True when every field was valid and no bytes are left.</summary>
    public readonly bool IsWhole => !spoilt && left.IsEmpty;

    public readonly bool HasMore => !spoilt && !left.IsEmpty;

    public bool Bool() => Take(1)[0] != 0;

    public int Int()
    {
        long value = Long();
        spoilt |= value is < int.MinValue or > int.MaxValue;
        return (int)value;
    }

    public long Long()
    {
        ulong value = 0;
        for (int shift = 0; shift < 64; shift += 7)
        {
            byte next = Take(1)[0];
            value |= (ulong)(next & 127) << shift;
            if (next < 128)
                return (long)(value >> 1) ^ -(long)(value & 1);
        }
        spoilt = true;
        return 0;
    }

    /// <summary>Reads the length of a list. It cannot be greater than the number of bytes left.</summary>
    public int Count()
    {
        int count = Int();
        if (count >= 0 && count <= left.Length)
            return count;
        spoilt = true;
        return 0;
    }

    public short Short() => BinaryPrimitives.ReadInt16BigEndian(Take(2));

    public float Float()
    {
        float value = BinaryPrimitives.ReadSingleBigEndian(Take(4));
        spoilt |= !float.IsFinite(value);
        return value;
    }

    public double Double()
    {
        double value = BinaryPrimitives.ReadDoubleBigEndian(Take(8));
        spoilt |= !double.IsFinite(value);
        return value;
    }

    public string Text() => Encoding.UTF8.GetString(Take(Count()));

    public Vector3 Vector() => new(Float(), Float(), Float());

    public Quaternion Rotation()
    {
        float w = Float();
        return new Quaternion(Vector(), w);
    }

    ReadOnlySpan<byte> Take(int count)
    {
        if (count > left.Length)
        {
            spoilt = true;
            left = default;
            return new byte[count];
        }
        ReadOnlySpan<byte> taken = left[..count];
        left = left[count..];
        return taken;
    }
}

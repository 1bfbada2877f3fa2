using System.Numerics;

namespace Saltwing.Rooms;

/// <summary>Position and rotation of an object at a moment of the room's time, for the other players.</summary>
public readonly record struct PoseSample(int View, Vector3 Position, Quaternion Rotation);

/// <summary>Position updates, sent separately from events. Each machine sends one packet with all its objects, and does not repeat lost ones.</summary>
public static class PoseSamples
{
    /// <summary>Packets per second.</summary>
    public const int Rate = 12;

    /// <summary>First byte of these packets. No event has this code.</summary>
    const byte Mark = 201;

    public static ReadOnlySpan<byte> Pack(EventWriter writer, double time, IReadOnlyList<PoseSample> samples)
    {
        writer.Begin(Mark);
        writer.Double(time);
        foreach (PoseSample sample in samples)
        {
            writer.Int(sample.View);
            writer.Vector(sample.Position);
            writer.Short(Share(sample.Rotation.X));
            writer.Short(Share(sample.Rotation.Y));
            writer.Short(Share(sample.Rotation.Z));
            writer.Short(Share(sample.Rotation.W));
        }
        return writer.Written;
    }

    /// <summary>Reads a packet into the list. Returns false for invalid bytes.</summary>
    public static bool Unpack(ReadOnlySpan<byte> bytes, out double time, List<PoseSample> samples)
    {
        samples.Clear();
        time = 0;
        if (bytes.IsEmpty || bytes[0] != Mark)
            return false;
        var reader = new EventReader(bytes[1..]);
        time = reader.Double();
        while (reader.HasMore)
        {
            int view = reader.Int();
            Vector3 position = reader.Vector();
            var rotation = new Quaternion(reader.Short(), reader.Short(), reader.Short(), reader.Short());
            if (rotation.LengthSquared() > 0)
                samples.Add(new(view, position, Quaternion.Normalize(rotation)));
        }
        return reader.IsWhole;
    }

    static short Share(float part) => (short)MathF.Round(Math.Clamp(part, -1f, 1f) * short.MaxValue);
}

namespace Saltwing.Engine;

/// <summary>A small picture that code paints again and again, like the ground of a radar. Interfaces show it as
/// live:NAME.</summary>
public sealed class LivePicture(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Row by row from the top: red, green, blue, cover, with the colours multiplied by their cover.</summary>
    public uint[] Pixels { get; } = new uint[width * height];

    /// <summary>Counts up whenever the pixels have changed.</summary>
    public int Version { get; private set; }

    public void Changed() => Version++;
}

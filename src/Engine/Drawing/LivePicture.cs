namespace Saltwing.Engine;

/// <summary>A small picture that code repaints repeatedly, such as the background of the radar. The interface shows it as live:NAME.</summary>
public sealed class LivePicture(int width, int height)
{
    public int Width { get; } = width;

    public int Height { get; } = height;

    /// <summary>Pixels row by row from the top: red, green, blue and opacity, with the colours multiplied by the opacity.</summary>
    public uint[] Pixels { get; } = new uint[width * height];

    /// <summary>Rises by one whenever the pixels have changed.</summary>
    public int Version { get; private set; }

    public void Changed() => Version++;
}

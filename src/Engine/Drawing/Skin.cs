namespace Saltwing.Engine;

/// <summary>Pixels from top to bottom, four bytes each: red, green, blue, cover.</summary>
public sealed record Picture(int Width, int Height, byte[] Pixels);

/// <summary>A picture painted by code for a mesh. It is painted once, on a worker thread, when a window first needs it.
/// Its cover holds roughness.</summary>
public sealed class Skin(string name, Func<Picture> paint)
{
    readonly Lazy<Task<Picture>> painting = new(() => Task.Run(paint));

    public string Name { get; } = name;

    public Task<Picture> Picture => painting.Value;
}

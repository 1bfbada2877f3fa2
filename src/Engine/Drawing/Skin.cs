namespace Saltwing.Engine;

/// <summary>Pixels from top to bottom, four bytes each: red, green, blue and alpha.</summary>
public sealed record Picture(int Width, int Height, byte[] Pixels);

/// <summary>A texture that code paints for a mesh. Its alpha holds the roughness.</summary>
/// <param name="version">changes whenever the painted result would change</param>
/// <param name="draft">paints the same picture quickly with less detail, for a player who is waiting for it</param>
public sealed class Skin(string name, string version, Func<Picture> paint, Func<Picture>? draft = null)
{
    readonly Lazy<Task<Picture>> painting = new(() => Task.Run(paint));

    public string Name { get; } = name;

    public string Version { get; } = version;

    public Func<Picture>? Draft { get; } = draft;

    /// <summary>The picture, painted once on a worker thread and then kept.</summary>
    public Task<Picture> Picture => painting.Value;

    /// <summary>Paints the picture at once, without keeping it.</summary>
    public Picture Paint() => paint();
}

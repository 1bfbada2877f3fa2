namespace Saltwing.Engine;

/// <summary>Pixels from top to bottom, four bytes each: red, green, blue, cover.</summary>
public sealed record Picture(int Width, int Height, byte[] Pixels);

/// <summary>A picture painted by code for a mesh. Its cover holds roughness.</summary>
/// <param name="version">changes whenever it would be painted differently</param>
/// <param name="draft">the same with less detail, in a fraction of the time: for an eye that waits</param>
public sealed class Skin(string name, string version, Func<Picture> paint, Func<Picture>? draft = null)
{
    readonly Lazy<Task<Picture>> painting = new(() => Task.Run(paint));

    public string Name { get; } = name;

    public string Version { get; } = version;

    public Func<Picture>? Draft { get; } = draft;

    /// <summary>Painted once, on a worker thread, and kept with the skin.</summary>
    public Task<Picture> Picture => painting.Value;

    /// <summary>Paints at once and keeps nothing.</summary>
    public Picture Paint() => paint();
}

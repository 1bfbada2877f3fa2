namespace Saltwing.Window.Interface;

/// <summary>Quads that share a texture and are sent together.</summary>
sealed class Batch
{
    public uint Texture { get; set; }
    public List<Corner> Corners { get; } = [];

    /// <summary>Where there is light, and where there is only shade.</summary>
    public CoverMap Lit { get; } = new();
    public CoverMap Shaded { get; } = new();

    public void Clear()
    {
        Corners.Clear();
        Lit.Clear();
        Shaded.Clear();
    }
}

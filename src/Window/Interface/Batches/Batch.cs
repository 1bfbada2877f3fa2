namespace Saltwing.Window.Interface;

/// <summary>Quads with the same texture, drawn with one call.</summary>
sealed class Batch
{
    public uint Texture { get; set; }
    public List<Corner> Corners { get; } = [];

    /// <summary>Areas with coloured quads. <see cref="Shaded"/> holds those that are only darkened.</summary>
    public CoverMap Lit { get; } = new();
    public CoverMap Shaded { get; } = new();

    public void Clear()
    {
        Corners.Clear();
        Lit.Clear();
        Shaded.Clear();
    }
}

namespace Saltwing.Engine;

/// <summary>A picture that a camera draws into. The interface shows it as "target:NAME".</summary>
public sealed class RenderTarget(string name, int width, int height)
{
    public const string Prefix = "target:";

    public string Name { get; } = name;

    public int Width { get; } = width;

    public int Height { get; } = height;

    public string Address => Prefix + Name;
}

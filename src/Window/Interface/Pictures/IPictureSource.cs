using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>A part of a texture, from its upper left to its lower right corner. The colours are multiplied by their alpha.</summary>
public readonly record struct TexturePart(uint Texture, Vector2 Low, Vector2 High);

/// <summary>Provides pictures with textures of their own, by the NAME in addresses such as "target:NAME".</summary>
public interface IPictureSource
{
    /// <summary>The picture for a size in physical pixels. Null while it is still being created.</summary>
    TexturePart? Find(string name, int width, int height);
}

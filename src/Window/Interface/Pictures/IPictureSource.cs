using System.Numerics;

namespace Saltwing.Window.Interface;

/// <summary>Part of a texture, from its upper left to its lower right corner; colours multiplied by their cover.</summary>
public readonly record struct TexturePart(uint Texture, Vector2 Low, Vector2 High);

/// <summary>Shows pictures that live in textures of their own: the NAME in "target:NAME".</summary>
public interface IPictureSource
{
    /// <summary>The picture for this size in physical pixels; none while it is still being made.</summary>
    TexturePart? Find(string name, int width, int height);
}

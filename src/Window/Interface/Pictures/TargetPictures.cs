using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window.Interface;

/// <summary>Pictures that cameras draw into render targets, such as the planes in windows.</summary>
sealed class TargetPictures(SceneDrawer scenes) : IPictureSource
{
    /// <summary>Returns the texture upside down, because render targets are stored that way.</summary>
    public TexturePart? Find(string name, int width, int height) =>
        scenes.Target(RenderTarget.Prefix + name) is { } texture ? new TexturePart(texture.Id, Vector2.UnitY, Vector2.UnitX) : null;
}

using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window.Interface;

/// <summary>What cameras draw into render targets: planes in windows, the map.</summary>
sealed class TargetPictures(SceneDrawer scenes) : IPictureSource
{
    /// <summary>These textures are upside down.</summary>
    public TexturePart? Find(string name, int width, int height) =>
        scenes.Target(RenderTarget.Prefix + name) is { } texture ? new TexturePart(texture.Id, Vector2.UnitY, Vector2.UnitX) : null;
}

using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Lets the sea of its object mirror land, ships and planes: keeps a second camera under the water that sees what
/// the surface shows to the first. Only drawn where the quality allows it.</summary>
public sealed class WScreenReflection : Component
{
    /// <summary>Under this name others find the picture, too.</summary>
    public const string _ReflectionTex = nameof(_ReflectionTex);

    Camera? mirrorCamera;

    /// <summary>One bit for each layer that the water shows.</summary>
    public int ReflectLayers { get; set; } = -1;

    /// <summary>Pixels to a side; the waves blur more than that.</summary>
    public int TextureSize { get; set; } = 512;

    public RenderTarget Texture => field?.Width == TextureSize ? field : field = CreateReflectionTexture();

    /// <summary>Metres above the water from which on things are mirrored, so that no wet foot shows through.</summary>
    public float ClipPlaneOffset { get; set; } = 0.07f;

    public float Height => Object.Position.Y;

    /// <summary>The camera under the water, placed for somebody who looks through this one. It has everything in view that
    /// the surface can mirror to him, and is never drawn by itself.</summary>
    public Camera UpdateReflectionCamera(Camera viewer)
    {
        Camera below = PrepareReflectionCamera(viewer);
        Vector3 place = viewer.Object.Position, way = viewer.Object.Forward, up = viewer.Object.Up;
        // upside down, but what a camera has in view is the same above and below its middle
        below.Object.SetPose(place with { Y = 2f * Height - place.Y }, Space.Look(way with { Y = -way.Y }, new Vector3(-up.X, up.Y, -up.Z)));
        return below;
    }

    Camera PrepareReflectionCamera(Camera viewer)
    {
        if (!mirrorCamera.Exists())
            mirrorCamera = new SceneObject("mirror").Add(new Camera { Enabled = false });
        (mirrorCamera.FieldOfView, mirrorCamera.Near, mirrorCamera.Far) = (viewer.FieldOfView, viewer.Near, viewer.Far);
        mirrorCamera.Mask = viewer.Mask & ReflectLayers;
        return mirrorCamera;
    }

    RenderTarget CreateReflectionTexture() =>
        World.View.SharedPictures[_ReflectionTex] = new RenderTarget(_ReflectionTex, TextureSize, TextureSize);

    protected override void OnDisabled()
    {
        if (mirrorCamera.Exists())
            mirrorCamera.Object.Destroy();
        mirrorCamera = null;
        World.View.SharedPictures.Remove(_ReflectionTex);
    }

    protected internal override void CopyFrom(Component source)
    {
        var r = (WScreenReflection)source;
        (ReflectLayers, TextureSize, ClipPlaneOffset) = (r.ReflectLayers, r.TextureSize, r.ClipPlaneOffset);
    }
}

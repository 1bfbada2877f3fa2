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
    public int m_ReflectLayers { get; set; } = -1;

    /// <summary>Where nothing else is mirrored, the water shows the sky, or else this colour.</summary>
    public bool isReflectSky { get; set; } = true;

    public Colour clearColor { get; set; } = new(0.5f, 0.5f, 0.5f);

    /// <summary>Pixels to a side; the waves blur more than that.</summary>
    public int textureSize { get; set; } = 512;

    public RenderTarget Texture => field?.Width == textureSize ? field : field = CreateReflectionTexture();

    /// <summary>Things are mirrored only from so many metres above the water, so that no wet foot shows through.</summary>
    public float clipPlaneOffset { get; set; } = 0.07f;

    public float Height => Object.Position.Y;

    /// <summary>The camera under the water, placed for a viewer at this one. It has everything in view that the surface can mirror to him, and
    /// is never drawn by itself.</summary>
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
        mirrorCamera.Mask = viewer.Mask & m_ReflectLayers;
        return mirrorCamera;
    }

    RenderTarget CreateReflectionTexture() =>
        World.View.SharedPictures[_ReflectionTex] = new RenderTarget(_ReflectionTex, textureSize, textureSize);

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
        (m_ReflectLayers, isReflectSky, clearColor, textureSize, clipPlaneOffset) =
            (r.m_ReflectLayers, r.isReflectSky, r.clearColor, r.textureSize, r.clipPlaneOffset);
    }
}

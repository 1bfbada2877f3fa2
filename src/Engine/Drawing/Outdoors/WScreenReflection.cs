using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Reflections of land, ships and planes on the sea of its object, drawn with a second camera below the water. Only used where the quality
/// setting allows it.</summary>
public sealed class WScreenReflection : Component
{
    /// <summary>Name under which other objects of the scene find the picture.</summary>
    public const string _ReflectionTex = nameof(_ReflectionTex);

    Camera? mirrorCamera;

    /// <summary>Layers that the water reflects, one bit each.</summary>
    public int m_ReflectLayers { get; set; } = -1;

    /// <summary>True when water with nothing else to reflect shows the sky; otherwise it shows the clear colour.</summary>
    public bool isReflectSky { get; set; } = true;

    public Colour clearColor { get; set; } = new(0.5f, 0.5f, 0.5f);

    /// <summary>Width and height of the picture in pixels. The waves blur it, so more would not show.</summary>
    public int textureSize { get; set; } = 512;

    public RenderTarget Texture => field?.Width == textureSize ? field : field = CreateReflectionTexture();

    /// <summary>Distance in metres above the water at which reflected objects begin, so that none shows through the surface.</summary>
    public float clipPlaneOffset { get; set; } = 0.07f;

    public float Height => Object.Position.Y;

    /// <summary>Places the camera below the water for a viewer. It covers everything that the surface can reflect to that viewer, and is never drawn
    /// by itself.</summary>
    public Camera UpdateReflectionCamera(Camera viewer)
    {
        Camera below = PrepareReflectionCamera(viewer);
        Vector3 place = viewer.Object.Position, way = viewer.Object.Forward, up = viewer.Object.Up;
        // the picture is upside down, but the camera's field of view is the same above and below the centre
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
}

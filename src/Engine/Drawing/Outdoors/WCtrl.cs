using System.Numerics;

namespace Saltwing.Engine;

/// <summary>How the water of its object is drawn. Water without one is drawn with everything.</summary>
public sealed class WCtrl : Component
{
    /// <summary>Whose light glitters on the water; none: the sun's.</summary>
    public SceneObject? specularLight { get; set; }

    /// <summary>Metres of the whole water. Its largest waves grow with them.</summary>
    public int width { get; set; } = 81920;

    public int height { get; set; } = 81920;

    /// <summary>Waves break along the coast.</summary>
    public bool hasShoreLine { get; set; } = true;

    /// <summary>Shows land, ships and planes upside down, where the quality allows it.</summary>
    public bool hasReflection { get; set; } = true;

    public bool hasSpecular { get; set; } = true;

    /// <summary>What the shader multiplies places with.</summary>
    public Vector2 Size => new(1f / width, 1f / height);

    protected internal override void CopyFrom(Component source)
    {
        var w = (WCtrl)source;
        (specularLight, width, height, hasShoreLine, hasReflection, hasSpecular) =
            (w.specularLight, w.width, w.height, w.hasShoreLine, w.hasReflection, w.hasSpecular);
    }
}

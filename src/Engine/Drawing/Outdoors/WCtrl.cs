using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Drawing options for the water of its object. Water without this component is drawn with all effects.</summary>
public sealed class WCtrl : Component
{
    /// <summary>Object whose light glitters on the water. Null: the sun.</summary>
    public SceneObject? specularLight { get; set; }

    /// <summary>Width of the whole water in metres. Its largest waves grow with its size.</summary>
    public int width { get; set; } = 81920;

    public int height { get; set; } = 81920;

    /// <summary>True when waves break along the coast.</summary>
    public bool hasShoreLine { get; set; } = true;

    /// <summary>True when the water reflects land, ships and planes, if the quality setting allows it.</summary>
    public bool hasReflection { get; set; } = true;

    public bool hasSpecular { get; set; } = true;

    /// <summary>Factor of the shader for positions on the water.</summary>
    public Vector2 Size => new(1f / width, 1f / height);
}

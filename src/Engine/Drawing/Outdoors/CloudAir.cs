namespace Saltwing.Engine;

/// <summary>The white inside of a cloud around its object: as flat as clouds are, and an eye in it sees nothing else.</summary>
public sealed class CloudAir : Component
{
    /// <summary>Half the length.</summary>
    public float Radius { get; set; }

    protected override void OnEnabled() => World.View.Clouds.Add(this);

    protected override void OnDisabled() => World.View.Clouds.Remove(this);

    protected internal override void CopyFrom(Component source) => Radius = ((CloudAir)source).Radius;
}

namespace Saltwing.Engine;

/// <summary>The white inside of a cloud around its object, flattened like the cloud. A camera inside it sees only white.</summary>
public sealed class CloudAir : Component
{
    /// <summary>Half the horizontal size of the cloud.</summary>
    public float Radius { get; set; }

    protected override void OnEnabled() => World.View.Clouds.Add(this);

    protected override void OnDisabled() => World.View.Clouds.Remove(this);
}

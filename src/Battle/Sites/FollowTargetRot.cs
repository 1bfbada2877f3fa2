namespace Saltwing.Battle;

/// <summary>Copies the rotation of another object. Turns a building with the gun that fires from it, for example.</summary>
public sealed class FollowTargetRot : Component
{
    public SceneObject? target { get; set; }

    /// <summary>True to keep the object's own angle about this axis.</summary>
    public bool ignoreAngleX { get; init; }

    public bool ignoreAngleZ { get; init; }

    /// <summary>Runs after the target has turned.</summary>
    protected override void OnLateUpdate()
    {
        if (!target.Exists())
            return;
        Vector3 own = Space.ToEuler(Object.Rotation), wanted = Space.ToEuler(target.Rotation);
        Object.Rotation = Space.Euler(ignoreAngleX ? own.X : wanted.X, wanted.Y, ignoreAngleZ ? own.Z : wanted.Z);
    }
}

namespace Saltwing.Battle;

/// <summary>Turns as something else does: a house with the gun that fires from it.</summary>
public sealed class FollowTargetRot : Component
{
    public SceneObject? target { get; set; }

    /// <summary>About these axes it keeps its own angle.</summary>
    public bool ignoreAngleX { get; init; }

    public bool ignoreAngleZ { get; init; }

    /// <summary>After the target has turned.</summary>
    protected override void OnLateUpdate()
    {
        if (!target.Exists())
            return;
        Vector3 own = Space.ToEuler(Object.Rotation), wanted = Space.ToEuler(target.Rotation);
        Object.Rotation = Space.Euler(ignoreAngleX ? own.X : wanted.X, wanted.Y, ignoreAngleZ ? own.Z : wanted.Z);
    }
}

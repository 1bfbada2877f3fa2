namespace Saltwing.Battle;

/// <summary>Turns the barrel of a turret towards a point.</summary>
public sealed class VirtualSight : Component
{
    float rotateSpeed = 90f;

    /// <summary>Part below the barrel, which turns but does not tilt.</summary>
    public SceneObject? mountTrans { get; set; }

    public SceneObject barrelTrans { get; set; } = null!;
    public SceneObject muzzleTrans { get; set; } = null!;

    public void SetRotateSpeed(float degreesPerSecond) => rotateSpeed = degreesPerSecond;

    public void AimTargetPos(Vector3 point) => Aim(point, rotateSpeed * Clock.Delta);

    public void AimTargetImmediately(Vector3 point) => Aim(point, 360f);

    void Aim(Vector3 point, float most)
    {
        if (point == barrelTrans.Position)
            return;
        if (mountTrans is not null)
        {
            Vector3 up = mountTrans.Up;
            mountTrans.Rotation = Space.RotateTowards(mountTrans.Rotation, Space.Look(Space.ProjectOnPlane(point - mountTrans.Position, up), up), most);
        }
        barrelTrans.Rotation = Space.RotateTowards(barrelTrans.Rotation, Space.Look(point - barrelTrans.Position), most);
    }
}

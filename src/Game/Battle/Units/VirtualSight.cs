namespace Saltwing.Game;

/// <summary>Turns the barrel of a turret toward a point.</summary>
public sealed class VirtualSight : Component
{
    float rotateSpeed = 90f;

    public SceneObject barrelTrans { get; set; } = null!;
    public SceneObject muzzleTrans { get; set; } = null!;

    public void SetRotateSpeed(float degreesPerSecond) => rotateSpeed = degreesPerSecond;

    public bool AimTargetPos(Vector3 point)
    {
        Aim(point, rotateSpeed * Clock.Delta);
        return true;
    }

    public void AimTargetImmediately(Vector3 point) => Aim(point, 360f);

    void Aim(Vector3 point, float most)
    {
        // the sight itself stands still while its barrel moves
        if (point != Object.Position)
            barrelTrans.Rotation = Space.RotateTowards(barrelTrans.Rotation, Space.Look(point - barrelTrans.Position), most);
    }
}

namespace Saltwing.Battle;

/// <summary>Turns the barrel of a turret towards a point.</summary>
public sealed class VirtualSight : Component
{
    float rotateSpeed = 90f;
    SceneObject? followed;
    Vector3 followedPlace, followedVelocity;

    /// <summary>Part below the barrel, which turns but does not tilt.</summary>
    public SceneObject? mountTrans { get; set; }

    public SceneObject barrelTrans { get; set; } = null!;
    public SceneObject muzzleTrans { get; set; } = null!;

    public void SetRotateSpeed(float degreesPerSecond) => rotateSpeed = degreesPerSecond;

    public void AimTargetPos(Vector3 point) => Aim(point, rotateSpeed * Clock.Delta);

    public void AimTargetImmediately(Vector3 point) => Aim(point, 360f);

    /// <summary>Aims at the place where a shot meets a moving target. Must be called in each frame.</summary>
    /// <param name="shotSpeed">0 aims at the target itself</param>
    public void AimAhead(SceneObject target, float shotSpeed)
    {
        Vector3 now = target.Position, velocity = followed == target ? FightUnitsInfo.Instance.VelocityOf(target, now - followedPlace) : Vector3.Zero;
        // this is the velocity in the middle of the frame: a turning plane has turned on since then, and at a low frame rate that would save it
        Vector3 turned = (velocity - followedVelocity) / 2f;
        (followed, followedPlace, followedVelocity) = (target, now, velocity);
        float seconds = shotSpeed > 0f ? Vector3.Distance(now, muzzleTrans.Position) / shotSpeed : 0f;
        AimTargetPos(now + (velocity + turned) * seconds);
    }

    /// <summary>Forgets the movement of the last target. The next one may be the same object in another place.</summary>
    public void Forget() => followed = null;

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

namespace Saltwing.Battle;

/// <summary>Steering: turns the plane at a limited rate and leans its model into the turn.</summary>
public static partial class PlaneAIAPI
{
    const float BankSmoothTime = 0.6f;

    /// <summary>Turns of less than the first need no bank, from the second on it is full.</summary>
    const float BankFrom = 10f, BankFull = 30f, MostBank = 45f;

    /// <summary>What pilots take for the speed of a target, whatever it flies.</summary>
    const float AssumedTargetSpeed = 200f;

    /// <summary>Pilots fly past what they would run into in so many seconds, by so many metres.</summary>
    const float PassTime = 0.5f, PassRoom = 30f;

    public static void TurnTo(PlaneAITempData d, Quaternion wanted, float rate)
    {
        Quaternion from = d.planeObject.Rotation;
        d.planeObject.Rotation = Quaternion.Normalize(Space.RotateTowards(from, wanted, rate * d.Delta));
        d.Bank = Smooth.DampAngle(d.Bank, BankAngle(from, wanted), ref d.rotZVel, BankSmoothTime, d.Delta);
    }

    public static void TurnToPoint(PlaneAITempData d, Vector3 point, float rate) =>
        TurnTo(d, Space.Look(point - d.planeObject.Position), rate);

    public static void TurnToTarget(PlaneAITempData d, float rate)
    {
        if (d.target.Exists() && !FliesPast(d, d.target, rate))
            TurnToPoint(d, d.target.Position, rate);
    }

    /// <summary>Aims where the target will be when a round gets there.</summary>
    public static void TurnToLead(PlaneAITempData d, float rate)
    {
        if (!d.target.Exists() || FliesPast(d, d.target, rate))
            return;
        float bulletSpeed = MathF.Max(PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(PAttrType.CannonBulletSpeed), 1f);
        float time = TargetDistance(d) / bulletSpeed;
        TurnToPoint(d, d.target.Position + d.target.Forward * (AssumedTargetSpeed * time), rate);
    }

    /// <summary>Nobody can follow a plane that suddenly stops before him. Whoever would run into his target flies past it.</summary>
    static bool FliesPast(PlaneAITempData d, SceneObject target, float rate)
    {
        Vector3 way = target.Position - d.planeObject.Position;
        float distance = way.Length(), closing = (d.aimedDistance - distance) / (float)(d.Now - d.aimedTime);
        (d.aimedDistance, d.aimedTime) = (distance, d.Now);
        if (distance > PassRoom + closing * PassTime)
            return false;
        TurnToPoint(d, target.Position + Vector3.UnitY * (way.Y > 0f ? -PassRoom : PassRoom), rate);
        return true;
    }

    public static float BankAngle(Quaternion from, Quaternion to)
    {
        float yaw = Smooth.DeltaAngle(Space.ToEuler(Space.Inverse(from) * to).Y, 0f), size = MathF.Abs(yaw);
        if (size < BankFrom)
            return 0f;
        return MathF.CopySign(size < BankFull ? 52f - 210f / size : MostBank, yaw);
    }
}

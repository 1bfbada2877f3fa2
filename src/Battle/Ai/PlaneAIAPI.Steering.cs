namespace Saltwing.Battle;

/// <summary>Steering: turns the plane at a limited rate and leans its model into the turn.</summary>
public static partial class PlaneAIAPI
{
    const float BankSmoothTime = 0.6f;

    /// <summary>Degrees of turn from which the plane starts to bank and from which it banks fully, and the full bank in degrees.</summary>
    const float BankFrom = 10f, BankFull = 30f, MostBank = 45f;

    /// <summary>Target speed that AI pilots assume when they aim ahead, whatever the target is.</summary>
    const float AssumedTargetSpeed = 200f;

    /// <summary>Seconds before a collision with the target at which a pilot turns aside, and metres that he keeps from it.</summary>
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

    /// <summary>Steers above or below the target when the plane is about to run into it, for instance because the target has braked hard. Returns
    /// true if it did.</summary>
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

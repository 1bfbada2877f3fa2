namespace Saltwing.Battle;

/// <summary>The drops of a plane, and the part of the screen in which its missiles lock: corners from (0, 0) at the lower left to (1, 1), with the
/// minimum distance as z.</summary>
public sealed class SuppliesProperty : NetSerBase
{
    public string name = "";
    public float colliderSize;
    public float damage;
    public float addSpeed;
    public bool canUseFlashBomb;
    public float flashBombColdTime;
    public float flashBombDuration;
    public Vector3 minDisLockRange = new(0.25f, 0.25f, 0f);
    public Vector3 maxDisLockRange = new(0.75f, 0.75f, 0f);
    public Vector3 minLockRange = new(0f, 0f, 0f);
    public Vector3 maxLockRange = new(1f, 1f, 0f);
    public float disLockSpeed;
    public float disLockHeight;
    public SuppliesType suppliesType;

    public SuppliesProperty() { }

    public SuppliesProperty(string text) : base(text) { }

    /// <summary>Place of a drop some seconds after its release. It never rises, even if the plane climbs.</summary>
    public static Vector3 BallisticPosition(Vector3 start, Vector3 velocity, float gravity, float seconds) =>
        start + velocity with { Y = MathF.Min(velocity.Y, 0f) } * seconds + Vector3.UnitY * (0.5f * gravity * seconds * seconds);
}

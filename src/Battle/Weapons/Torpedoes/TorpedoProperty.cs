/*
 * Holds the values that shape a torpedo's damage, flight and locking.
 */
namespace Saltwing.Battle;

/// <summary>Attributes of a torpedo.</summary>
public sealed class TorpedoProperty : NetSerBase
{
    public string id = "";
    public float baseDamage;
    public float colliderSize;
    public float speed;
    public float acc;
    public float lockDuration;
    public float lockRange;
    public MisTgtType targetType;
    public float survivalTime;
    public float limitAngle;
    public float rotAnglePerSec;

    public TorpedoProperty() { }

    public TorpedoProperty(string text) : base(text) { }

    public float damageAddPercent { get; set; }

    /// <summary>
    /// The bonus is a fraction, not a number of hundredths: a base of 100 with 0.2 gives 120.
    /// </summary>
    public float GetDamage() => baseDamage * (1f + damageAddPercent);
}

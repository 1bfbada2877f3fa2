namespace Saltwing.Battle;

/// <summary>Attributes of planes that can be flown, besides those of every unit.</summary>
public class PlaneAttribute : UnitAttribute
{
    public float MaxEnergy { get; set; }
    public float Energy { get; set; }
    public float EnergyRecover { get; set; }

    /// <summary>Share by which the energy for a manoeuvre is reduced.</summary>
    public float SAEnergyReduce { get; set; }

    public float MissileDmgReduce { get; set; }
    public float CannonDmgReduce { get; set; }

    /// <summary>Divisor of the cool-downs of special weapons.</summary>
    public float SpecialCdScale { get; set; } = 1f;

    /// <summary>Value of <see cref="SATimeScale"/> at which manoeuvres take exactly the time of their steps.</summary>
    public const float UsualPace = 0.23f;

    /// <summary>Speed at which the plane flies its manoeuvres.</summary>
    public float SATimeScale { get; set; } = UsualPace;

    public float EnergyRecoverAdd { get; set; }

    public float GetEnergyRecover() => EnergyRecover * (EnergyRecoverAdd + 1f);

    public float ReduceDamage(float amount, DamageSource source)
    {
        float share = source switch
        {
            DamageSource.Cannon => CannonDmgReduce,
            DamageSource.Missile => MissileDmgReduce,
            _ => 0f,
        };
        return share > 0f ? MathF.Max(amount - share * amount, 0f) : amount;
    }
}

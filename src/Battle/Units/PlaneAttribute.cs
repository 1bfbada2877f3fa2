namespace Saltwing.Battle;

/// <summary>What a flyable plane has besides the numbers of every unit.</summary>
public class PlaneAttribute : UnitAttribute
{
    public float MaxEnergy { get; set; }
    public float Energy { get; set; }
    public float EnergyRecover { get; set; }

    /// <summary>Share taken off what a manoeuvre costs.</summary>
    public float SAEnergyReduce { get; set; }

    public float MissileDmgReduce { get; set; }
    public float CannonDmgReduce { get; set; }

    /// <summary>Special weapons divide their cool-downs by this.</summary>
    public float SpecialCdScale { get; set; } = 1f;

    /// <summary>The pace at which manoeuvres take the time that their steps say.</summary>
    public const float UsualPace = 0.23f;

    /// <summary>How quickly the plane flies its manoeuvres.</summary>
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

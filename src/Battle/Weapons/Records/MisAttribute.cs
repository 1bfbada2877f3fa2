namespace Saltwing.Battle;

public enum MisDamageType { Normal = 1, Range, AntiInvisible, Chain }

/// <summary>Attributes of a missile.</summary>
public class MisAttribute : NetSerBase
{
    public string id = "";
    public float baseDamage;
    public float speed;
    public float acc;
    public float misSize;
    public MisTgtType targetType;
    public float lockDuration;
    public float lockRange;
    public float survivalTime;

    /// <summary>Degrees that the missile may turn from its launch heading before it loses its target.</summary>
    public float limitAngle;

    public float rotAnglePerSec;
    public float antiInvisibleLimitAnglePer;
    public float antiInvisibleRotAnglePerSecPer;
    public float limitAngleAddPer;
    public float rotAnglePerSecAddPer;
    public MisDamageType damageType = MisDamageType.Normal;
    public float damageRange;
    public float damageMin;

    /// <summary>Seconds between two launches.</summary>
    public float cd;

    public MisAttribute() { }

    public MisAttribute(string text) : base(text) { }

    /// <summary>Damage added by buffs, as a share.</summary>
    public float damageAddPercent { get; set; }

    public float GetDamage() => baseDamage * (1f + damageAddPercent);

    /// <summary>Degrees off the nose within which AI pilots expect to hit a target. The angle grows with the distance, because the missile has more
    /// time to turn.</summary>
    public float GuessCone(float distance)
    {
        const float AddedSpeed = 200f;
        float turns = rotAnglePerSec * distance / (speed + AddedSpeed) * 0.5f;
        return MathF.Min(MathF.Max(turns, misSize), limitAngle * 0.5f);
    }
}

/// <summary>A missile that locks several targets.</summary>
public sealed class MultiMisAttribute : MisAttribute
{
    public int lockNum;
    public List<float> lockDurationList = [];
    public int loadNum;
    public int MultiFirePerTarget;
    public float MultiFireDuration;

    public MultiMisAttribute() { }

    public MultiMisAttribute(string text) : base(text) { }
}

/// <summary>A chain missile, which continues to the next target after a hit.</summary>
public sealed class ChainiMisAttribute : MisAttribute
{
    public int chainNum;
    public float chainLimitAngle;
    public float chainRange;
    public float chainDamageReduce;
    public float chainSpeedAdd;

    public ChainiMisAttribute() { }

    public ChainiMisAttribute(string text) : base(text) { }
}

namespace Saltwing.Battle;

/// <summary>Called with the old, the new and the maximum HP.</summary>
public delegate void HpChgDelegate(float before, float now, float max);

/// <summary>Attributes of a unit during one battle.</summary>
public class UnitAttribute
{
    float hp, maxSpeed, normalSpeed, minSpeed, curSpeed;

    public event HpChgDelegate? onHpChanged;

    public float Hp
    {
        get => hp;
        set
        {
            float before = hp;
            hp = value;
            onHpChanged?.Invoke(before, value, MaxHp);
        }
    }

    public float MaxHp { get; set; }

    public float Shield { get; set; }

    public float MaxShield { get; set; }

    /// <summary>Temporary changes of the speed. The speeds below are set without them and read with them.</summary>
    public Pace Pace { get; } = new();

    public float MaxSpeed
    {
        get => Pace.Of(maxSpeed);
        set => maxSpeed = value;
    }

    public float NormalSpeed
    {
        get => Pace.Of(normalSpeed);
        set => normalSpeed = value;
    }

    public float MinSpeed
    {
        get => Pace.Of(minSpeed);
        set => minSpeed = value;
    }

    public float CurSpeed
    {
        get => Pace.Of(curSpeed);
        set => curSpeed = value;
    }

    /// <summary>Cruising speed without temporary changes.</summary>
    public float BaseSpeed => normalSpeed;

    public float BaseTopSpeed => maxSpeed;

    public float BaseMinSpeed => minSpeed;

    public float BaseCurSpeed => curSpeed;

    public float RotateSpeed { get; set; }

    /// <summary>Rate at which the speed changes; 1 for an ordinary plane.</summary>
    public float Acceleration { get; set; }

    /// <summary>Share by which missiles turn more slowly when they chase this unit.</summary>
    public float MissileTurnReduce { get; set; }

    public float InterferLockRange { get; set; }

    public float InterferLockSpeed { get; set; }
}

namespace Saltwing.Battle;

/// <summary>Old HP, new HP, greatest HP.</summary>
public delegate void HpChgDelegate(float before, float now, float max);

/// <summary>The numbers that a unit lives by during one battle.</summary>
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

    /// <summary>What slows or drives the unit for a time. The speeds below are set without it and read with it.</summary>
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

    /// <summary>The cruising speed that the unit has when nothing slows it.</summary>
    public float BaseSpeed => normalSpeed;

    public float BaseTopSpeed => maxSpeed;

    public float BaseMinSpeed => minSpeed;

    public float BaseCurSpeed => curSpeed;

    public float RotateSpeed { get; set; }

    /// <summary>How quickly the speed changes, 1 for an ordinary plane.</summary>
    public float Acceleration { get; set; }

    /// <summary>Missiles aimed at this unit turn more slowly by this share.</summary>
    public float MissileTurnReduce { get; set; }

    public float InterferLockRange { get; set; }

    public float InterferLockSpeed { get; set; }
}

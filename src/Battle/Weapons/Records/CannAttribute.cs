namespace Saltwing.Battle;

/// <summary>Attributes of a gun: speeds in metres per second, times in seconds.</summary>
public sealed class CannAttribute : NetSerBase
{
    public string id = "";
    public float speed;
    public float bulletSize;
    public float baseDamage;
    public float fireRange;

    /// <summary>Time for which the gun cools down after it has overheated.</summary>
    public float cd;

    /// <summary>Time for which the gun can fire before it overheats.</summary>
    public float durarion;

    /// <summary>Time between two rounds.</summary>
    public float frequency = 0.1f;

    public bool specialLoaded;
    public float specialDamage;
    public string specialCanId = "";

    public CannAttribute() { }

    public CannAttribute(string text) : base(text) { }

    public float damageAddPercent { get; set; }

    public float GetDamage() => baseDamage * (1f + damageAddPercent);

    public float GetSpecialDamage() => specialDamage * (1f + damageAddPercent);
}

public sealed class RocketShellAttribute : NetSerBase
{
    public string id = "";
    public float speed;
    public float baseDamage;
    public float flyTime;
    public float reloadTime;
    public int shellsOnce;
    public int fireNum = 1;
    public float fireGap = 0.15f;
    public float bulletSize = 40f;

    public RocketShellAttribute() { }

    public RocketShellAttribute(string text) : base(text) { }

    public float damageAddPercent { get; set; }

    public float GetDamage() => baseDamage * (1f + damageAddPercent);
}

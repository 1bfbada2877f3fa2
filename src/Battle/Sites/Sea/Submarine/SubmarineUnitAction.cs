namespace Saltwing.Battle;

/// <summary>A large submarine. Under water it attacks the targets of its scouts with torpedoes; on the surface it looks for planes itself. Missions
/// decide when it surfaces and dives.</summary>
public sealed partial class SubmarineUnitAction : TurretBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AISea, UnitSpecificType.Submarine)
    {
        Row = static grade => SubmarineAttrMgr.Instance.tableData.Find(grade), Body = SubmarineBody.Build,
    };

    const float HatchSeconds = 1f, LaunchInterval = 0.1f, TorpedoSeconds = 8f;

    /// <summary>Largest angle in degrees between the boat and its target at which torpedoes are fired.</summary>
    const float Aimed = 1f;

    Configs.SubmarineAttrData row = null!;
    TorpedoProperty torpedoProperty = null!;
    Hatch hatch = null!;
    double nextFire;

    /// <summary>Places where torpedoes, missiles and scouts leave the boat.</summary>
    public SceneObject[] torpedoPos { get; private set; } = [];

    public SceneObject[] missilePos { get; private set; } = [];
    public SceneObject[] submarinePos { get; private set; } = [];

    /// <summary>True while the boat is under water and uses torpedoes.</summary>
    public bool isEtc { get; private set; } = true;

    /// <summary>True once the mission allows the boat to attack. It does nothing before.</summary>
    public bool doAttack { get; set; }

    protected override float Range => row.range;

    protected override bool TakesNearest => true;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        hatch = Object.GetBelow<Hatch>()!;
        BindPos();
        base.Init(camp, unitType, specificType, configId, userId);
        isEtc = Object.Position.Y < Ground.WaterLine;
        unitManager.targetManager!.CanBeAttacked = !isEtc;
        this.Listen(FightConst.UNIT_DEAD, OnUnitDead);
    }

    void BindPos() =>
        (torpedoPos, missilePos, submarinePos) = (Numbered(SubmarineBody.Tube), Numbered(SubmarineBody.Silo), Numbered(SubmarineBody.Scout));

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        row = SubmarineAttrMgr.Instance.GetSubmarineAttr(value);
        SetHp(row.hp);
        unitProperty.MaxSpeed = row.cruiseSpeed;
        missilePropertyToAir = new MisAttribute
        {
            id = WeaponAttrMgr.FreeMissile, baseDamage = row.damage, rotAnglePerSec = row.turnRate, survivalTime = 8f, misSize = row.size, speed = row.speed,
            acc = row.acceleration, lockDuration = 1f / row.lockSpeed, lockRange = row.range, limitAngle = row.limitAngle,
        };
        torpedoProperty = new TorpedoProperty
        {
            id = WeaponAttrMgr.FreeMissile, baseDamage = row.damage, rotAnglePerSec = row.turnRate, survivalTime = TorpedoSeconds, colliderSize = row.size,
            speed = row.speed,
            acc = row.acceleration, lockDuration = 1f / row.lockSpeed, lockRange = row.range, limitAngle = row.limitAngle,
        };
    }

    public void SetIsEtc(bool on) => (target, isEtc) = (null, on);

    public override void Step()
    {
        if (doAttack)
            base.Step();
    }

    protected override bool Accepts(UnitWrap unit) =>
        !isEtc && unit.unitAction.unitType != UnitType.AISea && (isAttactPlayer || unit.unitAction.unitType != UnitType.PlayerPlane);

    protected override void Fight(SceneObject enemy)
    {
        if (Clock.Time < nextFire || (isEtc && !IsAimedAt(enemy)))
            return;
        if (isEtc)
        {
            TorpedoFire(enemy);
        }
        else
        {
            // attacks the enemy that is nearest now, not the one that was found first
            target = SearchNearestTarget() ?? enemy;
            Run(MissileFire());
        }
        nextFire = Clock.Time + SubmarineAttrMgr.Instance.RandomFireInterval(row);
    }

    protected override void DestroySelf()
    {
        Messenger.Tell(new Heard(SoundKey.DeathSubmarine, Object.Position));
        Object.Destroy(WreckSeconds);
    }

    bool IsAimedAt(SceneObject enemy)
    {
        Vector3 way = enemy.Position - sight.barrelTrans.Position, barrel = sight.barrelTrans.Forward;
        return Space.Angle(way with { Y = 0f }, barrel with { Y = 0f }) <= Aimed;
    }

    void TorpedoFire(SceneObject enemy)
    {
        foreach (SceneObject tube in torpedoPos)
            FireTorpedoFromPose(enemy, tube.Position, sight.muzzleTrans.Rotation);
    }

    void FireTorpedoFromPose(SceneObject enemy, Vector3 position, Quaternion rotation) =>
        ObjectPoolMgr.Instance.Pools[FightConst.POOL_STORY_EXTRA].Spawn(position, rotation).Get<TorpedoManager>()!
            .CreateTorpedoBase(this, torpedoProperty, enemy, LaunchSpeed);

    /// <summary>Fires a salvo, which ends early when the boat loses its target or has dived.</summary>
    IEnumerator<Wait> MissileFire()
    {
        hatch.isOpen = true;
        yield return HatchSeconds;
        for (int i = 0; i < missilePos.Length && !isEtc && target.Exists(); i++)
        {
            LaunchMissile(target, missilePos[i].Position);
            yield return LaunchInterval;
        }
        yield return HatchSeconds;
        hatch.isOpen = false;
    }
}

namespace Saltwing.Battle;

/// <summary>Base of the sites that look for enemies, turn their barrel towards one and fire.</summary>
public abstract class TurretBehaviour : SiteBehaviour
{
    const float RecheckInterval = 3f;
    protected const float LaunchSpeed = 300f;

    /// <summary>Degrees by which missiles are launched off the line to their target, each to another side.</summary>
    const float LeastSpread = 10f, MostSpread = 14f;

    double nextCheck;

    protected VirtualSight sight { get; private set; } = null!;

    /// <summary>Range of the weapons.</summary>
    protected abstract float Range { get; }

    /// <summary>Length of the line on which the site looks for terrain in the way. Terrain behind the target counts, too.</summary>
    protected virtual float SightLength => Range;

    /// <summary>Speed of the shots, by which the barrel leads the target; 0 for weapons that find their target themselves.</summary>
    protected virtual float ShotSpeed => 0f;

    /// <summary>True to attack the nearest enemy, false to attack the first one found.</summary>
    protected virtual bool TakesNearest => false;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        sight = Object.GetBelow<VirtualSight>()!;
        base.Init(camp, unitType, specificType, configId, userId);
    }

    public override void Step()
    {
        if (Clock.Time >= nextCheck)
            RecheckLineOfSight();
        if (!target.Exists() || !IsTargetInRange(target))
        {
            target = SearchNearestTarget();
            Idle();
            return;
        }
        sight.AimAhead(target, ShotSpeed);
        Fight(target);
    }

    /// <summary>Runs one frame with an enemy in range.</summary>
    protected abstract void Fight(SceneObject enemy);

    /// <summary>Runs one frame without an enemy.</summary>
    protected virtual void Idle() { }

    protected virtual bool Accepts(UnitWrap unit) => unit.targetManager is { targetType: not MisTgtType.cantLock };

    /// <summary>Launches a missile to one side of its target, so that the missile can be seen before it turns.</summary>
    protected void LaunchMissile(SceneObject enemy, Vector3 from)
    {
        Chance chance = World.Chance;
        Vector3 way = enemy.Position - Object.Position;
        Vector3 side = Space.Rotate(Space.AngleAxis(chance.Range(0f, 360f), way), Space.Normal(Vector3.Cross(way, Vector3.UnitY)));
        float off = way.Length() * MathF.Tan(chance.Range(LeastSpread, MostSpread) * Space.ToRadians);
        FireMissileFromPose(enemy, from, Space.Look(enemy.Position + side * off - from), LaunchSpeed);
    }

    protected static MisAttribute MissileOf(Configs.AAMissileAttrData row) => new()
    {
        id = WeaponAttrMgr.FreeMissile,
        baseDamage = row.damage,
        rotAnglePerSec = row.turnRate,
        survivalTime = 8f,
        misSize = row.size,
        speed = row.speed,
        acc = row.acceleration,
        lockDuration = 1f / row.lockSpeed,
        lockRange = row.range,
        limitAngle = row.limitAngle,
    };

    bool IsTargetInRange(SceneObject enemy) => Vector3.DistanceSquared(sight.muzzleTrans.Position, enemy.Position) <= Range * Range;

    bool IsTerrainBlocked(SceneObject enemy) =>
        World.Collision.Ray(Object.Position, enemy.Position - Object.Position, SightLength, Layers.TurretSight, out _, Object);

    void RecheckLineOfSight()
    {
        nextCheck = Clock.Time + RecheckInterval;
        if (target.Exists() && IsTerrainBlocked(target))
            target = null;
    }

    protected SceneObject? SearchNearestTarget()
    {
        FightUnitsInfo units = FightUnitsInfo.Instance;
        List<UnitWrap>? enemies = playerType switch
        {
            PlayerType.Enemy => units.friendUnitMangerList,
            PlayerType.Friend => units.enemyUnitMangerList,
            _ => null,
        };
        SceneObject? found = null;
        Vector3 here = Object.Position;
        float nearest = Range * Range;
        for (int i = 0; i < (enemies?.Count ?? 0); i++)
        {
            UnitWrap unit = enemies![i];
            if (!unit.Exists())
                continue;
            // the distance is checked first, because most units are too far away
            float distance = Vector3.DistanceSquared(unit.Object.Position, here);
            if (distance >= nearest || !Accepts(unit) || IsTerrainBlocked(unit.Object))
                continue;
            (found, nearest) = (unit.Object, distance);
            if (!TakesNearest)
                break;
        }
        return found;
    }
}

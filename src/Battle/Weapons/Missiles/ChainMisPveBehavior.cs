namespace Saltwing.Battle;

/// <summary>Sent when a chain missile continues from one target to the next.</summary>
public readonly record struct MissileJumped(MisBehaviorWrap Missile);

/// <summary>A chain missile. Where it hits, another missile starts towards the next enemy, with less damage and more speed.</summary>
public sealed class ChainMisPveBehavior(MisBehaviorWrap wrap) : MisPveBehavior(wrap)
{
    public new static readonly MissileKind Kind = new(static wrap => new ChainMisPveBehavior(wrap), MisDamageType.Chain)
    {
        Trail = FightConst.POOL_88, LaunchSound = SoundKey.LaunchStone,
    };

    /// <summary>Number of jumps before this flight.</summary>
    public int chainedCount { get; private set; }

    ChainiMisAttribute Chain => (ChainiMisAttribute)attribute;

    public override void InitMissile(UnitBehaviour from, MisAttribute attr, SceneObject? target, float launchSpeed)
    {
        chainedCount = 0;
        base.InitMissile(from, attr, target, launchSpeed);
    }

    protected override void Ended(MissileEnd cause, UnitWrap? unit)
    {
        if (!BattleRules.Now.AmongPeople && cause is MissileEnd.Unit or MissileEnd.Flare && chainedCount < Chain.chainNum && Next(unit) is { } next)
            ChainToNextTarget(next, unit);
    }

    void ChainToNextTarget(UnitWrap next, UnitWrap? from)
    {
        MisBehaviorWrap missile = ObjectPoolMgr.Instance.Pools[FightConst.POOL_MISSILE]
            .Spawn(Self.Position, Space.Look(next.Object.Position - Self.Position)).Get<MisBehaviorWrap>()!;
        missile.CreateMissileBase(shooterUnit, attribute, next.Object, nowSpeed);
        ((ChainMisPveBehavior)missile.missileBase).Continue(chainedCount + 1, from?.Object);
    }

    /// <summary>Makes this flight the continuation of a chain.</summary>
    public void Continue(int jumps, SceneObject? from)
    {
        (chainedCount, ingoreTrans, armDelay) = (jumps, from, 0f);
        damage *= MathF.Max(1f - Chain.chainDamageReduce * jumps, 0f);
        float drive = 1f + Chain.chainSpeedAdd * jumps;
        (acc, speedCap) = (acc * drive, speedCap * drive);
        Messenger.Tell(new MissileJumped(wrap));
    }

    UnitWrap? Next(UnitWrap? hit) =>
        Farthest(FightUnitsInfo.Instance.thirdPartyUnitMangerList, hit, Farthest(FightUnitsInfo.Instance.enemyUnitMangerList, hit, null));

    /// <summary>The farthest unit in reach, so that a chain covers a large area.</summary>
    UnitWrap? Farthest(List<UnitWrap> units, UnitWrap? hit, UnitWrap? best)
    {
        float most = best is null ? 0f : Vector3.Distance(best.Object.Position, Self.Position);
        for (int i = units.Count - 1; i >= 0; i--)
        {
            Vector3 way = units[i].Object.Position - Self.Position;
            if (units[i] == hit || way.Length() is var distance && (distance <= most || distance > Chain.chainRange)
                || Space.Angle(Self.Forward, way) > Chain.chainLimitAngle)
                continue;
            (best, most) = (units[i], distance);
        }
        return best;
    }
}

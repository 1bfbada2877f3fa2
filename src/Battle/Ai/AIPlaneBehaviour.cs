namespace Saltwing.Battle;

/// <summary>A plane was shot down and falls. One that always falls the same way is told to be steady.</summary>
public readonly record struct PlaneFell(SceneObject Plane, float Speed, bool Steady);

/// <summary>A fighter that the computer flies: does what its pilot says, takes hits, and falls out of the sky.</summary>
public class AIPlaneBehaviour : PlaneBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIPlane, UnitSpecificType.Planes)
    {
        Factory = new AIPlaneFactory(), Row = static grade => AiPlaneAttrMgr.Instance.tableData.Find(grade),
    };

    const float LaunchSpeed = 300f;

    /// <summary>Off: the plane always falls the same way. Lessons want to show it.</summary>
    public bool deadBoomRand { get; set; } = true;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        // the records come first: listeners that hear of the plane may ask for them
        unitProperty = NewRecord();
        missilePropertyToAir = new MisAttribute();
        cannonProperty = new CannAttribute();
        base.Init(camp, unitType, specificType, configId, userId);
    }

    public override string GetMarkerName() => unitAlias;

    public override float Speed() => unitProperty.CurSpeed;

    public override void Cannon()
    {
        FireBullet(Object);
        Messenger.BroadcastEvent(Constant.AICannonFire);
    }

    public override void Missile()
    {
        Launch();
        Messenger.BroadcastEvent(Constant.AIMissileFire);
    }

    protected void Launch() => MissileFire_Base(target, Object, LaunchSpeed);

    public override void MyDestroy()
    {
        base.MyDestroy();
        Leave();
    }

    protected virtual UnitAttribute NewRecord() => new();

    /// <summary>The end, once all listeners have heard of it. What a script clears away just vanishes.</summary>
    protected virtual void Leave()
    {
        if (LastDamage != DamageSource.Clear)
            Messenger.Tell(new PlaneFell(Object, unitProperty.CurSpeed, !deadBoomRand));
        Object.Destroy();
    }
}

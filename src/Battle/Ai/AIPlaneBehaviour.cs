namespace Saltwing.Battle;

/// <summary>Sent when a plane has been shot down and begins to fall. A steady plane always falls in the same way.</summary>
public readonly record struct PlaneFell(SceneObject Plane, float Speed, bool Steady);

/// <summary>A fighter flown by the computer. Carries out its AI pilot's orders, takes damage and falls when it is shot down.</summary>
public class AIPlaneBehaviour : PlaneBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIPlane, UnitSpecificType.Planes)
    {
        Factory = new AIPlaneFactory(), Row = static grade => AiPlaneAttrMgr.Instance.tableData.Find(grade),
    };

    const float LaunchSpeed = 300f;

    /// <summary>Whether the plane falls in a random way when it is shot down. Off in lessons, which show the fall.</summary>
    public bool deadBoomRand { get; set; } = true;

    public override void Init(Camps camp, UnitType unitType, UnitSpecificType specificType, string configId, int userId)
    {
        // the records come first, because listeners of the plane's creation may read them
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

    /// <summary>Removes the plane after all listeners have been told. A plane that a script clears away vanishes without a fall.</summary>
    protected virtual void Leave()
    {
        if (LastDamage != DamageSource.Clear)
            Messenger.Tell(new PlaneFell(Object, unitProperty.CurSpeed, !deadBoomRand));
        Object.Destroy();
    }
}

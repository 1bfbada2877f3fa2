namespace Saltwing.Battle;

/// <summary>A lighthouse whose light finds planes. Nothing can put it out.</summary>
public sealed class LighthouseUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIGround, UnitSpecificType.Lighthouse)
    {
        Footing = Footing.Land,
        Size = new(16, 32.6f, 15.6f), Centre = new(0, 15.3f, 0), LockRule = Locks.Never,
    };

    const float LastHp = 1f;

    public LightHouseCheck light { get; private set; } = null!;

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        SetHp(LastHp);
        SetLockHp(LastHp);
        // a thing of its own: what hits the light must not hit the tower
        light = new SceneObject("Light").Add(new LightHouseCheck { Lamp = Object.FindDeep("Lamp") ?? Object, Owner = Object });
    }

    protected override void DestroySelf()
    {
        Messenger.Tell(new Heard(SoundKey.DeathLighthouse, Object.Position));
        Object.Destroy();
    }

    protected override void OnRelease() => light?.Object.Destroy();
}

/// <summary>A searchlight begins to search.</summary>
public readonly record struct LightLit(LightHouseCheck Light);

/// <summary>Swings the light to and fro, faster once it has become suspicious.</summary>
public sealed class LightHouseCheck : Component
{
    const float SweepHalf = 70f, SweepSeconds = 14f, Down = 4f, Hurry = 1.5f;
    public const float Reach = 1600f, Width = 70f;

    float heading, side = 1f;
    LightHouseTrigger trigger = null!;

    public SceneObject Lamp { get; init; } = null!;

    public SceneObject Owner { get; init; } = null!;

    public bool isDoubleSpeed { get; private set; }

    /// <summary>At its new pace the light may find the player again.</summary>
    public void SetIsDoubleSpeed(bool on)
    {
        isDoubleSpeed = on;
        trigger.Init();
    }

    protected override void OnAwake()
    {
        Object.Layer = FightConst.LAYER_17;
        Messenger.Tell(new LightLit(this));
        Object.Add(new Collider { Size = new Vector3(Width, Width, Reach), Centre = new Vector3(0f, 0f, Reach / 2f) });
        trigger = Object.Add(new LightHouseTrigger { Owner = Owner });
    }

    protected override void OnUpdate()
    {
        if (FightMgr.Inst is { StandsStill: true } || !Lamp.Exists())
            return;
        heading += side * 2f * SweepHalf / SweepSeconds * (isDoubleSpeed ? Hurry : 1f) * Clock.Delta;
        if (MathF.Abs(heading) >= SweepHalf)
            side = -MathF.Sign(heading);
        Object.SetPose(Lamp.Position, Owner.Rotation * Space.Euler(Down, heading, 0f));
    }
}

/// <summary>Tells, once, that the player is in the light.</summary>
public sealed class LightHouseTrigger : Component
{
    /// <summary>The light finds no plane in its first second.</summary>
    const float ArmSeconds = 1f;

    float armDelay = ArmSeconds;
    bool hasFired;

    public required SceneObject Owner { get; init; }

    /// <summary>From now on it may find the player again.</summary>
    public void Init() => (hasFired, armDelay) = (false, ArmSeconds);

    protected override void OnUpdate()
    {
        if (FightMgr.Inst is not { StandsStill: true })
            armDelay = MathF.Max(armDelay - Clock.Delta, 0f);
    }

    protected override void OnContactEnter(in Contact contact) => Look(contact.Other.Object);

    protected override void OnContactStay(in Contact contact) => Look(contact.Other.Object);

    void Look(SceneObject other)
    {
        if (hasFired || armDelay > 0f || !Utils.IsHostile(Owner.Tag, other.Root.Tag)
            || other.Root.Get<UnitWrap>() is not { unitAction.unitType: UnitType.PlayerPlane })
            return;
        hasFired = true;
        Messenger.BroadcastEvent(Constant.LIGHTHOUSE_SPOTTED);
    }
}

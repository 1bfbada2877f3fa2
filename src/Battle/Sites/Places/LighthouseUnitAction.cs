namespace Saltwing.Battle;

/// <summary>A lighthouse whose beam detects planes. It cannot be destroyed.</summary>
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
        // a separate object, so that contacts with the beam are no contacts with the tower
        light = new SceneObject("Light").Add(new LightHouseCheck { Lamp = Object.FindDeep("Lamp") ?? Object, Owner = Object });
    }

    protected override void DestroySelf()
    {
        Messenger.Tell(new Heard(SoundKey.DeathLighthouse, Object.Position));
        Object.Destroy();
    }

    protected override void OnRelease() => light?.Object.Destroy();
}

/// <summary>Sent when a searchlight begins to search.</summary>
public readonly record struct LightLit(LightHouseCheck Light);

/// <summary>Swings the beam from side to side and up and down, faster once the lighthouse is alert.</summary>
public sealed class LightHouseCheck : Component
{
    const float SweepHalf = 70f, SweepSeconds = 14f, Hurry = 1.5f;

    /// <summary>Degrees above the horizon between which the beam swings, so that it finds planes but no boats, and the seconds that this takes.</summary>
    const float Lowest = 5f, Highest = 45f, NodSeconds = 9f;

    public const float Reach = 1600f, Width = 70f;

    float heading, side = 1f, rise = Lowest, up = 1f;
    LightHouseTrigger trigger = null!;

    public SceneObject Lamp { get; init; } = null!;

    public SceneObject Owner { get; init; } = null!;

    public bool isDoubleSpeed { get; private set; }

    /// <summary>Changes the speed of the beam, which may find the player again afterwards.</summary>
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
        float time = Clock.Delta * (isDoubleSpeed ? Hurry : 1f);
        Swing(ref heading, ref side, -SweepHalf, SweepHalf, time / SweepSeconds);
        Swing(ref rise, ref up, Lowest, Highest, time / NodSeconds);
        Object.SetPose(Lamp.Position, Owner.Rotation * Space.Euler(-rise, heading, 0f));
    }

    static void Swing(ref float angle, ref float way, float least, float most, float share)
    {
        angle += way * (most - least) * share;
        if (angle <= least || angle >= most)
            way = angle <= least ? 1f : -1f;
    }
}

/// <summary>Reports once that the player is in the beam.</summary>
public sealed class LightHouseTrigger : Component
{
    /// <summary>Seconds after the start in which the beam finds no plane.</summary>
    const float ArmSeconds = 1f;

    float armDelay = ArmSeconds;
    bool hasFired;

    public required SceneObject Owner { get; init; }

    /// <summary>Allows the beam to find the player again.</summary>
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
        if (hasFired || armDelay > 0f || other.Root.Get<UnitWrap>() is not { unitAction: { unitType: UnitType.PlayerPlane } player }
            || player.camp == Owner.Get<UnitWrap>()!.unitAction.camp)
            return;
        hasFired = true;
        Messenger.BroadcastEvent(Constant.LIGHTHOUSE_SPOTTED);
    }
}

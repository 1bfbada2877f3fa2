namespace Saltwing.Battle;

/// <summary>Diving and surfacing of the submarine, its scouts and its weak points.</summary>
public sealed partial class SubmarineUnitAction
{
    const float Deep = -30f, Surfaced = 45f, DepthSeconds = 1f, SettleSeconds = 1f, DiveDelay = 0.5f;
    const float ScoutHatch = 0.2f, ScoutPause = 0.8f, ScoutsOut = 0.3f, Above = 1f;

    Routine? launch, depth;

    /// <summary>True while the boat may surface and launch scouts. The mission ends this before its last wave.</summary>
    public bool isInterrupt { get; set; }

    /// <summary>True while scouts are being launched. A hit stops the launch.</summary>
    public bool isCreatorUAV { get; private set; }

    public void MoveDown() => Go(OnMoveDown());

    public void MoveUp() => Go(OnMoveUp());

    /// <summary>Surfaces, waits, launches the given number of scouts, and dives again.</summary>
    public void CreatorUAV(float interval, int count, bool moveDownAfter)
    {
        isCreatorUAV = true;
        launch = Run(OnCreatorUAV(interval, count, moveDownAfter));
    }

    public void StopCreatorUAV() => launch?.Stop();

    public override void Damage(string attacker, float amount, DamageSource source, bool fromPlayer)
    {
        base.Damage(attacker, amount, source, fromPlayer);
        if (!isCreatorUAV || !isInterrupt || unitProperty.Hp <= 0f)
            return;
        isCreatorUAV = false;
        StopCreatorUAV();
        hatch.isOpen = false;
        MoveDown();
    }

    /// <summary>Makes the boat invulnerable except at the given places on its hull. One hit destroys such a place, and with it an equal
    /// share of the boat's HP.</summary>
    public void SetWeakness(Vector3[] offsets)
    {
        Armour();
        foreach (Vector3 offset in offsets)
        {
            var order = new UnitCreateInfo
            {
                specificType = UnitSpecificType.Weakness, grade = grade, camp = camp, position = Object.ToWorld(offset), rotation = Object.Rotation,
            };
            if (UnitsCreator.CreateUnit(order)?.Get<UnitWrap>() is not { unitAction: WeaknessUnitAction door } weak)
                continue;
            AddPart(weak);
            door.subject = Object;
            (door.unitProperty.MaxHp, door.unitProperty.Hp) = (unitProperty.MaxHp / offsets.Length, 1f);
            door.SetTarget(false);
        }
    }

    void OnUnitDead(UnitWrap unit)
    {
        if (!childUnits.Remove(unit))
            return;
        // the last weak point takes all of the HP, because the shares do not add up exactly
        float share = childUnits.Count == 0 ? unitProperty.MaxHp : unit.unitAction.unitProperty.MaxHp;
        Damage("", share, DamageSource.Unknown, fromPlayer: false);
    }

    void Go(IEnumerator<Wait> way)
    {
        depth?.Stop();
        depth = Run(way);
    }

    IEnumerator<Wait> OnMoveDown()
    {
        yield return DiveDelay;
        yield return Wait.For(Sink(Deep));
        yield return SettleSeconds;
        SetIsEtc(isInterrupt);
        Show(false);
    }

    IEnumerator<Wait> OnMoveUp()
    {
        yield return Wait.For(Sink(Surfaced));
        yield return SettleSeconds;
        SetIsEtc(false);
        Show(isInterrupt);
    }

    /// <summary>Moves the boat to a depth. Only the height changes, because a mission may move the boat along at the same time.</summary>
    IEnumerator<Wait> Sink(float to)
    {
        float from = Object.Position.Y;
        for (float t = 0f; t < 1f;)
        {
            t = Smooth.Clamp01(t + Clock.Delta / DepthSeconds);
            Object.Position = Object.Position with { Y = from + (to - from) * t };
            yield return Wait.Frame;
        }
    }

    void Show(bool on)
    {
        MisLockTgtBehaviour lockTarget = unitManager.targetManager!;
        lockTarget.targetType = on ? MisTgtType.air : MisTgtType.cantLock;
        lockTarget.CanBeAttacked = on;
    }

    IEnumerator<Wait> OnCreatorUAV(float interval, int count, bool moveDownAfter)
    {
        if (isInterrupt)
        {
            MoveUp();
            if (interval != 0f)
                Messenger.BroadcastEvent(Constant.BATTLE_INFO, HitPage.DronesLaunched);
        }
        yield return interval + 1f;
        if (isInterrupt)
            hatch.isOpen = true;
        yield return ScoutHatch;
        if (!isInterrupt || !isCreatorUAV)
            yield break;
        for (int i = 0; i < count && isInterrupt; i++)
        {
            Messenger.BroadcastEvent(Constant.MSG_SubmarineCreatorUAV, submarinePos[i % submarinePos.Length].Position + Vector3.UnitY * Above);
            if ((i + 1) % submarinePos.Length == 0)
                yield return ScoutPause;
        }
        hatch.isOpen = false;
        if (!moveDownAfter)
            yield break;
        yield return ScoutsOut;
        MoveDown();
        yield return 1f;
        isCreatorUAV = false;
        doAttack = true;
    }
}

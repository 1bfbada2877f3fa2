namespace Saltwing.Battle;

/// <summary>Instruction for a player who has something to drop, until the first drop.</summary>
public enum DropStep { Nothing, LookDown, LetGo }

public readonly record struct DropLesson(DropStep Step);

/// <summary>Explains the first drop. When the aim point is over the drop place, the battle waits until the player has dropped.</summary>
public sealed class DropTeacher : Component
{
    /// <summary>Largest distance to the drop place at which a drop counts as the first one, in metres.</summary>
    const float Near = 1800f;

    DropStep told;

    static FightMgr Fight => FightMgr.Inst!;

    protected override void OnAwake()
    {
        this.Listen(Constant.SUPPLY_AIM_ON_TARGET, OnAimPoint);
        this.Listen(Constant.LAUNCH_SUPPLIES, OnSupplyRelease);
        // a player who gives up ends the wait, too
        this.Listen(FightConst.BATTLE_OVER, static () => Fight.isHeld = false);
    }

    protected override void OnUpdate()
    {
        if (!Fight.isHeld)
            Guide(LooksAhead && IsPlaceWithin(float.PositiveInfinity) ? DropStep.LookDown : DropStep.Nothing);
    }

    static bool LooksAhead => FightUnitsInfo.Instance.Player is { } plane && plane.Exists() && plane.Get<PlaneDrops>() is { dropAimOn: false };

    static bool IsPlaceWithin(float metres) => FightUnitsInfo.Instance.friendUnitMangerList.Exists(friend =>
        friend.unitAction is BuidingUnitAction { isUnlockSupplies: true, isHaveSupplies: false }
        && ((friend.Object.Position - FightUnitsInfo.Instance.PlayerPosition) with { Y = 0f }).Length() < metres);

    void OnAimPoint(Vector3 point)
    {
        if (Fight.isHeld || FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is not { suppliesProperty: { } supplies } plane
            || plane.Object.Position.Y - point.Y > supplies.disLockHeight || plane.Get<PlaneDrops>() is { IsTooFast: true })
            return;
        Fight.isHeld = true;
        Guide(DropStep.LetGo);
    }

    void OnSupplyRelease()
    {
        Fight.isHeld = false;
        Guide(DropStep.Nothing);
        if (Enabled && IsPlaceWithin(Near))
            StopDropWatch();
    }

    void StopDropWatch()
    {
        Messenger.RemoveEventListener(Constant.SUPPLY_AIM_ON_TARGET, OnAimPoint);
        Enabled = false;
    }

    void Guide(DropStep step)
    {
        if (step == told)
            return;
        told = step;
        Messenger.Tell(new DropLesson(step));
    }
}

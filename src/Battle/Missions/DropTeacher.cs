namespace Saltwing.Battle;

/// <summary>What a pilot with something to drop should do now, until he has let go once.</summary>
public enum DropStep { Nothing, LookDown, LetGo }

public readonly record struct DropLesson(DropStep Step);

/// <summary>Explains the first drop of a mission. Over its place the battle waits until the player has let go.</summary>
public sealed class DropTeacher : Component
{
    /// <summary>From here on a pilot who has other things to do as well is told to look down.</summary>
    public float Near { get; init; } = 1800f;

    bool looksDown;
    DropStep told;

    static FightMgr Fight => FightMgr.Inst!;

    protected override void OnAwake()
    {
        this.Listen(Constant.LOCK_CAMERA, OnViewSwitch);
        this.Listen(Constant.SUPPLY_AIM_ON_TARGET, OnAimPoint);
        this.Listen(Constant.LAUNCH_SUPPLIES, OnSupplyRelease);
        // a player who gives up in the middle of the lesson leaves it, too
        this.Listen(FightConst.BATTLE_OVER, static () => Fight.isHeld = false);
    }

    protected override void OnUpdate()
    {
        if (!Fight.isHeld)
            Guide(!looksDown && IsPlaceNear ? DropStep.LookDown : DropStep.Nothing);
    }

    bool IsPlaceNear => FightUnitsInfo.Instance.friendUnitMangerList.Exists(IsNear);

    bool IsNear(UnitWrap friend) => friend.unitAction is BuidingUnitAction { isUnlockSupplies: true, isHaveSupplies: false }
        && ((friend.Object.Position - FightUnitsInfo.Instance.PlayerPosition) with { Y = 0f }).Length() < Near;

    void OnViewSwitch(bool down) => looksDown = down;

    void OnAimPoint(Vector3 point)
    {
        if (Fight.isHeld || !looksDown
            || FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is not { suppliesProperty: { } supplies } plane
            || plane.Object.Position.Y - point.Y > supplies.disLockHeight || plane.Get<PlaneDrops>() is { IsTooFast: true })
            return;
        Fight.isHeld = true;
        Guide(DropStep.LetGo);
    }

    void OnSupplyRelease()
    {
        Fight.isHeld = false;
        Guide(DropStep.Nothing);
        // a drop far from the place teaches nothing
        if (Enabled && IsPlaceNear)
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

namespace Saltwing.Battle;

/// <summary>What a pilot with something to drop should do now, until he has let go once.</summary>
public enum DropStep { Nothing, LookDown, LetGo }

public readonly record struct DropLesson(DropStep Step);

/// <summary>Explains the first drop of a mission. Over its place the battle waits until the player has let go.</summary>
public sealed class DropTeacher : Component
{
    bool wanted, looksDown, supplyReleased;

    static FightMgr Fight => FightMgr.Instance!;

    /// <summary>There is something to drop now.</summary>
    public void Begin()
    {
        wanted = true;
        Guide(looksDown ? DropStep.Nothing : DropStep.LookDown);
    }

    protected override void OnCreated()
    {
        this.Listen<bool>(Constant.MSG_OnSuppliesLockCamera, OnViewSwitch);
        this.Listen<Vector3>(Constant.MSG_CrossHairIsHit, OnAimPoint);
        this.Listen(Constant.MSG_OnSuppliesBtn, OnSupplyRelease);
        // whoever gives up in the middle of it leaves it, too
        this.Listen(FightConst.BATTLE_OVER, static () => Fight.isHeld = false);
    }

    void OnViewSwitch(bool down)
    {
        looksDown = down;
        Guide(down ? DropStep.Nothing : DropStep.LookDown);
    }

    void OnAimPoint(Vector3 point)
    {
        if (!wanted || supplyReleased || Fight.isHeld || !looksDown || FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is not { suppliesProperty: { } supplies } plane
            || plane.Object.Position.Y - point.Y > supplies.disLockHeight || Utils.PlayerSpeed(plane, plane.playerControl) > supplies.disLockSpeed)
            return;
        Fight.isHeld = true;
        Guide(DropStep.LetGo);
    }

    void OnSupplyRelease()
    {
        Guide(DropStep.Nothing);
        supplyReleased |= wanted;
        Fight.isHeld = false;
    }

    void Guide(DropStep step)
    {
        if (wanted && !supplyReleased)
            Messenger.Tell(new DropLesson(step));
    }
}

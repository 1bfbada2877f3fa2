namespace Saltwing.Battle;

/// <summary>Reasons why a plane is invisible.</summary>
[Flags]
public enum Hidden { Nothing = 0, Button = 1, Flight = 2 }

/// <summary>Base of the weapons that hide the player's plane from missiles and radars. The plane is hidden while there is a reason; a shot removes
/// all reasons.</summary>
public abstract class CloakWeapon : SpecialWeaponBehaviourBase
{
    /// <summary>Seconds that the plane has boosted or flown slowly so far, whichever hides it.</summary>
    float flown;
    bool counts;

    public Hidden Reasons { get; private set; }

    public bool IsHidden => Reasons != Hidden.Nothing;

    /// <summary>Seconds of boost or slow flight after which the plane is hidden.</summary>
    protected float FlownTime { get; set; }

    protected void GoInvisible(Hidden reason)
    {
        bool before = IsHidden;
        Reasons |= reason;
        if (before || !BattleRules.Now.Hides(Plane, true))
            return;
        Messenger.BroadcastEvent(Constant.MSG_InvisileMisLoseTarget, Plane.Object);
        Plane.Invisible(InvisibleState.invisible);
    }

    protected void GoVisible(Hidden reason)
    {
        if (!IsHidden)
            return;
        Reasons &= ~reason;
        // the other special weapon may still hide the plane
        if (Plane.Arms.Special(1) is not CloakWeapon { IsHidden: true } && Plane.Arms.Special(2) is not CloakWeapon { IsHidden: true })
            Show();
    }

    void Show()
    {
        if (BattleRules.Now.Hides(Plane, false))
            Plane.Invisible(InvisibleState.visible);
    }

    /// <summary>Called when the plane starts or stops the boost or the slow flight that hides it.</summary>
    protected void OnFlight(bool on)
    {
        counts = on;
        flown = 0f;
        if (!on && FlightCounts)
            GoVisible(Hidden.Flight);
    }

    protected virtual bool FlightCounts => true;

    protected override void OnAwake()
    {
        // reported each time, even if the plane is visible, so that no other machine keeps treating it as hidden
        this.Listen(FightConst.PLAYER_WEAPON_FIRED, () =>
        {
            (flown, Reasons) = (0f, Hidden.Nothing);
            Show();
        });
        // each round reveals the plane, too, because the trigger may have been held since before it was hidden
        this.Listen<RoundFired>(shot =>
        {
            if (shot.Shooter != Plane)
                return;
            flown = 0f;
            GoVisible(Hidden.Button | Hidden.Flight);
        });
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (!counts || !FlightCounts || (Reasons & Hidden.Flight) != 0 || (flown += Clock.Delta) < FlownTime)
            return;
        GoInvisible(Hidden.Flight);
    }
}

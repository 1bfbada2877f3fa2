namespace Saltwing.Battle;

/// <summary>What hides a plane just now.</summary>
[Flags]
public enum Hidden { Nothing = 0, Button = 1, Flight = 2 }

/// <summary>Hides the player's plane from missiles and radars as long as there is a reason; a shot ends all of them.</summary>
public abstract class CloakWeapon : SpecialWeaponBehaviourBase
{
    /// <summary>Seconds that the plane has flown in the way that hides it.</summary>
    float flown;
    bool counts;

    public Hidden Reasons { get; private set; }

    public bool IsHidden => Reasons != Hidden.Nothing;

    /// <summary>So long it must boost, or fly slowly.</summary>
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
        // a plane may carry both weapons that hide it
        if (Plane.Arms.Special(1) is not CloakWeapon { IsHidden: true } && Plane.Arms.Special(2) is not CloakWeapon { IsHidden: true })
            Show();
    }

    void Show()
    {
        if (BattleRules.Now.Hides(Plane, false))
            Plane.Invisible(InvisibleState.visible);
    }

    /// <summary>The plane begins to fly in the way that hides it, or stops.</summary>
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
        // each time, also when the plane can be seen: no other machine may go on thinking that it hides
        this.Listen(FightConst.PLAYER_WEAPON_FIRED, () =>
        {
            (flown, Reasons) = (0f, Hidden.Nothing);
            Show();
        });
        // a trigger that was held before betrays it, too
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

/*
 * Toggles hovering at each press and makes it a reason to be hidden. A press only starts the
 * hover; the Button reason is added once MSG_HoverEnterInvisible arrives. Slow flight is timed by
 * CloakWeapon through OnFlight, but not while the plane hovers. A second press or running out of
 * energy ends the hover and clears both reasons.
 */
namespace Saltwing.Battle;

/// <summary>Lets the plane hover, which hides it. Slow flight hides it, too.</summary>
public sealed class HoverBehaviour : CloakWeapon
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.HoverWeapon), SpecialWeaponType.Hover) { Hides = true };

    public bool hovering { get; private set; }

    public override string StateText => hovering ? "battle/arm/hovers" : "battle/arm/ready";

    protected override bool FlightCounts => !hovering;

    public override void DoAction() => SetHovering(!hovering);

    protected override bool LoadSpecialData()
    {
        if (HoverEquipmentMgr.Instance.GetById(Mount.Id) is not { } row)
            return false;
        FlownTime = row.slowTime;
        Plane.speedCtrl.SetHoverParams(row.rotFactor, row.energyFactor);
        Plane.speedCtrl.dwonSpeedStateChgCallback += OnFlight;
        this.Listen(Constant.MSG_HoverOutOfEnergy, OnHoverEnergyOut);
        this.Listen(Constant.MSG_HoverEnterInvisible, OnHoverSettled);
        return true;
    }

    void OnHoverSettled()
    {
        if (hovering)
            GoInvisible(Hidden.Button);
    }

    void OnHoverEnergyOut() => SetHovering(false);

    void SetHovering(bool on)
    {
        if (on == hovering)
            return;
        if (on)
        {
            // set before the plane stops, so that a plane hidden by slow flight stays hidden
            hovering = true;
            hovering = PlayerPlaneCommondMgr.Inst.HoverOpen();
            return;
        }
        hovering = false;
        PlayerPlaneCommondMgr.Inst.HoverClose();
        // Flight may be left over from slow flight before the hover, so clearing Button alone
        // could keep the plane hidden.
        GoVisible(Hidden.Button | Hidden.Flight);
    }
}

/*
 * Adds the tanks' energy to the plane when they are mounted and takes it away when they are
 * dropped, in exchange for speed. The drop happens once: DoAction sets used, and nothing clears
 * it. The magazine is not involved, so StateText, Covered and Helps go by used instead.
 */
namespace Saltwing.Battle;

/// <summary>Drop tanks: they add energy while the plane carries them, and speed once they have been dropped.</summary>
public sealed class OilEquipmentBehaviour : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.OilEquipment), SpecialWeaponType.OilEquipment) { Carried = static _ => 2 };

    const float FallSeconds = 5f;

    Configs.OilEquipmentData row = null!;
    bool used;

    public override string StateText => used ? "battle/arm/dropped" : "battle/arm/tanks";

    public override float Covered => used ? 1f : 0f;

    /// <summary>True when the tanks are nearly empty, because they only slow the plane down then.</summary>
    public override bool Helps(bool chased, bool prey) => !used && Plane.planeProperty.Energy < row.energy / 2f;

    public override void DoAction()
    {
        if (used || !PlayerPlaneGenReady.Instance.IsFinished)
            return;
        used = true;
        PlaneAttribute own = Plane.planeProperty;
        own.MaxEnergy -= row.energy;
        // Less energy may be left than the tanks added. With 40 from the tanks and 30 left, it
        // ends at 0, not at -10.
        own.Energy = MathF.Max(own.Energy - row.energy, 0f);
        Plane.SetEnergyBar();
        Plane.OilDropSpeedAdd(row.speedBonus);
        var (ahead, left, right) = Plane.playerControl.DirSpeed();
        for (int i = 0; i < Rails.Count; i++)
        {
            // Racks.Hang puts the first node on the left, so index 0 gets the left drift.
            ObjectPoolMgr.Instance.Pools[FightConst.POOL_OIL_DROP].Spawn(Rails[i].Position, Rails[i].Rotation).Get<OilEquipDorpTracer>()!
                .BeginMove(ahead, i == 0 ? left : right, FallSeconds);
            Rails[i].Active = false;
        }
        Messenger.Tell(new Heard(SoundKey.DropTanks));
    }

    protected override bool LoadSpecialData()
    {
        if (OilEquipmentMgr.Instance.GetById(Mount.Id) is not { } found)
            return false;
        row = found;
        PlaneAttribute own = Plane.planeProperty;
        own.MaxEnergy += row.energy;
        own.Energy += row.energy;
        return true;
    }
}

/*
 * Fires waves of missiles at the targets that were locked at the moment of the press. DoAction
 * demands a full magazine, copies the targets, empties the magazine and begins a salvo. OnUpdate
 * advances the salvo, and each due step calls Fire with the number of the wave.
 */
namespace Saltwing.Battle;

/// <summary>Fires several waves of missiles at one press, each of them at all locked enemies.</summary>
public sealed class MultiFireMissleBehaviour : MissileSpecial
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.MultiMissileAttr), SpecialWeaponType.MulFireMis)
    {
        Carried = static id => MultiMisAttrMgr.Instance.tableData.Find(id)?.LoadNum ?? 0,
    };

    readonly List<SceneObject> targets = new(8);
    MultiMisAttribute attr = null!;
    Salvos? salvos;

    protected override MisAttribute Missile => attr;

    public override void DoAction()
    {
        if (Magazine.Ready < Magazine.Capacity)
        {
            Tip.Show("battle/tip/notReady");
            return;
        }
        // The copy must be complete before Begin, which fires the first wave at once. Later waves
        // use it even if the locks have changed; Launch fires straight ahead for a target that no
        // longer exists.
        targets.Clear();
        foreach (MisLockTgtBehaviour target in Locked)
            targets.Add(target.Object);
        // all rounds are reloaded together, counted from the press
        while (Magazine.Take(attr.cd) >= 0) { }
        salvos!.Begin(Clock, attr.MultiFirePerTarget);
    }

    protected override bool LoadSpecialData()
    {
        if (MultiMisAttrMgr.Instance.tableData.Find(Mount.Id) is null)
            return false;
        attr = AttributePack.MultiMissile(Plane.PlaneName, Mount.Id);
        Magazine = new Magazine(Clock, attr.loadNum);
        // MultiFireDuration is the gap between waves, not the length of the salvo: at 0.5, three
        // waves are due after 0, 0.5 and 1 second.
        salvos = new Salvos(attr.MultiFireDuration, Fire);
        Plane.targetLockerManager.SetMultiPara(attr);
        return true;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        salvos?.Step(Clock);
    }

    void Fire(int wave)
    {
        // Waves go round the rails: with 4 rails, wave 5 uses rail 1. All missiles of a wave leave
        // from the same rail.
        SceneObject rail = Rails[wave % Rails.Count];
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        for (int i = 0; i < targets.Count; i++)
            Launch(rail, targets[i]);
        if (targets.Count == 0)
            Launch(rail, null);
        rail.Active = false;
        // hide the missiles that are left after the last wave
        if (wave == attr.MultiFirePerTarget - 1)
            Rails.ForEach(static left => left.Active = false);
    }
}

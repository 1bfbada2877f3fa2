/*
 * Fires salvos of missiles at the targets that are locked when DoAction is called. DoAction
 * demands a full magazine, copies the locked objects into targets and starts Fire, which launches
 * one missile per target in each wave. Init must have filled attr and Magazine before that.
 */
namespace Saltwing.Battle;

/// <summary>One press, several missiles: a wave at everybody who is locked, then the next.</summary>
public sealed class MultiFireMissleBehaviour : MissileSpecial
{
    /// <summary>
    /// SpecialWeapons finds this field by its name through reflection and throws when it is
    /// missing.
    /// </summary>
    public static readonly SpecialWeaponKind Kind = new(SpecialWeaponType.MulFireMis)
    {
        Carried = static id => MultiMisAttrMgr.GetInst().tableData.Find(id)?.LoadNum ?? 0,
    };

    readonly List<SceneObject> targets = [];
    MultiMisAttribute attr = null!;

    protected override MisAttribute Missile => attr;

    public override void DoAction()
    {
        if (Magazine.Ready < Magazine.Capacity)
        {
            Tip("battle/tip/notReady");
            return;
        }
        targets.Clear();
        foreach (MisLockTgtBehaviour target in Locked)
            targets.Add(target.Object);
        Run(Fire());
    }

    protected override bool Init()
    {
        if (MultiMisAttrMgr.GetInst().tableData.Find(Mount.Id) is null)
            return false;
        attr = AttributePack.MultiMissile(Plane.PlaneName, Mount.Id);
        Magazine = new Magazine(Clock, attr.loadNum);
        Plane.targetLockerManager.SetMultiPara(attr);
        return true;
    }

    IEnumerator<Wait> Fire()
    {
        double pressed = Clock.Time;
        for (int wave = 0; wave < attr.MultiFirePerTarget; wave++)
        {
            if (wave > 0)
                yield return attr.MultiFireDuration;
            // The time since the press is taken off each reload, so that the rounds are due
            // together: with a cd of 10, a round taken after 0.5 s gets 9.5.
            SceneObject rail = TakeRound(attr.cd - (float)(Clock.Time - pressed)) ?? Rails[^1];
            Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
            for (int i = 0; i < targets.Count; i++)
                Launch(rail, targets[i]);
            if (targets.Count == 0)
                Launch(rail, null);
        }
        // what is left was for other planes; all of them come back together
        while (TakeRound(attr.cd - (float)(Clock.Time - pressed)) is not null) { }
    }
}

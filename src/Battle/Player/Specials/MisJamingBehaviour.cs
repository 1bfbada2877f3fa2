/*
 * Spends a round to broadcast the jamming together with the plane's object, then adds the tip, the
 * sound and the effect.
 */
namespace Saltwing.Battle;

/// <summary>A jammer that makes all missiles lose the plane as their target.</summary>
public sealed class MisJamingBehaviour : SpecialWeaponBehaviourBase
{
    /// <summary>
    /// Carried only sets the number of nodes below the wings. The magazine stays the single-round
    /// one made by Hang, so one press leaves nothing ready until the reload is over.
    /// </summary>
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.MisJamingAttr), SpecialWeaponType.MisJaming) { Carried = static _ => 2 };

    Configs.MisJamingAttrData row = null!;

    public override bool Helps(bool chased, bool prey) => chased && Magazine.Ready > 0;

    public override void DoAction()
    {
        if (!PlayerPlaneGenReady.Instance.IsFinished || Magazine.Take(Reload(row.cooldown)) < 0)
            return;
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        Messenger.BroadcastEvent(Constant.MSG_MissileJamming, Plane.Object);
        Tip.Show("battle/tip/jamming");
        Messenger.Tell(new Heard(SoundKey.Jamming));
        BurstMgr.Instance.MisJamingEffect(Plane.modelRoot);
    }

    protected override bool LoadSpecialData() => (row = MisJamingAttrMgr.Instance.GetById(Mount.Id)!) is not null;
}

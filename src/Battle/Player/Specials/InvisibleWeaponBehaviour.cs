/*
 * Hides the plane for two independent reasons. Boosting adds Flight through OnFlight and the timer
 * in CloakWeapon, while a press spends a round and adds Button until shownAt. When one reason
 * ends, the other can still keep the plane hidden.
 */
namespace Saltwing.Battle;

/// <summary>Ghost skin: hides the plane after a long boost, or for a while when its button is pressed.</summary>
public sealed class InvisibleWeaponBehaviour : CloakWeapon
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.InvisibleWeapon), SpecialWeaponType.UpSpeedInvisible) { Hides = true };

    Configs.InvisibleWeaponData row = null!;
    double shownAt;

    public override bool Helps(bool chased, bool prey) => chased && !IsHidden && Magazine.Ready > 0;

    public override void DoAction()
    {
        // Take comes last, so a press that is refused for another reason spends no round.
        if (!PlayerPlaneGenReady.Instance.IsFinished || IsHidden || Magazine.Take(Reload(row.cooldown)) < 0)
            return;
        shownAt = Clock.Time + row.activeTime;
        Messenger.Tell(new Heard(SoundKey.Cloak));
        GoInvisible(Hidden.Button);
    }

    protected override bool LoadSpecialData()
    {
        if (InvisibleWeaponMgr.Instance.GetById(Mount.Id) is not { } found)
            return false;
        row = found;
        FlownTime = row.boostTime;
        Plane.speedCtrl.upSpeedStateChgCallback += OnFlight;
        return true;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        // The reason is tested as well as the time, because a shot clears Button but leaves
        // shownAt as it was.
        if ((Reasons & Hidden.Button) != 0 && Clock.Time >= shownAt)
            GoVisible(Hidden.Button);
    }
}

/*
 * Releases flares in pairs at the press of a button. DoAction takes one round from the magazine
 * and begins a salvo; OnUpdate advances it, and each due step calls Release for one pair.
 * LoadSpecialData must have succeeded first, because it sets the row and creates the salvo runner.
 */
namespace Saltwing.Battle;

/// <summary>Sent when a plane has released a pair of flares.</summary>
/// <param name="Ways">their common velocity, and the drift of the left and the right one</param>
public readonly record struct FlaresReleased(PlaneBehaviour Plane, (Vector3 Ahead, Vector3 Left, Vector3 Right) Ways, Vector3 Left, Vector3 Right,
    float FlyTime, float LureRange);

/// <summary>Flares, which distract missiles. They are released in pairs.</summary>
public sealed class FlameMisBehaviour : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(typeof(Configs.FlameMisAttr), SpecialWeaponType.FlameMis);

    Configs.FlameMisAttrData row = null!;
    Salvos? salvos;

    public override bool Helps(bool chased, bool prey) => chased && Magazine.Ready > 0;

    public override void DoAction()
    {
        if (!PlayerPlaneGenReady.Instance.IsFinished)
            return;
        // One round pays for the whole salvo. The division drops a remainder: a count of 5 gives 2
        // pairs, so 4 flares.
        if (Magazine.Take(Reload(row.cooldown)) >= 0)
            salvos!.Begin(Clock, row.count / 2);
    }

    protected override bool LoadSpecialData()
    {
        if (FlameMisDataMgr.Instance.GetById(Mount.Id) is not { } found)
            return false;
        row = found;
        salvos = new Salvos(row.gap, _ => Release());
        return true;
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        salvos?.Step(Clock);
    }

    void Release()
    {
        // CloakWeapon answers this event by clearing its reasons, so each pair also reveals a
        // hidden plane.
        Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
        var (ahead, left, right) = Plane.playerControl.DirSpeed();
        Plane.FireFlameTracer(Mount.Left.Position, Plane.Object.Rotation, ahead, left, row.flyTime, row.lureRange);
        Plane.FireFlameTracer(Mount.Right.Position, Plane.Object.Rotation, ahead, right, row.flyTime, row.lureRange);
        Messenger.Tell(new Heard(SoundKey.Flare));
        Messenger.Tell(new FlaresReleased(Plane, (ahead, left, right), Mount.Left.Position, Mount.Right.Position, row.flyTime, row.lureRange));
    }
}

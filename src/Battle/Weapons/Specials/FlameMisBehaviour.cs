/*
 * Releases flares in pairs when the player uses the weapon. Init must first find the row of
 * settings, which the other methods read without a check. DoAction takes a load from the magazine
 * and starts Release, which drops one pair per step, announces it and waits for the gap.
 */
namespace Saltwing.Battle;

/// <summary>A pair of flares has left a plane.</summary>
/// <param name="Ways">their common velocity, and how the left and the right one drift</param>
public readonly record struct FlaresReleased(PlaneBehaviour Plane, Vector3[] Ways, Vector3 Left, Vector3 Right, float FlyTime, float LureRange);

/// <summary>Flares: pairs of bright lies that missiles believe.</summary>
public sealed class FlameMisBehaviour : SpecialWeaponBehaviourBase
{
    public static readonly SpecialWeaponKind Kind = new(SpecialWeaponType.FlameMis);

    Configs.FlameMisAttrData row = null!;

    /// <summary>Called after every press; the tutorial waits for it.</summary>
    public Action? flameMissileCallback { get; set; }

    public override bool Helps(bool chased, bool prey) => chased && Magazine.Ready > 0;

    public override void DoAction()
    {
        if (!PlayerPlaneGenReady.inst.IsFinished)
            return;
        if (Magazine.Take(Reload(row.cooldown)) >= 0)
            Run(Release());
        // Also runs when the magazine had nothing to give, but not when the plane is not ready
        // yet.
        flameMissileCallback?.Invoke();
    }

    protected override bool Init()
    {
        if (FlameMisDataMgr.GetInst().GetById(Mount.Id) is not { } found)
            return false;
        row = found;
        return true;
    }

    IEnumerator<Wait> Release()
    {
        // The count is of single flares: 6 gives three pairs, 7 also three, and 1 none.
        for (int pairs = row.count / 2; pairs > 0; pairs--)
        {
            Messenger.BroadcastEvent(FightConst.PLAYER_WEAPON_FIRED);
            // Asked again for each pair, so that later pairs get the plane's velocity at their own
            // release. Entry 0 is shared, 1 is the left drift and 2 the right.
            Vector3[] ways = Plane.playerControl.DirSpeed();
            Drop(Mount.Left, ways[0], ways[1]);
            Drop(Mount.Right, ways[0], ways[2]);
            Messenger.Tell(new Heard(SoundKey.Flare));
            Messenger.Tell(new FlaresReleased(Plane, ways, Mount.Left.Position, Mount.Right.Position, row.flyTime, row.lureRange));
            yield return row.gap;
        }
    }

    void Drop(SceneObject from, Vector3 velocity, Vector3 aside) =>
        ObjectPoolMgr.inst.Pools[FightConst.POOL_FLAME_MISSILE].Spawn(from.Position, Plane.Object.Rotation).Get<FlameMissileTracer>()!
            .BeginMove(Plane.camp, velocity, aside, row.flyTime, row.lureRange);
}

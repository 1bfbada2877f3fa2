/*
 * Hangs weapon models on the named points of a plane's model and takes them off again. Both ways
 * of hanging empty a point through Clear first, so calling them again replaces the weapon instead
 * of stacking a second one. Points that the model lacks are skipped. Removing a special weapon
 * also resets the hangar's record of it, whereas hanging one changes only the model.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The arms of planes that are only looked at.</summary>
public static partial class PlaneOutSideCtrl
{
    static readonly Vector3 shortened = new(1f, 1f, 0.857f);

    /// <summary>In place of what hung there before.</summary>
    public static void MountMissiles(SceneObject model, string missileId)
    {
        UnmountMissiles(model);
        foreach (string point in (string[])[PlaneParts.MissileLeft, PlaneParts.MissileRight])
        {
            if (model.FindDeep(point) is not { } place)
                continue;
            // Made anew for each wing, since one object can have only one parent. An unknown id is
            // logged and leaves the wing empty.
            if (CreateMissileModel(missileId) is { } missile)
            {
                missile.SetParent(place, keepWorldPose: false);
                missile.LocalScale = shortened;
            }
            else
            {
                MyDebug.Debug.LogError($"there is no missile {missileId} to hang below a wing");
            }
        }
    }

    public static void UnmountMissiles(SceneObject model)
    {
        Clear(model.FindDeep(PlaneParts.MissileLeft));
        Clear(model.FindDeep(PlaneParts.MissileRight));
    }

    /// <summary>Hangs a special weapon below both wings.</summary>
    public static void SetupSpecialWeapon(string specialId, SceneObject model, int position)
    {
        foreach (char side in "AB")
        {
            SceneObject? place = model.FindDeep(PlaneParts.Special(position, side));
            Clear(place);
            // A weapon without a row or a model name hangs nothing, but the old one is already
            // gone by then.
            if (place is not null && SpecialWeaponMgr.GetInst().tableData.Find(specialId) is { model.Length: > 0 } row)
                Templates.Create(ResPaths.WeaponMount + row.model, place);
        }
    }

    public static void UnmountSpecialWeapon(string planeId, SceneObject model, int position)
    {
        Clear(model.FindDeep(PlaneParts.Special(position, 'A')));
        Clear(model.FindDeep(PlaneParts.Special(position, 'B')));
        if (!HangerPlaneMgr.Exist || !HangerPlaneMgr.inst.hangerSpeWeapons.TryGetValue(planeId, out HangarSpecialWeapon? mounted))
            return;
        // Any position other than 2 resets the first slot.
        if (position == 2)
            mounted.pos2ID = 0;
        else
            mounted.pos1ID = 0;
    }

    public static SceneObject? CreateMissileModel(string missileId) => Named(FightConst.PATH_MISSILE_MODEL, missileId);

    public static SceneObject? CreateCannonModel(string cannonId) => Named(FightConst.PATH_CANNON_MODEL, cannonId);

    static SceneObject? Named(string path, string id)
    {
        SceneObject? made = Templates.Create(path + id);
        // The copy bears the bare id as its name, without the path.
        if (made is not null)
            made.Name = id;
        return made;
    }

    static void Clear(SceneObject? place)
    {
        // Accepts null, so callers can pass on the result of FindDeep unchecked. The loop relies
        // on Destroy taking the child out of Children at once.
        while (place is { Children.Count: > 0 })
            place.Children[^1].Destroy();
    }
}

using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Models of weapons below the wings, in battle and in the hangar.</summary>
public static partial class PlaneOutSideCtrl
{
    static readonly Vector3 shortened = new(1f, 1f, 0.857f);

    /// <summary>Replaces the missiles below the wings.</summary>
    public static void MountMissiles(SceneObject model, string missileId)
    {
        UnmountMissiles(model);
        MountMissiles(((string[])[PlaneParts.MissileLeft, PlaneParts.MissileRight]).Select(model.FindDeep).OfType<SceneObject>(), missileId);
    }

    public static void MountMissiles(IEnumerable<SceneObject> rails, string missileId)
    {
        foreach (SceneObject rail in rails)
        {
            Clear(rail);
            if (CreateMissileModel(missileId) is not { } missile)
                continue;
            missile.SetParent(rail, keepWorldPose: false);
            missile.LocalScale = shortened;
        }
    }

    public static void UnmountMissiles(SceneObject model)
    {
        Clear(model.FindDeep(PlaneParts.MissileLeft));
        Clear(model.FindDeep(PlaneParts.MissileRight));
    }

    /// <summary>Shows a special weapon on a plane outside of battles, for instance in the hangar.</summary>
    /// <param name="missileId">id of the plane's ordinary missile</param>
    public static void SetupSpecialWeapon(string specialId, SceneObject model, int position, string missileId)
    {
        UnmountSpecialWeapon(model, position);
        if (SpecialWeaponMgr.Instance.tableData.Find(specialId) is not { } row || SpecialWeapons.KindOf(row) is not { } kind)
            return;
        var (left, right) = kind.Hardpoints(model, position);
        MountModel(row, left, right, [.. Racks.Hang(left, right, kind.Carried(specialId))], missileId);
    }

    /// <summary>Shows the mounts of a special weapon and the weapons on them.</summary>
    /// <param name="missileId">id of the plane's ordinary missile, which mounts for additional missiles carry</param>
    public static void MountModel(Configs.SpecialWeaponData row, SceneObject left, SceneObject right, IReadOnlyList<SceneObject> rails, string missileId)
    {
        AttachModel(row, left);
        if (right != left)
            AttachModel(row, right);
        if (row.modelIndex == 0)
            MountMissiles(rails, missileId);
        else
        {
            foreach (SceneObject rail in rails)
                SpecialModels.Get(row.modelIndex).Place(rail);
        }
    }

    static void AttachModel(Configs.SpecialWeaponData row, SceneObject hardpoint)
    {
        if (row.model.Length > 0)
            Templates.Create(ResPaths.WeaponMount + row.model, hardpoint);
    }

    static void UnmountSpecialWeapon(SceneObject model, int position)
    {
        foreach (char side in "ABC")
            Clear(model.FindDeep(PlaneParts.Special(position, side)));
    }

    public static SceneObject? CreateMissileModel(string missileId) => Named(FightConst.PATH_MISSILE_MODEL, missileId);

    public static SceneObject? CreateCannonModel(string cannonId) => Named(FightConst.PATH_CANNON_MODEL, cannonId);

    static SceneObject? Named(string path, string id)
    {
        SceneObject? made = Templates.Create(path + id);
        if (made is not null)
            made.Name = id;
        return made;
    }

    static void Clear(SceneObject? place)
    {
        while (place is { Children.Count: > 0 })
            place.Children[^1].Destroy();
    }
}

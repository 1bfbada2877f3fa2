namespace Saltwing.Battle;

/// <summary>A kind of special weapon: the table with its values, the types that it implements, and how it is mounted on the plane.</summary>
public sealed record SpecialWeaponKind(Type Table, params SpecialWeaponType[] Types)
{
    /// <summary>Number of rounds below the wings, by table id.</summary>
    public Func<string, int> Carried { get; init; } = static _ => 0;

    /// <summary>True for a weapon that can hide the plane. The hangar shows the effect on the plane itself.</summary>
    public bool Hides { get; init; }

    /// <summary>Name of the single point that the weapon hangs from, or null for the two hardpoints of its slot.</summary>
    public string? Point { get; init; }

    /// <summary>The left and the right hardpoint. Both are the same for a weapon in the middle.</summary>
    public (SceneObject, SceneObject) Hardpoints(SceneObject model, int slot)
    {
        if (Point is null)
            return (Find(model, PlaneParts.Special(slot, 'A')), Find(model, PlaneParts.Special(slot, 'B')));
        SceneObject middle = Find(model, PlaneParts.Special(slot, 'C'), Point);
        return (middle, middle);
    }

    static SceneObject Find(SceneObject model, string name, string? below = null) =>
        model.FindDeep(name) ?? new SceneObject(name, below is null ? model : Find(model, below));
}

/// <summary>All kinds of special weapons, collected from their classes.</summary>
public static class SpecialWeapons
{
    static readonly Dictionary<SpecialWeaponType, (SpecialWeaponKind Kind, Type Behaviour)> kinds =
        Kinds.Below<SpecialWeaponKind>(typeof(SpecialWeaponBehaviourBase)).SelectMany(static found => found.Kind.Types,
            static (found, type) => (type, found)).ToDictionary();

    public static SpecialWeaponKind? KindOf(Configs.SpecialWeaponData row) => Find(row)?.Kind;

    /// <summary>Mounts a special weapon on the plane. If the tables do not have it, logs an error and returns null.</summary>
    public static SpecialWeaponBehaviourBase? Mount(MyPlaneBehaviour plane, int id, int slot)
    {
        if (SpecialWeaponMgr.Instance.GetById(id) is { } row && Find(row) is var (kind, behaviour))
        {
            var (left, right) = kind.Hardpoints(plane.modelRoot, slot);
            SpecialWeaponBehaviourBase special = plane.Object.Add((SpecialWeaponBehaviourBase)Activator.CreateInstance(behaviour)!);
            if (special.Hang(new SpecialMount(row, plane, slot, left, right)))
                return special;
            special.Destroy();
        }
        Log.Error($"there is no special weapon {id}");
        return null;
    }

    static (SpecialWeaponKind Kind, Type Behaviour)? Find(Configs.SpecialWeaponData row) =>
        Enum.TryParse(row.weaponType, out SpecialWeaponType type) && kinds.TryGetValue(type, out var found) ? found : null;
}

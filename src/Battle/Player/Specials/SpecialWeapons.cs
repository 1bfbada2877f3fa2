namespace Saltwing.Battle;

/// <summary>One kind of special weapon: which types of the tables it serves, and what of it hangs on the plane.</summary>
public sealed record SpecialWeaponKind(params SpecialWeaponType[] Types)
{
    /// <summary>How many rounds hang below the wings, by its number in the tables.</summary>
    public Func<string, int> Carried { get; init; } = static _ => 0;

    /// <summary>The plane's colour shows it.</summary>
    public bool Hides { get; init; }

    /// <summary>The one point that it hangs from; without it, the two hardpoints of its slot.</summary>
    public string? Point { get; init; }

    /// <summary>Left and right; the same for what hangs in the middle.</summary>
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

/// <summary>All kinds of special weapons, each found in the class that is it.</summary>
public static class SpecialWeapons
{
    static readonly Dictionary<SpecialWeaponType, (SpecialWeaponKind Kind, Type Behaviour)> kinds =
        Kinds.Below<SpecialWeaponKind>(typeof(SpecialWeaponBehaviourBase)).SelectMany(static found => found.Kind.Types,
            static (found, type) => (type, found)).ToDictionary();

    public static SpecialWeaponKind? KindOf(Configs.SpecialWeaponData row) => Find(row)?.Kind;

    /// <summary>Hangs one below the wings; nothing, and a line in the log, when the tables do not know it.</summary>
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

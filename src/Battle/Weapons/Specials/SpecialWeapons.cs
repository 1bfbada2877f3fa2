using System.Reflection;

namespace Saltwing.Battle;

/// <summary>One kind of special weapon: which types of the tables it serves.</summary>
public sealed record SpecialWeaponKind(params SpecialWeaponType[] Types);

/// <summary>All kinds of special weapons, each found in the class that is it.</summary>
public static class SpecialWeapons
{
    static readonly Dictionary<SpecialWeaponType, Type> kinds = typeof(SpecialWeapons).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(SpecialWeaponBehaviourBase)) && !type.IsAbstract)
        .SelectMany(static type => Of(type).Types, static (type, kind) => (kind, type)).ToDictionary();

    /// <summary>Hangs one below the wings; nothing, and a line in the log, when the tables do not know it.</summary>
    public static SpecialWeaponBehaviourBase? Mount(MyPlaneBehaviour plane, int id, int slot)
    {
        if (SpecialWeaponMgr.GetInst().GetById(id) is { } row && Enum.TryParse(row.weaponType, out SpecialWeaponType type)
            && kinds.TryGetValue(type, out Type? kind))
        {
            var special = plane.Object.Add((SpecialWeaponBehaviourBase)Activator.CreateInstance(kind)!);
            if (special.Hang(new SpecialMount(row, plane, slot, Hardpoint(plane, slot, 'A'), Hardpoint(plane, slot, 'B'))))
                return special;
            special.Destroy();
        }
        MyDebug.Debug.LogError($"there is no special weapon {id}");
        return null;
    }

    static SceneObject Hardpoint(MyPlaneBehaviour plane, int slot, char side)
    {
        string name = PlaneParts.Special(slot, side);
        return plane.modelRoot.FindDeep(name) ?? new SceneObject(name, plane.modelRoot);
    }

    static SpecialWeaponKind Of(Type special) => special.GetField("Kind", BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)?.GetValue(null) as SpecialWeaponKind
        ?? throw new InvalidOperationException($"{special.Name} does not say which special weapons it is");
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A value, compared with the one that it would replace.</summary>
/// <param name="Change">difference between the two, or empty if there is none</param>
/// <param name="Better">positive for a gain, negative for a loss</param>
readonly record struct ValueRow(string Title, string Text, string Change, float Better, float Share, float Before)
{
    public bool HasBar => Share > 0f || Before > 0f;

    /// <summary>A value without a bar.</summary>
    public static ValueRow Plain(string title, string text) => new(title, text, "", 0f, 0f, 0f);
}

/// <summary>Rows that compare values. Gains are green, losses red.</summary>
static class ValueRows
{
    public static readonly string[] OfPlanes =
        [PAttrType.Hp, PAttrType.Speed, PAttrType.RotateSpeed, PAttrType.Energy, PAttrType.Damage, PAttrType.CannonDamage];
    public static readonly string[] OfMissiles = [PAttrType.Damage, PAttrType.LockSpeed, PAttrType.MissileFireRate, PAttrType.LockRange];
    public static readonly string[] OfCannons = [PAttrType.CannonDamage, PAttrType.CannonFireRate, PAttrType.CannonRange];

    /// <summary>Smaller differences are not shown.</summary>
    const float Slight = 0.05f;

    /// <summary>Formats a number with one decimal, or without decimals from 100 on.</summary>
    public static string Number(float value) => value.ToString(MathF.Abs(value) < 100f ? "#,0.#" : "N0", CultureInfo.InvariantCulture);

    /// <summary>Formats a difference with its sign.</summary>
    public static string Difference(float value, string unit = "") => (value < 0f ? "−" : "+") + Number(MathF.Abs(value)) + unit;

    /// <param name="other">the plane to compare with</param>
    public static List<ValueRow> Plane(int plane, int other) => [.. OfPlanes.Select(key =>
    {
        MenuPropertyCfg.MenuPro now = MenuPropertyCfg.GetPro(Digits.Of(plane), key), before = MenuPropertyCfg.GetPro(Digits.Of(other), key);
        return Row(Utils.LocalizeWithPrefix(key), now.v, before.v, now.p, before.p);
    })];

    /// <summary>Values of a weapon on a plane. Rates are converted to seconds, such as the time between two shots.</summary>
    public static List<ValueRow> Weapon(int plane, int weapon, int other)
    {
        bool missile = WeaponAttrMgr.Instance.GetAttr(Digits.Of(weapon)).weaponType == WeaponType.Missile;
        // without a weapon of this type in the loadout there is nothing to compare with
        other = WeaponAttrMgr.Instance.Find(other) is null ? weapon : other;
        return [.. (missile ? OfMissiles : OfCannons).Select(key =>
        {
            MenuPropertyCfg.MenuPro now = MenuPropertyCfg.GetCannonPro(Digits.Of(weapon), key), before = MenuPropertyCfg.GetCannonPro(Digits.Of(other), key);
            if (key is not (PAttrType.LockSpeed or PAttrType.MissileFireRate or PAttrType.CannonFireRate))
                return Row(Utils.LocalizeWithPrefix(key), now.v, before.v, now.p, before.p);
            float seconds = Seconds(plane, weapon, key), was = Seconds(plane, other, key);
            return Row(I18n.Translate("hangar/seconds/" + key), seconds, was, now.p, before.p, I18n.Translate("hangar/second")) with { Better = was - seconds };
        })];
    }

    public static void Show(this UiList list, IReadOnlyList<ValueRow> rows)
    {
        bool compares = rows.Any(static row => row.Change.Length > 0);
        list.ItemRenderer = (index, item) => ((Basics.HangarMainEntryCom)item).SetData(rows[index], compares);
        list.ItemCount = rows.Count;
    }

    static ValueRow Row(string title, float now, float before, float share, float shareBefore, string unit = "")
    {
        float change = now - before;
        return new(title, Number(now) + unit, MathF.Abs(change) < Slight ? "" : Difference(change, unit), change, share, shareBefore);
    }

    static float Seconds(int plane, int weapon, string key)
    {
        var sums = new PlayerPlaneAttribute(Digits.Of(plane), pvp: false);
        sums.SetWeapon(Digits.Of(weapon));
        return sums.GetAttribute(key, withWeapon: true) is > 0f and var pace ? 1f / pace : 0f;
    }
}

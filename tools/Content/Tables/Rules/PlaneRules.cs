/*
 * Checks planes, their attributes and what their levels give. Catalogue tests each plane's links
 * to skins and further tables, Attributes adds up base, plane and weapon values, and Mastery tests
 * the experience per level and the rows of planeMaster, with CheckGifts for what one plane
 * receives. Hangar selects the planes with showInHangar set and also serves PartRules.Chips, while
 * the part levels come from PartRules.Levels. The methods share only constant lists, so their
 * order is free.
 */
using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class PlaneRules
{
    /// <summary>Attributes that are used as divisors. Their sum must be above 0 for every plane with every weapon.</summary>
    static readonly string[] above =
    [
        PAttrType.Hp, PAttrType.RotateSpeed, PAttrType.Speed, PAttrType.SpeedChange, PAttrType.Energy, PAttrType.ManoeuvreScale,
        PAttrType.ReloadSpeed, PAttrType.MissileFireRate, PAttrType.LockSpeed, PAttrType.MissileSpeed, PAttrType.MissileLifeTime,
        PAttrType.CannonDuration, PAttrType.CannonFireRate, PAttrType.CannonRange, PAttrType.CannonBulletSpeed, PAttrType.CannonFrequency,
    ];

    static readonly string[] shares = [PAttrType.CannonDamageReduce, PAttrType.MissileDamageReduce, PAttrType.Interference];

    public static IEnumerable<(RowCheck Line, Configs.PlaneCodeData Plane)> Hangar(TableCheck check) =>
        check.Each(check.Table<Configs.PlaneCode>()).Where(row => row.Row.showInHangar == 1);

    public static void Catalogue(TableCheck check)
    {
        Configs.PlaneSkin skins = check.Table<Configs.PlaneSkin>();
        Configs.PlaneCode planes = check.Table<Configs.PlaneCode>();
        foreach (var (line, plane) in check.Each(planes))
        {
            bool armed = plane.missileId.Length > 0 && plane.cannonId.Length > 0;
            line.Needs(plane.model.Length > 0, "model", "is missing");
            line.Needs(skins.Find(plane.defaultSkinId)?.planeId == plane.id, "defaultSkinId", "belongs to another plane");
            line.Needs(check.Has<Configs.PlayerPlaneCustomAttr>(plane.id), "id", "PlayerPlaneCustomAttr has no row for it");
            line.Needs(armed == (plane.planeType == (int)PlaneType.Fighter), "planeType", "fighters carry a missile and a cannon, transports neither");
        }
        // These rules apply only to planes in the hangar. PartRules.CheckPlan relies on the first
        // two, since it returns without a report when the plan or the part levels are missing.
        foreach (var (line, plane) in Hangar(check))
        {
            line.Needs(check.Has<Configs.ChipPlan>(plane.chipPlanId), "chipPlanId", "a plane of the hangar has a plan");
            line.Needs(PartRules.Levels(check, plane).Any(), "id", "PlaneUpGrade has no rows for it");
            line.Needs(plane.hangarOffset.Length == 3, "hangarOffset", "write x, y, z");
        }
        foreach (var (line, row) in check.Each(check.Table<Configs.PlayerPlaneSetting>()))
            line.Needs(row is { cameraTuning.Length: 3, cameraOffset.Length: 2 }, "cameraOffset", "3 values tune the camera, 2 place it");

        Configs.PlaneSkinData? guide = skins.Find(Rows.FirstPaint);
        check.Needs<Configs.PlaneSkin>(guide is not null && planes.Find(guide.planeId)?.defaultSkinId != Rows.FirstPaint,
            $"the guide of the hangar shows skin {Rows.FirstPaint}: it exists and is no default");
    }

    public static void Attributes(TableCheck check)
    {
        check.Needs<Configs.PlaneBasicAttr>(check.Table<Configs.PlaneBasicAttr>().mDataList.Count == 1, "has exactly one row");
        check.Needs<Configs.PlayerPlaneCustomAttr>(check.Has<Configs.PlayerPlaneCustomAttr>("default"), "the row \"default\" is missing");
        AttributeRow basic = check.Table<Configs.PlaneBasicAttr>().First!;
        foreach (string? key in PAttrType.All.Where(key => key != PAttrType.Spare1))
            check.Needs<Configs.PlaneBasicAttr>(basic.Values.ContainsKey(key), $"column {key} is missing");

        WeaponAttribute[] weapons = [.. check.Table<Configs.CannonAttr>().mDataMap.Values, .. check.Table<Configs.MissileAttr>().mDataMap.Values];
        foreach (var (line, plane) in check.Each(check.Table<Configs.PlayerPlaneCustomAttr>()))
        {
            foreach (string? key in above)
            {
                // each kind of weapon has its own columns, and only weapons with this column add to the sum
                float weakest = weapons.Where(weapon => weapon.Values.ContainsKey(key)).Select(weapon => weapon.GetValue(key)).DefaultIfEmpty().Min();
                // The lowest weapon value is the worst case, and it is 0 when no weapon has the
                // column. With base 1, plane -0.5 and weapons of 0.2 and -0.4 the sum is about 0.1
                // and passes; a sum of exactly 0 fails.
                float sum = basic.GetValue(key) + plane.GetValue(key) + weakest;
                line.Needs(sum > 0, key, $"with base and weapon the sum is {sum}; it must be above 0");
            }
            foreach (string? key in shares)
                line.Needs(basic.GetValue(key) + plane.GetValue(key) < 1, key, "is a share: with the base value it stays below 1");
        }
    }

    public static void Mastery(TableCheck check)
    {
        int highest = check.Table<Configs.parameter>().Get(parameterMagr.HighestPlaneLevel).value;
        check.Complete<Configs.planeLv>(1, highest, "every plane level has one");
        foreach (var (line, row) in check.Each(check.Table<Configs.planeLv>()))
        {
            int[] classes = [row.exp1, row.exp2, row.exp3, row.exp4, row.exp5, row.exp6, row.exp7, row.exp8, row.exp9, row.exp10];
            // Min tests all ten classes at once. The highest level is exempt, having no level
            // after it to earn.
            line.Needs(row.id >= highest || classes.Min() > 0, "exp1", "below the highest level every class needs experience");
        }

        Configs.planeMaster gifts = check.Table<Configs.planeMaster>();
        foreach (var (line, gift) in check.Each(gifts))
        {
            Type? table = TableOf(gift.giveType);
            // Integer division drops the last digit, the number: 12031 / 10 is 1203, which is
            // plane 12 at level 3.
            line.Needs(gift.id / 10 == gift.planeId * 100 + gift.needLevel, "needLevel", "the id is plane × 1000 + level × 10 + number");
            line.Needs(table is null || check.Has(table, gift.giveValue), "giveValue", $"{table?.Name} has no row {gift.giveValue}");
            line.Needs(gift.giveType != 5 || gift.giveNum > 0, "giveNum", "an item needs a number above 0");
        }
        foreach (var (line, plane) in Hangar(check))
        {
            // The key is built as text with a level of two digits: plane 12 at level 3 gives
            // 12031. Level 1 is left to CheckGifts, which wants gifts of kinds 1 and 2 there.
            for (int level = 2; level <= highest; level++)
                line.Needs(gifts.Find($"{plane.id}{level:00}1") is not null, "id", $"planeMaster has no first row for its level {level}");
            CheckGifts(check, line, plane, [.. gifts.mDataMap.Values.Where(row => row.planeId.ToString() == plane.id)]);
        }
    }

    /// <summary>
    /// Finds the table whose rows a gift's giveValue names. Kind 4 has none because its value is a
    /// part level, as CheckGifts reads it; for this and unlisted kinds, null makes Mastery skip the
    /// lookup.
    /// </summary>
    static Type? TableOf(int giveType) => giveType switch
    {
        1 => typeof(Configs.SpecialWeapon),
        2 => typeof(Configs.ManeuverAction),
        3 => typeof(Configs.PlaneSkin),
        5 => typeof(Configs.item),
        _ => null,
    };

    static void CheckGifts(TableCheck check, RowCheck line, Configs.PlaneCodeData plane, Configs.planeMasterData[] gifts)
    {
        // Pairs of kind and smallest number: two gifts of kind 1 and four of kind 2, with at least
        // one of each kind at level 1.
        foreach (var (type, number) in (ReadOnlySpan<(int, int)>)[(1, 2), (2, 4)])
        {
            Configs.planeMasterData[] own = gifts.Where(gift => gift.giveType == type).ToArray();
            line.Needs(own.Length >= number && own.Any(gift => gift.needLevel == 1), "id",
                $"planeMaster gives it fewer than {number} of kind {type}, or none at level 1");
        }
        // Sorting by part level and pairing each gift with its neighbour shows a drop in
        // needLevel: 2, 5, 4 gives the pairs (2, 5) and (5, 4), and the second fails. Equal levels
        // pass, and so do fewer than two gifts, which make no pairs.
        Configs.planeMasterData[] caps = gifts.Where(gift => gift.giveType == 4).OrderBy(gift => gift.giveValue).ToArray();
        line.Needs(caps.Zip(caps.Skip(1)).All(pair => pair.First.needLevel <= pair.Second.needLevel), "id",
            "planeMaster opens a higher part level before a lower one");
        // Part level 0 needs no gift, so only the levels above it must be named.
        foreach (int level in PartRules.Levels(check, plane).Select(row => row.Level).Where(level => level > 0))
            line.Needs(caps.Any(cap => cap.giveValue == level), "id", $"planeMaster does not name part level {level}, so it would be free at once");
    }
}

using Saltwing.Tables;

namespace Saltwing.Content.Tables.Rules;

static class PlaneRules
{
    const int GuideSkin = 6001203;

    /// <summary>Something divides by these, so their sum stays above 0 for every plane with every weapon.</summary>
    static readonly string[] above =
    [
        PAttrType.MissileFireRate, PAttrType.LockSpeed, PAttrType.MissileSpeed, PAttrType.MissileLifeTime, PAttrType.CannonDuration, PAttrType.CannonFireRate,
        PAttrType.CannonRange, PAttrType.CannonBulletSpeed, PAttrType.CannonFrequency, PAttrType.Speed, PAttrType.SpeedChange, PAttrType.ManoeuvreScale,
        PAttrType.ReloadSpeed, PAttrType.Hp, PAttrType.RotateSpeed, PAttrType.Energy,
    ];

    static readonly string[] shares = [PAttrType.CannonDamageReduce, PAttrType.MissileDamageReduce, PAttrType.Interference];

    public static IEnumerable<Configs.PlaneCodeData> Hangar(TableCheck check) =>
        check.Table<Configs.PlaneCode>().mDataMap.Values.Where(plane => plane.showInHangar == 1);

    public static void Catalogue(TableCheck check)
    {
        foreach (var (id, plane) in check.Table<Configs.PlaneCode>().mDataMap)
        {
            check.That<Configs.PlaneCode>(plane.model.Length > 0, id, "model", "is missing");
            check.That<Configs.PlaneCode>(check.Table<Configs.PlaneSkin>().Find(plane.defaultSkinId)?.planeId == id, id, "defaultSkinId", "belongs to another plane");
            check.That<Configs.PlaneCode>(check.Has<Configs.PlayerPlaneCustomAttr>(id), id, "id", "PlayerPlaneCustomAttr has no row for it");
            var armed = plane.missileId.Length > 0 && plane.cannonId.Length > 0;
            check.That<Configs.PlaneCode>(armed == (plane.planeType == (int)PlaneType.Fighter), id, "planeType", "fighters carry a missile and a cannon, transports neither");
        }
        foreach (var plane in Hangar(check))
        {
            check.That<Configs.PlaneCode>(check.Has<Configs.ChipPlan>(plane.chipPlanId), plane.id, "chipPlanId", "a plane of the hangar has a plan");
            check.That<Configs.PlaneCode>(check.Table<Configs.PlaneUpGrade>().mDataMap.Values.Any(row => row.PlaneId.ToString() == plane.id), plane.id, "id", "PlaneUpGrade has no rows for it");
            check.That<Configs.PlaneCode>(plane.hangarOffset.Length == 3, plane.id, "hangarOffset", "write x, y, z");
        }
        var guide = check.Table<Configs.PlaneSkin>().Find(GuideSkin);
        check.That<Configs.PlaneSkin>(guide != null && check.Table<Configs.PlaneCode>().Get(guide.planeId).defaultSkinId != GuideSkin,
            $"the guide of the hangar shows skin {GuideSkin}: it exists and is no default");
        foreach (var (id, row) in check.Table<Configs.PlayerPlaneSetting>().mDataMap)
            check.That<Configs.PlayerPlaneSetting>(row is { cameraTuning.Length: 3, cameraOffset.Length: 2 }, id, "cameraOffset", "3 values tune the camera, 2 place it");
    }

    public static void Attributes(TableCheck check)
    {
        check.That<Configs.PlaneBasicAttr>(check.Table<Configs.PlaneBasicAttr>().mDataList.Count == 1, "has exactly one row");
        var basic = check.Table<Configs.PlaneBasicAttr>().First!;
        foreach (var key in PAttrType.All.Where(key => key != PAttrType.Spare1))
            check.That<Configs.PlaneBasicAttr>(basic.Values.ContainsKey(key), 0, key, "is missing");
        check.That<Configs.PlayerPlaneCustomAttr>(check.Has<Configs.PlayerPlaneCustomAttr>("default"), "the row \"default\" is missing");
        var cannons = check.Table<Configs.CannonAttr>().mDataMap.Values.ToArray();
        var missiles = check.Table<Configs.MissileAttr>().mDataMap.Values.ToArray();
        foreach (var (id, plane) in check.Table<Configs.PlayerPlaneCustomAttr>().mDataMap)
        {
            foreach (var key in above)
            {
                var own = basic.GetValue(key) + plane.GetValue(key);
                foreach (var weapon in cannons.Where(weapon => weapon.Values.ContainsKey(key)).Concat(missiles.Where(weapon => weapon.Values.ContainsKey(key))))
                    check.That<Configs.PlayerPlaneCustomAttr>(own + weapon.GetValue(key) > 0, id, key, $"with weapon {weapon.code} the sum is not above 0");
                if (!cannons.Concat(missiles).Any(weapon => weapon.Values.ContainsKey(key)))
                    check.That<Configs.PlayerPlaneCustomAttr>(own > 0, id, key, $"with the base value the sum is {own}; it must be above 0");
            }
            foreach (var key in shares)
                check.That<Configs.PlayerPlaneCustomAttr>(basic.GetValue(key) + plane.GetValue(key) < 1, id, key, "is a share: with the base value it stays below 1");
        }
    }

    public static void Mastery(TableCheck check)
    {
        var highest = check.Table<Configs.parameter>().Get(parameterMagr.HighestPlaneLevel).value;
        check.Complete<Configs.planeLv>(1, highest, "every plane level has one");
        foreach (var (id, row) in check.Table<Configs.planeLv>().mDataMap)
        {
            check.That<Configs.planeLv>(row.id >= highest || new[] { row.exp1, row.exp2, row.exp3, row.exp4, row.exp5, row.exp6, row.exp7, row.exp8, row.exp9, row.exp10 }.Min() > 0,
                id, "exp1", "below the highest level every class needs experience");
        }
        var rows = check.Table<Configs.planeMaster>().mDataMap;
        foreach (var (id, row) in rows)
        {
            check.That<Configs.planeMaster>(row.id / 10 == row.planeId * 100 + row.needLevel, id, "needLevel", "the id is plane × 1000 + level × 10 + number");
            var table = row.giveType switch
            {
                1 => typeof(Configs.SpecialWeapon),
                2 => typeof(Configs.ManeuverAction),
                3 => typeof(Configs.PlaneSkin),
                5 => typeof(Configs.item),
                _ => null,
            };
            check.That<Configs.planeMaster>(table == null || check.Has(table, row.giveValue), id, "giveValue", $"{table?.Name} has no row {row.giveValue}");
            check.That<Configs.planeMaster>(row.giveType != 5 || row.giveNum > 0, id, "giveNum", "how many?");
        }
        foreach (var plane in Hangar(check))
        {
            for (var level = 2; level <= highest; level++)
                check.That<Configs.PlaneCode>(rows.ContainsKey($"{plane.id}{level:00}1"), plane.id, "id", $"planeMaster has no first row for its level {level}");
            CheckGifts(check, plane, [.. rows.Values.Where(row => row.planeId.ToString() == plane.id)]);
        }
    }

    static void CheckGifts(TableCheck check, Configs.PlaneCodeData plane, Configs.planeMasterData[] gifts)
    {
        check.That<Configs.PlaneCode>(gifts.Count(gift => gift.giveType == 1) >= 2 && gifts.Count(gift => gift.giveType == 2) >= 4, plane.id, "id",
            "planeMaster gives it fewer than 2 special weapons or 4 manoeuvres");
        check.That<Configs.PlaneCode>(gifts.Any(gift => gift is { giveType: 1, needLevel: 1 }) && gifts.Any(gift => gift is { giveType: 2, needLevel: 1 }), plane.id, "id",
            "planeMaster gives it no special weapon or no manoeuvre at level 1");
        var caps = gifts.Where(gift => gift.giveType == 4).OrderBy(gift => gift.giveValue).ToArray();
        check.That<Configs.PlaneCode>(caps.Zip(caps.Skip(1)).All(pair => pair.First.needLevel <= pair.Second.needLevel), plane.id, "id", "planeMaster opens a higher part level before a lower one");
        var last = check.Table<Configs.PlaneUpGrade>().mDataMap.Values.Where(row => row.PlaneId.ToString() == plane.id).Max(row => row.Level);
        for (var level = 1; level <= last; level++)
            check.That<Configs.PlaneCode>(caps.Any(cap => cap.giveValue == level), plane.id, "id", $"planeMaster does not name part level {level}, so it would be free at once");
    }
}

namespace Saltwing.Game;

/// <summary>Planes and equipment as local records. Not used by the game.</summary>
public static partial class GameDataManager
{
    sealed class Records
    {
        public readonly List<LocalEquipData> Equipment = [];
        public readonly List<LocalPlaneData> Planes = [];
        public int Exp, Levels;
    }

    static Records Local => Session.Get<Records>();

    public static List<LocalEquipData> equipDataList => Local.Equipment;
    public static List<LocalPlaneData> planeDataList => Local.Planes;

    /// <summary>Replaces the lists by copies.</summary>
    public static void SetLocalLists(IEnumerable<BaseLocalData> equipment, IEnumerable<BaseLocalData> planes)
    {
        equipDataList.Clear();
        planeDataList.Clear();
        foreach (BaseLocalData one in equipment)
        {
            var copy = new LocalEquipData();
            copy.CopyFrom(one);
            equipDataList.Add(copy);
        }
        foreach (BaseLocalData one in planes)
        {
            var copy = new LocalPlaneData();
            copy.CopyFrom(one);
            planeDataList.Add(copy);
        }
    }

    public static BaseLocalData? FindLocalRecord(BaseVirtualData offer)
    {
        const int Plane = 3;
        IEnumerable<BaseLocalData> records = offer.Type == Plane ? planeDataList : equipDataList;
        return records.FirstOrDefault(record => record.ConfigID == offer.ConfigID);
    }

    public static void MarkEquippedPlane(BaseLocalData equipped) =>
        planeDataList.ForEach(plane => plane.State = plane.ConfigID == equipped.ConfigID);

    /// <summary>Marks the first weapon of a type that was never counted.</summary>
    public static void MarkWeaponState(int type)
    {
        const int NeverCounted = -1000;
        equipDataList.Find(weapon => weapon.Type == type && weapon.CurNum == NeverCounted)?.State = true;
    }

    /// <summary>Adds experience and converts it to levels, at the price of the player's current level.</summary>
    /// <returns>levels gained so far, and percent of the next one</returns>
    public static (int Levels, double Percent) AddPlayerExp(int gain)
    {
        Records local = Local;
        int need = LevelUpMgr.Instance.Need(basicPlayerInfo.nLevel);
        // there is nothing after the highest level
        if (need == 0)
            return (local.Levels, 0);
        local.Levels += (local.Exp + gain) / need;
        local.Exp = (local.Exp + gain) % need;
        return (local.Levels, ExpPercent(local.Exp, need));
    }

    public static double ExpPercent(int exp, int need) => 100.0 * exp / need;

    public static void AddLocalPlane(BaseVirtualData offer)
    {
        if (planeDataList.Exists(plane => plane.ConfigID == offer.ConfigID))
            return;
        var plane = new LocalPlaneData();
        plane.FromVirtual(offer);
        planeDataList.Add(plane);
    }
}

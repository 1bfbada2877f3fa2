using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Measurements;

/// <summary>
/// Time to load the texts and all tables from the built assets, as the game's first window does. Slow preparations that are only needed once have been done in
/// the background.
/// </summary>
public sealed class AllTables : Measurement
{
    public override string Name => "load all tables";
    public override string Unit => "ms";
    public override double Limit => 15;

    /// <summary>Only the first load of a process counts, because players wait for it. By its name, this measurement is the first one with tables.</summary>
    public override int Runs => 1;
    public override bool IsTriedAgain => true;

    public override double Run()
    {
        GameStart.Prepare().Wait();
        return Cpu.Time(Load);
    }

    internal static void Load()
    {
        TableSet.Use(TableSet.FromFolder(Path.Combine(Places.Root, "build", "assets")));
        I18n.Instance.Init();
        CfgDataReader.LoadAllTables();
    }
}

/// <summary>Lookups happen in every frame of a battle, so they must not allocate memory.</summary>
public sealed class TableLookups : Measurement
{
    public override string Name => "look up in tables";
    public override string Unit => "bytes";
    public override double Limit => 0;

    public override double Run()
    {
        AllTables.Load();
        Look();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            Look();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / 1000.0;
    }

    static float Look() =>
        AiPlaneAttrMgr.Instance.GetById(1)!.hp
        + WeaponAttrMgr.Instance.GetAttr(WeaponAttrMgr.FreeMissile).GetProperty(PAttrType.Damage)
        + PlayerPlaneBaseAttributeMgr.Instance.GetBaseAttr(PAttrType.Speed)
        + MapStroyCombatMgr.Instance.GetById(1011).unitCount
        + I18n.Translate("part/Wing").Length;
}

namespace Saltwing.Tables;

partial class Configs
{
    public class parameter : RowMap<parameterData>;

    public class parameterData
    {
        public int id;
        public int value;
        public string text = "";
        public string spare1 = "";
    }
}

public class parameterMagr : ConfigDataMgr<parameterMagr, Configs.parameter>
{
    public const int HighestPlaneLevel = 201;
    public const int PartLevelIcon = 206;
    public const int DaysThatWait = 302, PlaneExpADay = 303, FullShelf = 304;

    /// <summary>Initial level of all parts of a plane that is not the player's first, so that it can be used at once.</summary>
    public const int PartsOfLaterPlanes = 305;

    public const int NewName = 306;

    public const int SeasonDays = 321, SeasonDrop = 322, DesertionPoints = 323, DesertionMinutes = 324;

    public Configs.parameterData GetById(int id) => tableData.Get(id);
}

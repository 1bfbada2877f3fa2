/*
 * Reads the steps of the flying lesson from a JSON object whose property names are the step
 * numbers. Loading goes through the base class, which ends in LoadTableData; afterwards GetById
 * looks steps up by number and throws for an unknown one.
 */
using System.Globalization;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>One step of the flying lesson.</summary>
public class Map_GuideData
{
    [Shown] public string tip = "";
    public string voice = "";
    /// <summary>duration in seconds, for steps without a task for the player</summary>
    public float duration;
    public string specialOp = "";
    public float volume = 1;
}

public class Map_GuideDataMgr : OldDataMgrSlt<Map_GuideDataMgr>
{
    public Dictionary<int, Map_GuideData> steps = [];
    public int maxStep;

    public Map_GuideData GetById(int step) => steps[step];

    protected override void LoadTableData()
    {
        steps = [];
        var reader = new Utf8JsonReader(CfgDataReader.ReadConfig(Set, "Map_Guide"));
        // Consumes the opening brace, so that the loop meets property names and stops at the
        // closing brace.
        reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            int step = int.Parse(reader.GetString()!, CultureInfo.InvariantCulture);
            // Moves from the property name to its value, where ReadRow takes over.
            reader.Read();
            steps[step] = Columns.Of(typeof(Map_GuideData)).ReadRow<Map_GuideData>(ref reader, Set.Language);
        }
        maxStep = steps.Count;
    }
}

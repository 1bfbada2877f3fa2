/*
 * Checks the JSON helpers, the server's time and the rule for hostile camps. Inner and Outer are
 * sample records whose fields cover the kinds of value that the JSON helpers meet. The time tests
 * supply their own clock reading or server time, so their results do not depend on when they run.
 */
namespace Saltwing.Game.Tests;

public sealed class UtilTests : IDisposable
{
    readonly GameSession session = new(new World(new WorldOptions { Repeatable = true }));

    public void Dispose() => session.World.Dispose();

    public enum Colour { Red, Green }

    public class Inner
    {
        public int number;
        public Inner() { }
        /// <summary>
        /// The counterpart of ToString: it reads the text that ToString writes.
        /// </summary>
        public Inner(string json) => Utils.FillFromJson(this, json);
        public override string ToString() => Utils.ToJson(this);
    }

    public class Outer
    {
        public int whole = 7;
        public float part;
        public string text = "";
        public Vector3 place;
        public Quaternion turn;
        public Colour colour;
        public Inner? inner;
        public List<int> list = [];
        public Dictionary<string, Dictionary<string, float>> maps = [];
        /// <summary>
        /// Starts with a value so that reading a null must really overwrite it.
        /// </summary>
        public string[]? none = ["x"];
    }

    [Fact]
    public void RecordsComeBackFromTheirText()
    {
        var sent = new Outer
        {
            part = 0.1f, text = "a\"b\t你", place = new(1.5f, -2f, 1e-7f), turn = new(0, 1, 0, 0), colour = Colour.Green,
            inner = new Inner { number = 3 }, list = [1, 2], maps = { ["a"] = new() { ["b"] = 2.5f } }, none = null,
        };
        var got = new Outer();
        Utils.FillFromJson(got, Utils.ToJson(sent));
        Assert.Equivalent(sent, got, strict: true);

        Utils.FillFromJson(got, """{"whole": 2.5, "unknown": {}, "none": null}""");
        // 2.5 becomes 2 and, below, 3.5 becomes 4: halves go to the even number. The unknown name
        // is skipped, and place, which the text does not mention, keeps its value.
        Assert.Equal((2, sent.place), (got.whole, got.place));
        Utils.FillFromJson(got, """{"whole": 3.5}""");
        Assert.Equal(4, got.whole);
        Assert.Throws<FormatException>(() => Utils.FillFromJson(got, """{"part": "NaN"}"""));
        // 1e39 exceeds the largest float, about 3.4e38, and must be refused instead of becoming
        // infinity.
        Assert.Throws<FormatException>(() => Utils.FillFromJson(got, """{"part": 1e39}"""));
    }

    [Fact]
    public void FieldsThatTheTextCannotHoldAreLeftOutAndLogged()
    {
        var log = new List<string>();
        using IDisposable capture = Log.Capture((_, line) => log.Add(line));
        Assert.Equal("""{"whole":7,"part":0.5,"text":"","list":[],"maps":{},"none":["x"]}""", Utils.SerializeFields(new Outer { part = 0.5f }));
        // One line for each field left out: place, turn, colour and inner.
        Assert.Equal(4, log.Count);
        Outer sum = Utils.SumFields(new Outer { part = 0.5f, text = "a" }, new Outer { whole = 3 })!;
        // Numbers are added, 7 + 3 = 10 and 0.5 + 0. Text is not: the "a" is dropped and the
        // default stays.
        Assert.Equal((10, 0.5f, ""), (sum.whole, sum.part, sum.text));
    }

    /// <summary>
    /// Server time is eight hours ahead of UTC. 04:00 there is 20:00 UTC on the day before, so
    /// counting in UTC days would give a midnight one day too early.
    /// </summary>
    [Theory]
    // 15:59:59 UTC is the last second of a server day
    [InlineData("2024-01-01 23:59:59", "2024-01-01 00:00:00")]
    [InlineData("2024-01-02 00:00:00", "2024-01-02 00:00:00")]
    [InlineData("2024-01-02 04:00:00", "2024-01-02 00:00:00")]
    public void ServerDaysBeginAtTheServersMidnight(string time, string midnight) =>
        Assert.Equal(TimeUtil.ParseServerTime(midnight), TimeUtil.TimeOfDayOn(TimeUtil.ParseServerTime(time), 0, 0, 0));

    /// <summary>The desktop's clock may be changed at any time. The server's time must not change with it.</summary>
    [Fact]
    public void TheServersTimeGoesOnByItself()
    {
        double passed = 100;
        // The clock now reads this variable, so its time moves only when the test changes it.
        session.World.Clock.Watch = () => passed;
        // Until the server has sent its time, the local time stands in. The tolerance allows for a
        // second that ends between the two calls.
        Assert.Equal(TimeUtil.LocalNow(), TimeUtil.ServerNow(), tolerance: 1.0);
        TimeUtil.SetServerTime(1000);
        passed += 5;
        Assert.Equal(1005, TimeUtil.ServerNow());
        passed += 0.6;
        // 1000 + 5.6 s is rounded to 1006, not cut to 1005.
        Assert.Equal(1006, TimeUtil.ServerNow());
    }

    [Fact]
    public void TimesAreRoundedToTheNearestSecond() => Assert.Equal(1006, TimeUtil.ToLocalSeconds(DateTimeOffset.UnixEpoch.AddSeconds(1005.6)));

    [Fact]
    public void ATimeToWaitForIsThatOfTheComputersClock()
    {
        const int Until = 1_800_000_000, Ahead = 3600;
        // The server's clock is one hour behind. When it reads Until, the computer's reads Until +
        // 3600, and that is the time to show.
        TimeUtil.SetServerTime(TimeUtil.LocalNow() - Ahead);
        Assert.Equal(TimeUtil.FormatServerTime(Until + Ahead, "yyyy-MM-dd HH:mm"), TimeUtil.FormatServerMinute(Until));
    }

    [Fact]
    public void DurationsNameTheirUnits()
    {
        // Own unit texts keep the results independent of the real language file. They must be in
        // place before Init.
        TableSet.Use(TableSet.FromTexts(("Language_zhCN", """
            {"time": {"days": "{0}d", "daysPart": "{0} days", "hours": "{0}h", "minutes": "{0}m", "seconds": "{0}s", "underOneDay": "<1d"}}
            """)));
        I18n.Instance.Init();
        // Style 0 counts in days: 86400 s are one, 129600 s are 1.5, and anything shorter gets a
        // fixed text. Style 4 splits 3661 s into 3600 + 60 + 1 and gives nothing for zero.
        Assert.Equal("1d", TimeUtil.FormatDuration(86400, 0));
        Assert.Equal("1.5 days", TimeUtil.FormatDuration(129600, 0));
        Assert.Equal("<1d", TimeUtil.FormatDuration(60, 0));
        Assert.Equal("1h1m1s", TimeUtil.FormatDuration(3661, 4));
        Assert.Equal("", TimeUtil.FormatDuration(0, 4));
        Assert.Equal("01:02:05", TimeUtil.FormatHms(3725));
    }

    [Fact]
    public void OnlyDifferentCampsAreHostile()
    {
        string[] tags = [FightConst.TAG_RED, FightConst.TAG_BLUE, FightConst.TAG_YELLOW, FightConst.TAG_FLARE, ""];
        foreach (string a in tags)
        {
            // Tries all 25 pairs, in both orders and with themselves. Six are hostile: the first
            // three tags are camps, while flares and objects without a tag have no enemies.
            foreach (string b in tags)
                Assert.Equal(a != b && Array.IndexOf(tags, a) < 3 && Array.IndexOf(tags, b) < 3, Utils.IsHostile(a, b));
        }
    }
}

/*
 * Checks how encrypted tables are read, from the cipher and the archive through parsed JSON to
 * rows, managers and translated texts. The managers and I18n are reached through static members
 * and read from the set last given to TableSet.Use, so a test installs its set before it asks for
 * anything. The helper Use also collects that set's log lines in errors. xUnit creates a new
 * object for each test, so errors starts empty, and Dispose takes the set away again.
 */
using System.IO.Compression;
using System.Text;

namespace Saltwing.Tables.Tests;

public sealed class ReadingTests : IDisposable
{
    static readonly TableCipher cipher = new("b7e2c9a0f1d8e435", "5e5716001dc272ef", "four winds", "tables/", ".bytes", "/", "_");

    readonly List<string> errors = [];

    public void Dispose() => TableSet.Use(null);

    TableSet Use(params (string, string)[] texts)
    {
        TableSet set = TableSet.FromTexts(texts);
        set.LogError = errors.Add;
        TableSet.Use(set);
        return set;
    }

    [Fact]
    public void ParsedTextBecomesPlainMapsAndLists()
    {
        using System.Text.Json.JsonDocument document = System.Text.Json.JsonDocument.Parse("""{"a":[{"b":1},[2.5,true]],"c":{},"d":null,"e":"x"}""");
        // Whole numbers arrive as long, others as double, and a key whose value is null stays in
        // the map.
        Dictionary<string, object?> map = document.RootElement.ToDictionary();
        Assert.Equal(["a", "c", "d", "e"], map.Keys);
        List<object?> list = Assert.IsType<List<object?>>(map["a"]);
        Assert.Equal(1L, Assert.IsType<Dictionary<string, object?>>(list[0])["b"]);
        Assert.Equal([2.5, true], Assert.IsType<List<object?>>(list[1]));
        Assert.Null(map["d"]);
    }

    [Fact]
    public void NamesSurviveTheirCipher()
    {
        foreach (Type? type in typeof(Configs).GetNestedTypes())
            Assert.Equal(type.Name, cipher.DecipherName(cipher.CipherName(type.Name)));
        // eight letters fill a block, so a whole block of padding follows
        Assert.Equal(24, cipher.CipherName("ShipAttr").Length);
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("first|second", 2)]
    public void TheLastEntryOfTheArchiveIsTheTable(string content, int entries)
    {
        var stream = new MemoryStream();
        // The archive writes its directory on disposal, so the stream is read only after this
        // block.
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, true))
        {
            for (int i = 0; i < entries; i++)
            {
                using Stream entry = zip.CreateEntry(i.ToString()).Open();
                entry.Write(Encoding.UTF8.GetBytes(content.Split('|')[i]));
            }
        }
        byte[] asset = new DESEncryption().Encrypt(stream.ToArray(), cipher.pass);
        Assert.Equal(content.Split('|')[^1], Encoding.UTF8.GetString(cipher.Unpack(asset)));
    }

    [Fact]
    public void WhatCannotBeDecipheredComesBackWithALogLine()
    {
        Use();
        var des = new DESEncryption();
        // Only the first eight characters of a key count.
        Assert.Equal(des.EncryptToHex("salt", "12345678"), des.EncryptToHex("salt", "12345678wing"));
        Assert.Equal("salt", des.DecryptHex(des.EncryptToHex("salt", "12345678")!.ToLowerInvariant(), "12345678"));
        Assert.Equal("", des.EncryptToHex("", "12345678"));
        // Two bytes and three bytes are no whole blocks of eight, so both inputs come back
        // unchanged and each adds a log line.
        Assert.Equal("abcd", des.DecryptHex("abcd", "12345678"));
        Assert.Equal([1, 2, 3], des.Decrypt([1, 2, 3], "12345678"));
        Assert.Equal(2, errors.Count);
    }

    [Fact]
    public void RowsTakeWhatTheyKnowAndTheLanguageOfTheirSet()
    {
        // The list beside mDataMap and the column colour do not disturb the row. Columns missing
        // from the text, here icon and type, become an empty string and 0.
        TableSet set = Use(("item", """{"other":[1],"mDataMap":{"7":{"quality":2,"colour":"red","name":{"en":"Kite","zh":"风筝"},"id":7}}}"""));
        set.Language = Language.enUS;
        Configs.itemData row = ItemMgr.Instance.GetById(7)!;
        Assert.Equal((7, 2, "Kite", "", 0), (row.id, row.quality, row.name, row.icon, row.type));
        Assert.Null(ItemMgr.Instance.GetById(8));
    }

    [Fact]
    public void AManagerLoadsOnceASetAndAgainOnDemand()
    {
        int reads = 0;
        TableSet texts = TableSet.FromTexts(("Pay", """{"mDataMap":{"1":{"id":1}}}"""));
        var set = new TableSet(name => { reads += name == TableCipher.AssetName ? 0 : 1; return texts.Source(name); });
        var queue = new Queue<Action>();
        set.Queue = queue.Enqueue;
        TableSet.Use(set);

        // With false the load waits in the queue: the manager exists at once but has no rows until
        // the queued action runs. With true the table is read again without the queue, into a new
        // dictionary.
        PayDataMgr.InitTable(false);
        Assert.True(PayDataMgr.HasInstance);
        Assert.Empty(PayDataMgr.Instance.GetAll());
        queue.Dequeue()();
        Assert.Single(PayDataMgr.Instance.GetAll());
        Dictionary<string, Configs.PayData> rows = PayDataMgr.Instance.GetAll();
        PayDataMgr.InitTable(true);
        Assert.NotSame(rows, PayDataMgr.Instance.GetAll());
        Assert.Equal(2, reads);

        // Managers belong to a set, so a new set starts without them. Only the first access throws
        // for the missing table; after that Instance returns an empty manager, so the last two
        // checks cannot change places.
        Use();
        Assert.False(PayDataMgr.HasInstance);
        Assert.Throws<FileNotFoundException>(() => PayDataMgr.Instance);
        Assert.Empty(PayDataMgr.Instance.GetAll());
    }

    [Theory]
    [InlineData("""{"mDataMap":{"1":{"id":"one"}}}""")]
    [InlineData("""{"mDataMap":{"1":""")]
    [InlineData(null)]
    public void ADamagedTableIsNamed(string? json)
    {
        TableSet texts = TableSet.FromTexts(("Pay", json ?? ""));
        // A null json stands for bytes that cannot be deciphered. The exception reports the
        // damage, so no log line is written as well.
        var set = new TableSet(name => json is null && name != TableCipher.AssetName ? [1, 2, 3] : texts.Source(name)) { LogError = errors.Add };
        TableSet.Use(set);
        Assert.StartsWith("table Pay cannot be read: ", Assert.Throws<InvalidDataException>(() => PayDataMgr.Instance).Message);
        Assert.Empty(PayDataMgr.Instance.GetAll());
        Assert.Empty(errors);
    }

    [Fact]
    public void DamagedTextsLeaveTheirPathsToRead()
    {
        Use(("Language_enUS", """{"menu":"""));
        Assert.Equal(0, I18n.Instance.LoadLanguage(Language.enUS));
        Assert.Contains("Language_enUS", Assert.Single(errors));
        Assert.Equal("menu/bye", I18n.Translate("menu/bye"));
    }

    [Fact]
    public void TextsAreFoundByPathAndAMissingOneShowsItsPath()
    {
        Use(("Language_zhCN", """{"menu":{"hello":"你好 {0}","odd":"{ {0}"}}"""), ("Language_enUS", """{"menu":{"bye":"Bye"}}"""));
        Assert.Equal(1, I18n.Instance.LoadLanguage(Language.zhCN));
        Assert.Equal("你好 Ada", I18n.Translate("menu/hello", "Ada"));
        // A text that string.Format would reject comes back as it is written.
        Assert.Equal("{ {0}", I18n.Translate("menu/odd", 1));
        Assert.Equal("menu", I18n.Translate("menu"));
        // A missing path is formatted like a text, so its {0} becomes 3.
        Assert.Equal("menu/hello/there 3", I18n.Translate("menu/hello/there {0}", 3));
        // Loading a language replaces the one before, without falling back to its texts.
        I18n.Instance.LoadLanguage(Language.enUS);
        Assert.Equal("menu/hello", I18n.Translate("menu/hello", "Ada"));
        Assert.Equal("Bye", I18n.Translate("menu/bye", "Ada"));
    }
}

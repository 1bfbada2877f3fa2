using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using qxmsg;

namespace Saltwing.Server.Tests;

public sealed class DatabaseTests
{
    [Fact]
    public void ADamagedFileIsNamedAndLeftAlone()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, new string('x', 5000));
        Assert.Contains(file, Assert.Throws<DamagedDatabase>(() => new Database(file)).Message);
        Assert.Equal(5000, new FileInfo(file).Length);
        File.Delete(file);
    }

    /// <summary>Made by the first game that had accounts, which knew of no steps.</summary>
    [Fact]
    public void AnAccountFromTheFirstDaysOpensWithAllThatItHad()
    {
        using var server = new RunningServer();
        server.Host.Dispose();
        string file = Path.Combine(server.Options.Folder, "saltwing.db");
        File.Delete(file);
        using (var text = new StreamReader(typeof(Database).Assembly.GetManifestResourceStream("Steps/001-accounts")!))
        using (var old = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            old.Open();
            using SqliteCommand command = old.CreateCommand();
            command.CommandText = text.ReadToEnd() + """
                PRAGMA user_version = 1;
                INSERT INTO account VALUES (100001, $secret, 1);
                INSERT INTO player VALUES (100001, 'Olga', 7, 30, 4321, 99, 7001, 1);
                INSERT INTO plane VALUES (100001, 1012, 3, 20, 6001200, 1), (100001, 1013, 1, 0, 6001300, 1);
                INSERT INTO part SELECT 100001, plane.id, part.value, 1, 0 FROM plane, json_each('[0,1,2,3,4,5,6]') part;
                INSERT INTO chip_page VALUES (100001, 1012, 0, '', ''), (100001, 1013, 0, '', '');
                INSERT INTO item VALUES (100001, 2001, -1, 1), (100001, 3001, -1, 1), (100001, 6001200, 1, 1), (100001, 5, 44, 1);
                INSERT INTO loadout VALUES (100001, 0, 'Day', 1, 1013, 2001, 3001, 0, 0, 0, 0, 0, 0, 0, 6001300);
                INSERT INTO stage VALUES (100001, 10001, 4);
                """;
            command.Parameters.AddWithValue("$secret", SHA256.HashData(Encoding.UTF8.GetBytes(RunningServer.Secret("olga"))));
            command.ExecuteNonQuery();
        }
        server.Restart();
        using Client game = server.Play("olga");
        MSG_QX_GAME_DATA_USERINFO_R profile = game.Last<MSG_QX_GAME_DATA_USERINFO_R>();
        Assert.Equal(("Olga", 7, 4321, 99, 1013), (profile.strNick, profile.nLevel, profile.llGold, profile.llDia, profile.nPlaneId));
        Assert.Equal([1012, 1013], game.Heard.OfType<MSG_QX_GAME_UPDATE_PLANE_R>().Select(plane => plane.nItemId));
        Assert.Equal(44, game.Heard.OfType<MSG_QX_GAME_UPDATE_ITEM_R>().Single(item => item.nItemId == 5).nNum);
        Assert.Equal(4, Assert.Single(game.Heard.OfType<MSG_QX_GAME_DATA_STAGE_R>()).nNum);
        Assert.Equal(0, game.Win(10001).e);
    }

    [Fact]
    public void ADamagedFileIsReplacedByTheLastGoodCopy()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-data-").FullName, file = Path.Combine(folder, "saltwing.db");
        using (var data = new Database(file))
        {
            var copies = new Copies(file);
            for (int number = 0; number < 200; number++)
                data.Run($"INSERT INTO gift VALUES ({"GIFT" + number}, {new string('x', 4000)})");
            data.Commit();
            for (int number = 0; copies.Step(data, now: true); number++)
            {
                data.Run($"INSERT INTO gift VALUES ({"MEANWHILE" + number}, {"2,1"})");
                data.Commit();
                foreach (string copy in Directory.GetFiles(Path.Combine(folder, "copies")))
                {
                    if (!OperatingSystem.IsWindows())
                        Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(copy));
                }
            }
        }
        byte[] bytes = File.ReadAllBytes(file);
        new Random(1).NextBytes(bytes.AsSpan(bytes.Length / 2, 50_000));
        File.WriteAllBytes(file, bytes);
        // a copy that is damaged too is passed over
        File.WriteAllText(Path.Combine(folder, "copies", "9999-01-01-0000.db"), "nonsense");
        Assert.NotNull(Assert.Throws<DamagedDatabase>(() => new Database(file)).Copy);
        File.WriteAllBytes(file, []);
        Assert.NotNull(Assert.Throws<DamagedDatabase>(() => new Database(file)).Copy);

        new Copies(file).Restore();
        using (var data = new Database(file))
            Assert.InRange(data.One<long>($"SELECT COUNT(*) FROM gift"), 201, 300);
        Assert.Single(Directory.GetFiles(folder, "*.damaged-*"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void ACopyFromADayOnWhichTheClockWasAheadIsNotTheNewest()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-data-").FullName, file = Path.Combine(folder, "saltwing.db");
        using (var data = new Database(file))
        {
            var copies = new Copies(file);
            void Copy()
            {
                while (copies.Step(data, now: true))
                {
                }
            }
            Copy();
            string ahead = Path.Combine(folder, "copies", "9998-01-01-0000.db");
            File.Move(copies.Newest!, ahead);
            File.SetLastWriteTimeUtc(ahead, DateTime.UtcNow.AddYears(1));
            Copy();
            Assert.NotEqual(ahead, copies.Newest);
        }
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void AFullDiskLosesOneRequestAndNothingElse()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-data-").FullName;
        using (var data = new Database(Path.Combine(folder, "saltwing.db")))
        {
            data.Run($"INSERT INTO gift VALUES ({"KEPT"}, {"2,1"})");
            data.Commit();
            long pages = data.One<long>($"PRAGMA page_count");
            data.One<long>(FormattableStringFactory.Create($"PRAGMA max_page_count = {pages + 4}"));

            data.Run($"INSERT INTO gift VALUES ({"LOST"}, {"2,1"})");
            Assert.Throws<SqliteException>(() => data.Run($"INSERT INTO gift VALUES ({"LARGE"}, {new string('x', 100_000)})"));
            data.Rollback();

            data.Run($"INSERT INTO gift VALUES ({"AFTERWARDS"}, {"2,1"})");
            data.Commit();
            Assert.Equal(["AFTERWARDS", "KEPT"], data.Rows($"SELECT code FROM gift ORDER BY code", row => row.GetString(0)));
        }
        Directory.Delete(folder, recursive: true);
    }
}

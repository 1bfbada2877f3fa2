/*
 * Opens Database on temporary files that are damaged, unreadable, outdated or full, and checks
 * what is thrown, kept or restored. Copies works beside it: calling Step until it returns false
 * finishes a copy in the folder "copies", and Restore puts such a copy in place of a damaged
 * database. Restore refuses while the database is open, so the tests leave the using block of
 * Database before a Restore that should succeed. The tests share no state, and those that create
 * their own file or folder delete it last.
 */
using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;
using qxmsg;

namespace Saltwing.Server.Tests;

public sealed class DatabaseTests
{
    [Fact]
    public void ADamagedFileIsNamedAndLeftAlone()
    {
        string file = Path.GetTempFileName();
        // Letters without SQLite's header are no database. The length checked below shows that the
        // refusal neither truncated nor replaced the file.
        File.WriteAllText(file, new string('x', 5000));
        Assert.Contains(file, Assert.Throws<DamagedDatabase>(() => new Database(file)).Message);
        Assert.Equal(5000, new FileInfo(file).Length);
        File.Delete(file);
    }

    [Fact]
    public void AFileThatCannotBeOpenedIsNamed()
    {
        // a folder stands for a file that belongs to another user, because tests may run as root
        string folder = Directory.CreateTempSubdirectory("saltwing-data-").FullName;
        Assert.Contains(folder, Assert.Throws<IOException>(() => new Database(folder)).Message);
        Directory.Delete(folder);
    }

    [Fact]
    public void ADamagedFileIsReplacedByTheLastGoodCopy()
    {
        string folder = Directory.CreateTempSubdirectory("saltwing-data-").FullName, file = Path.Combine(folder, "saltwing.db");
        using (var data = new Database(file))
        {
            var copies = new Copies(file);
            // 200 rows of 4000 letters make the file more than 800,000 bytes long, so the copy
            // needs more than one step and the 50,000 bytes of damage fit into its second half.
            for (int number = 0; number < 200; number++)
                data.Run($"INSERT INTO gift VALUES ({"GIFT" + number}, {new string('x', 4000)})");
            data.Commit();
            // Step returns true while the copy is unfinished, so a new row is committed between
            // two steps, and the copy has to stay usable although the database changes under it.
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
            // a running server keeps its file
            Assert.Throws<IOException>(copies.Restore);
        }
        byte[] bytes = File.ReadAllBytes(file);
        // The header at the start stays intact, so looking at it is not enough to find this
        // damage. The fixed seed repeats the same bytes in every run.
        new Random(1).NextBytes(bytes.AsSpan(bytes.Length / 2, 50_000));
        File.WriteAllBytes(file, bytes);
        // backups that are damaged, too, are skipped
        File.WriteAllText(Path.Combine(folder, "copies", "9999-01-01-0000.db"), "nonsense");
        // SQLite takes a file of zero bytes for a valid, empty database. As a copy it must be
        // skipped even with the latest date in its name, and as the database itself, below, it
        // must be reported as damaged.
        File.WriteAllText(Path.Combine(folder, "copies", "9999-01-02-0000.db"), "");
        Assert.NotNull(Assert.Throws<DamagedDatabase>(() => new Database(file)).Copy);
        File.WriteAllBytes(file, []);
        Assert.NotNull(Assert.Throws<DamagedDatabase>(() => new Database(file)).Copy);

        new Copies(file).Restore();
        using (var data = new Database(file))
        {
            // 200 rows were committed before the copy began, so 201 proves that it also holds a
            // row committed between its steps.
            Assert.InRange(data.One<long>($"SELECT COUNT(*) FROM gift"), 201, 300);
            // Now the file differs from its copy. If the next Restore replaced this healthy file,
            // the rows would be back and the count would not be 0.
            data.Run($"DELETE FROM gift");
            data.Commit();
        }
        // the option is still in the command of the next start
        new Copies(file).Restore();
        using (var data = new Database(file))
            Assert.Equal(0, data.One<long>($"SELECT COUNT(*) FROM gift"));
        Assert.Single(Directory.GetFiles(folder, "*.damaged-*"));
        // the disk damages the copy in the same minute, too
        File.WriteAllText(file, "nonsense");
        new Copies(file).Restore();
        // Each damaged file is set aside under a name of its own, so the second must not collide
        // with the first even within one minute.
        Assert.Equal(2, Directory.GetFiles(folder, "*.damaged-*").Length);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void AFileThatTheDiskCannotReadForLongIsReplacedByTheLastGoodCopy()
    {
        // Linux reports the same error for a place in a process's memory that holds nothing
        const string Unreadable = "/proc/self/mem";
        if (!OperatingSystem.IsLinux())
            return;
        string folder = Directory.CreateTempSubdirectory("saltwing-data-").FullName, file = Path.Combine(folder, "saltwing.db");
        using (var data = new Database(file))
        {
            data.Run($"INSERT INTO gift VALUES ({"KEPT"}, {"2,1"})");
            data.Commit();
            var copies = new Copies(file);
            while (copies.Step(data, now: true))
            {
            }
        }
        string good = file + ".good";
        File.Move(file, good);
        File.CreateSymbolicLink(file, Unreadable);
        // a network drive that was away for a moment
        new Copies(file, wait: () => File.Move(good, file, overwrite: true)).Restore();
        // The wait callback has moved the good file back over the link, so Restore can read it
        // after all and must set nothing aside.
        Assert.Empty(Directory.GetFiles(folder, "*.damaged-*"));
        File.Delete(file);
        File.CreateSymbolicLink(file, Unreadable);
        // This wait changes nothing, so the file stays unreadable and the copy has to take its
        // place.
        new Copies(file, wait: static () => { }).Restore();
        using (var data = new Database(file))
            Assert.Equal("KEPT", data.One<string>($"SELECT code FROM gift"));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Its tables had other columns. A battle that was interrupted then is still paid.</summary>
    [Fact]
    public void ADatabaseOfTheFirstDaysStillOpens()
    {
        using var server = new RunningServer(wholeGame: true);
        int player = server.NumberOf("eve");
        server.Do(world =>
        {
            foreach (string change in (string[])
            [
                "match DROP COLUMN share", "match DROP COLUMN points", "match ADD COLUMN deaths INTEGER NOT NULL DEFAULT 0", "penalty DROP COLUMN cost",
                "penalty DROP COLUMN old_level", "penalty DROP COLUMN new_level", "friend_wish DROP COLUMN note",
            ])
                world.Data.Run(FormattableStringFactory.Create($"ALTER TABLE {change}"));
            // Without its record the step counts as not done, so the restart has to perform it on
            // the tables as changed above.
            world.Data.Run($"DELETE FROM step WHERE name LIKE '073%'");
            world.Data.Run($"INSERT INTO match (room, player, plane, ranked, kills, seconds) VALUES (5, {player}, 1012, 0, 1, 120)");
        });
        server.Restart();
        using Client eve = server.Play("eve");
        // New players own 3000 gold, so 3001 is the least that proves a payment for the battle.
        Assert.InRange(eve.Last<MSG_QX_GAME_DATA_USERINFO_R>().llGold, 3001, 4000);
    }

    /// <summary>Windows cannot move a file that is still open, and --restore has to.</summary>
    [Fact]
    public void AFileThatCannotBeUsedIsClosedAgain()
    {
        string file = Path.GetTempFileName();
        using (var other = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            other.Open();
            using SqliteCommand table = other.CreateCommand();
            // the first step creates this table, too
            table.CommandText = "CREATE TABLE player (id INTEGER)";
            table.ExecuteNonQuery();
        }
        Assert.Throws<SqliteException>(() => new Database(file));
        // the lock on the file ends when it is closed
        Assert.Throws<SqliteException>(() => new Database(file));
        File.Delete(file);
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
            // The name and the time of writing both lie in the future now, so the next copy looks
            // older by either measure and must still become Newest.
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
            // Four more pages hold a short row but not 100,000 letters, which need about 25 pages
            // at SQLite's default size of 4096 bytes.
            data.One<long>(FormattableStringFactory.Create($"PRAGMA max_page_count = {pages + 4}"));

            data.Run($"INSERT INTO gift VALUES ({"LOST"}, {"2,1"})");
            Assert.Throws<SqliteException>(() => data.Run($"INSERT INTO gift VALUES ({"LARGE"}, {new string('x', 100_000)})"));
            // LOST did fit, but it shares the uncommitted transaction with LARGE, so the rollback
            // removes it. KEPT was committed before and stays.
            data.Rollback();

            data.Run($"INSERT INTO gift VALUES ({"AFTERWARDS"}, {"2,1"})");
            data.Commit();
            Assert.Equal(["AFTERWARDS", "KEPT"], data.Rows($"SELECT code FROM gift ORDER BY code", row => row.GetString(0)));
        }
        Directory.Delete(folder, recursive: true);
    }
}

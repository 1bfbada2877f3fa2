using System.Runtime.CompilerServices;
using Microsoft.Data.Sqlite;

namespace Saltwing.Server.Tests;

public class DatabaseTests
{
    [Fact]
    public void ADamagedFileIsNamedAndLeftAlone()
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, new string('x', 5000));
        Assert.Contains(file, Assert.Throws<IOException>(() => new Database(file)).Message);
        Assert.Equal(5000, new FileInfo(file).Length);
        File.Delete(file);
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

using System.Globalization;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Saltwing.Server;

/// <summary>
/// Daily backups of the account database. They are made a few pages at a time while the server runs. A plain copy of the file would lack the changes that are
/// still in the write-ahead log.
/// </summary>
/// <param name="wait">gives a disk that cannot read the accounts time to recover; null waits some seconds</param>
public sealed class Copies(string file, Action? wait = null)
{
    const int Kept = 5, PagesAStep = 64, HoursBetween = 20, MillisecondsBetweenLooks = 60_000, MillisecondsToRecover = 3000;
    const string Date = "yyyy-MM-dd-HHmm", Unfinished = ".new";

    /// <summary>Endings of the files that SQLite keeps for one database.</summary>
    static readonly string[] parts = ["", "-wal", "-shm"];

    readonly string folder = Path.Combine(Path.GetDirectoryName(Path.GetFullPath(file))!, "copies");
    SqliteConnection? copy;
    sqlite3_backup? work;
    long next = Environment.TickCount64 + MillisecondsBetweenLooks;

    /// <summary>The newest backup that is intact, or null.</summary>
    public string? Newest => All().FirstOrDefault(IsWhole);

    /// <summary>Copies the next pages when a backup is due. Must not be called while a transaction is open.</summary>
    /// <param name="now">true begins a backup at once, whatever the time</param>
    /// <returns>whether there is more to copy</returns>
    public bool Step(Database data, bool now = false)
    {
        try
        {
            if (work is null && !Begin(data, now))
                return false;
            int result = raw.sqlite3_backup_step(work, PagesAStep);
            if (result is raw.SQLITE_OK or raw.SQLITE_BUSY or raw.SQLITE_LOCKED)
                return true;
            string made = copy!.DataSource;
            End();
            if (result != raw.SQLITE_DONE)
                throw new IOException(raw.sqlite3_errstr(result).utf8_to_string());
            using (FileStream stream = File.OpenWrite(made))
                stream.Flush(flushToDisk: true);
            File.Move(made, made[..^Unfinished.Length], overwrite: true);
            All().Skip(Kept).ToList().ForEach(File.Delete);
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            Log.Line($"the accounts could not be copied to {folder}: {error.Message}");
            End();
        }
        return false;
    }

    /// <summary>
    /// Replaces a damaged database with the newest intact backup, and keeps the damaged file under another name. An intact database stays: the option may still
    /// be in the command with which the server is started the next day.
    /// </summary>
    public void Restore()
    {
        if (File.Exists(file) && (IsUsable() || IsUsableAgain()))
        {
            Log.Say($"{file} is not damaged and stays as it is");
            return;
        }
        string newest = Newest ?? throw new IOException($"there is no good copy in {folder}");
        // the disk may fail again at once: the second file of a minute must not replace the first, which may be the only one with today's progress
        string named = $"{file}.damaged-{DateTime.Now.ToString(Date, CultureInfo.InvariantCulture)}", damaged = named;
        for (int number = 2; parts.Any(part => File.Exists(damaged + part)); number++)
            damaged = $"{named}-{number}";
        foreach (string part in parts)
            if (File.Exists(file + part))
                File.Move(file + part, damaged + part);
        File.Copy(newest, file);
        Log.Say($"{file} is now the copy {newest}; what was there before is {damaged}");
    }

    /// <summary>
    /// Whether a server can use the database. Throws if another server is running, which would go on with a file that is moved away, and if the disk is full.
    /// </summary>
    bool IsUsable()
    {
        try
        {
            new Database(file).Dispose();
            return true;
        }
        catch (Exception error) when (error is DamagedDatabase or SqliteException && !Database.IsFull(error))
        {
            return false;
        }
    }

    /// <summary>Looks a second time, after a pause if the disk cannot read the file: a network drive may only be away for a moment.</summary>
    bool IsUsableAgain()
    {
        try
        {
            using FileStream stream = File.OpenRead(file);
            stream.CopyTo(Stream.Null);
        }
        catch (IOException)
        {
            (wait ?? (static () => Thread.Sleep(MillisecondsToRecover)))();
        }
        return IsUsable();
    }

    /// <summary>All backups, newest first. Backups dated in the future come last: they were made while the clock was wrong.</summary>
    string[] All() => Directory.Exists(folder)
        ? [.. Directory.GetFiles(folder, "*.db").OrderBy(static copy => HoursSince(copy) < 0).ThenByDescending(static copy => copy, StringComparer.Ordinal)] : [];

    static double HoursSince(string copy) => (DateTime.UtcNow - File.GetLastWriteTimeUtc(copy)).TotalHours;

    bool Begin(Database data, bool now)
    {
        if (!now && Environment.TickCount64 < next)
            return false;
        next = Environment.TickCount64 + MillisecondsBetweenLooks;
        if (!now && All().FirstOrDefault() is { } newest && HoursSince(newest) is >= 0 and < HoursBetween)
            return false;
        Directory.CreateDirectory(folder);
        string made = Path.Combine(folder, DateTime.Now.ToString(Date, CultureInfo.InvariantCulture) + ".db" + Unfinished);
        // delete unfinished backups of a server that was stopped while it copied
        foreach (string piece in Directory.GetFiles(folder, "*" + Unfinished))
            File.Delete(piece);
        copy = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = made, Pooling = false }.ToString());
        copy.Open();
        Database.Hide(made);
        work = raw.sqlite3_backup_init(copy.Handle, "main", data.Handle, "main") ?? throw new IOException("SQLite cannot begin");
        return true;
    }

    void End()
    {
        if (work is not null)
            raw.sqlite3_backup_finish(work);
        copy?.Dispose();
        (work, copy) = (null, null);
    }

    static bool IsWhole(string copy)
    {
        // SQLite takes an empty file for an intact database
        if (new FileInfo(copy).Length == 0)
            return false;
        try
        {
            using var connection = new SqliteConnection(
                new SqliteConnectionStringBuilder { DataSource = copy, Pooling = false, Mode = SqliteOpenMode.ReadOnly }.ToString());
            connection.Open();
            using SqliteCommand check = connection.CreateCommand();
            check.CommandText = "PRAGMA quick_check(1)";
            return check.ExecuteScalar() is "ok";
        }
        catch (SqliteException)
        {
            return false;
        }
    }
}

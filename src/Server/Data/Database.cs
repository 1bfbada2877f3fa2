using System.Reflection;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Saltwing.Server;

/// <summary>The account database cannot be read.</summary>
/// <param name="copy">name of the newest intact backup, which is its time; null when there is none</param>
public sealed class DamagedDatabase(string file, string? copy) : IOException($"{file} is damaged or gone. " + (copy is null
    ? "There is no copy yet: move it away to begin anew"
    : $"--restore goes on with the last good copy, {copy}. To begin anew, move the folder copies away, too"))
{
    public string? Copy => copy;
}

/// <summary>
/// The account database. Statements are written with their values in place, as in Run($"UPDATE player SET gold = {gold} WHERE id = {id}"); each value is passed
/// as a parameter, never as part of the text.
/// </summary>
public sealed partial class Database : IDisposable
{
    /// <summary>Prefix of the embedded SQL migrations. Each database runs each of them once, in the order of their names.</summary>
    const string Steps = "Steps/";

    /// <summary>Seconds to wait for a server that is just ending to release the file.</summary>
    const int SecondsToWait = 3;

    /// <summary>SQLite's code for a disk that cannot read a sector, except on Windows. SQLitePCL has no name for it.</summary>
    const int DiskFails = raw.SQLITE_IOERR | 33 << 8;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];
    bool open, marked;

    public Database(string file)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = SecondsToWait }.ToString());
        try
        {
            Begin();
        }
        catch (Exception error)
        {
            connection.Dispose();
            switch ((error as SqliteException)?.SqliteErrorCode)
            {
                case raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB:
                case raw.SQLITE_IOERR when ((SqliteException)error).SqliteExtendedErrorCode is raw.SQLITE_IOERR_READ or DiskFails:
                    throw new DamagedDatabase(file, Path.GetFileNameWithoutExtension(new Copies(file).Newest));
                case raw.SQLITE_BUSY or raw.SQLITE_LOCKED:
                    throw new IOException($"another server is using {file}", error);
                case raw.SQLITE_CANTOPEN or raw.SQLITE_READONLY or raw.SQLITE_IOERR:
                    throw new IOException($"{file} and its folder must be writable: {error.Message}", error);
                default:
                    throw;
            }
        }
    }

    void Begin()
    {
        connection.Open();
        Hide(connection.DataSource);
        connection.CreateFunction<string, string>("look", Lookalikes.Instance.Look, isDeterministic: true);
        // EXCLUSIVE: no other program can lock the file and delay the players while this process runs. FULL: whatever the server has answered is on the disk,
        // even after a power failure.
        Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON;");
        if (One<string>($"PRAGMA quick_check(1)") is var state and not "ok")
            throw new SqliteException(state, raw.SQLITE_CORRUPT);
        // an empty database beside a backup means that the accounts were lost: stop instead of starting without them
        if (One<long>($"SELECT COUNT(*) FROM sqlite_master") == 0 && new Copies(connection.DataSource).Newest is not null)
            throw new SqliteException("empty", raw.SQLITE_CORRUPT);
        Script("CREATE TABLE IF NOT EXISTS step (name TEXT PRIMARY KEY) STRICT");
        Assembly server = typeof(Database).Assembly;
        foreach (string step in server.GetManifestResourceNames().Where(name => name.StartsWith(Steps)).Order(StringComparer.Ordinal))
        {
            string name = step[Steps.Length..];
            if (One<long>($"SELECT 1 FROM step WHERE name = {name}") == 1)
                continue;
            using var text = new StreamReader(server.GetManifestResourceStream(step)!);
            Script($"BEGIN; {text.ReadToEnd()} INSERT INTO step (name) VALUES ('{name}'); COMMIT;");
        }
    }

    /// <summary>Lets only the owner read the file, because it holds hashes of secrets and the server's key.</summary>
    internal static void Hide(string file)
    {
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    internal sqlite3 Handle => connection.Handle!;

    /// <summary>
    /// Whether an error means that the disk is full or cannot be written. The request is not at fault, and can be repeated when there is space again.
    /// </summary>
    public static bool IsFull(Exception error) =>
        error is SqliteException { SqliteErrorCode: raw.SQLITE_FULL or raw.SQLITE_IOERR or raw.SQLITE_READONLY };

    /// <summary>Whether the current request has changed anything.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>Begins a request. Many requests share one transaction, which ends with <see cref="Commit"/>, and each can be undone separately.</summary>
    public void BeginRequest()
    {
        if (!open)
            Command($"BEGIN").ExecuteNonQuery();
        else if (marked)
            Command($"RELEASE request").ExecuteNonQuery();
        open = true;
        Command($"SAVEPOINT request").ExecuteNonQuery();
        (marked, HasChanged) = (true, false);
    }

    /// <summary>Undoes the current request. False when the disk was full and SQLite has already rolled back the whole transaction.</summary>
    public bool UndoRequest()
    {
        if (!marked || IsOver)
            return false;
        Command($"ROLLBACK TO request").ExecuteNonQuery();
        HasChanged = false;
        return true;
    }

    /// <summary>Runs a statement that changes data, and returns the number of changed rows.</summary>
    public int Run(FormattableString statement)
    {
        if (!open)
            Command($"BEGIN").ExecuteNonQuery();
        open = HasChanged = true;
        return Command(statement).ExecuteNonQuery();
    }

    public List<T> Rows<T>(FormattableString query, Func<SqliteDataReader, T> read)
    {
        var rows = new List<T>();
        using SqliteDataReader reader = Command(query).ExecuteReader();
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>The first value of the first row, or the type's default when there is no row.</summary>
    public T? One<T>(FormattableString query)
    {
        using SqliteDataReader reader = Command(query).ExecuteReader();
        return reader.Read() && !reader.IsDBNull(0) ? reader.GetFieldValue<T>(0) : default;
    }

    /// <summary>Commits all changes. They are on the disk when this returns.</summary>
    public void Commit()
    {
        if (open)
            Command($"COMMIT").ExecuteNonQuery();
        open = marked = false;
    }

    /// <summary>Rolls back everything since the last commit.</summary>
    public void Rollback()
    {
        if (open && !IsOver)
            Command($"ROLLBACK").ExecuteNonQuery();
        open = marked = false;
    }

    /// <summary>Whether SQLite has ended the transaction by itself, as it does after some errors, such as a full disk.</summary>
    bool IsOver => raw.sqlite3_get_autocommit(connection.Handle) != 0;

    SqliteCommand Command(FormattableString statement)
    {
        if (!commands.TryGetValue(statement.Format, out SqliteCommand? command))
        {
            command = connection.CreateCommand();
            command.CommandText = Places().Replace(statement.Format, "@p$1");
            for (int i = 0; i < statement.ArgumentCount; i++)
                command.Parameters.Add(new SqliteParameter { ParameterName = "@p" + i });
            commands[statement.Format] = command;
        }
        for (int i = 0; i < statement.ArgumentCount; i++)
            command.Parameters[i].Value = statement.GetArgument(i) ?? DBNull.Value;
        return command;
    }

    void Script(string text)
    {
        using SqliteCommand command = connection.CreateCommand();
        command.CommandText = text;
        command.ExecuteNonQuery();
    }

    public void Dispose()
    {
        foreach (SqliteCommand command in commands.Values)
            command.Dispose();
        connection.Dispose();
    }

    [GeneratedRegex(@"\{(\d+)\}")]
    private static partial Regex Places();
}

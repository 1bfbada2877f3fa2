using System.Reflection;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Saltwing.Server;

/// <summary>The file of the accounts cannot be read.</summary>
/// <param name="copy">the last good copy, named by its time; none when there is none</param>
public sealed class DamagedDatabase(string file, string? copy) : IOException($"{file} is damaged or gone. " + (copy is null
    ? "There is no copy yet: move it away to begin anew"
    : $"--restore goes on with the last good copy, {copy}. To begin anew, move the folder copies away, too"))
{
    public string? Copy => copy;
}

/// <summary>
/// Everything that a player can lose. Statements are written with their values in place, as in
/// Run($"UPDATE player SET gold = {gold} WHERE id = {id}"); each value travels as a parameter, never as part of the text.
/// </summary>
public sealed partial class Database : IDisposable
{
    /// <summary>Files of SQL that each database runs once, in the order of their names.</summary>
    const string Steps = "Steps/";

    /// <summary>Time for a server that is just ending to let go of the file.</summary>
    const int SecondsToWait = 3;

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
        catch (SqliteException error) when (error.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB)
        {
            connection.Dispose();
            throw new DamagedDatabase(file, Path.GetFileNameWithoutExtension(new Copies(file).Newest));
        }
        catch (SqliteException error) when (error.SqliteErrorCode is raw.SQLITE_BUSY or raw.SQLITE_LOCKED)
        {
            connection.Dispose();
            throw new IOException($"another server is using {file}", error);
        }
    }

    void Begin()
    {
        connection.Open();
        Hide(connection.DataSource);
        connection.CreateFunction("look", (string name) => Names.Look(name), isDeterministic: true);
        // Exclusive: the file is ours until this process ends, however it ends, and no other program can hold up the players.
        // Full: an answer that left the server is on the disk, whatever happens to the power.
        Script("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON;");
        if (One<string>($"PRAGMA quick_check(1)") is var state and not "ok")
            throw new SqliteException(state, raw.SQLITE_CORRUPT);
        // an empty file beside a copy has lost its players: stop instead of beginning anew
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

    /// <summary>Only the owner may read the file: it holds hashes of secrets and the server's key.</summary>
    internal static void Hide(string file)
    {
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(file, UnixFileMode.UserRead | UnixFileMode.UserWrite);
    }

    internal sqlite3 Handle => connection.Handle!;

    /// <summary>The disk is full or refuses to write. No request is to blame, and it passes when there is room again.</summary>
    public static bool IsFull(Exception error) =>
        error is SqliteException { SqliteErrorCode: raw.SQLITE_FULL or raw.SQLITE_IOERR or raw.SQLITE_READONLY };

    /// <summary>Whether the present request has changed anything.</summary>
    public bool HasChanged { get; private set; }

    /// <summary>Begins a request. Many requests share one transaction, which ends with <see cref="Commit"/>, and each can be
    /// undone alone.</summary>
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

    /// <summary>Undoes the present request. False when the disk was so full that all of the transaction is gone.</summary>
    public bool UndoRequest()
    {
        if (!marked || IsOver)
            return false;
        Command($"ROLLBACK TO request").ExecuteNonQuery();
        HasChanged = false;
        return true;
    }

    /// <summary>For statements that change something.</summary>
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

    /// <summary>The first value of the first row; the type's default when there is none.</summary>
    public T? One<T>(FormattableString query)
    {
        using SqliteDataReader reader = Command(query).ExecuteReader();
        return reader.Read() && !reader.IsDBNull(0) ? reader.GetFieldValue<T>(0) : default;
    }

    /// <summary>Everything since the last commit is on the disk when this returns.</summary>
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

    /// <summary>After some errors, such as a full disk, SQLite has ended the transaction by itself.</summary>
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

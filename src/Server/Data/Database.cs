using System.Reflection;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using SQLitePCL;

namespace Saltwing.Server;

/// <summary>
/// Everything that a player can lose. Statements are written with their values in place, as in
/// Run($"UPDATE player SET gold = {gold} WHERE id = {id}"); each value travels as a parameter, never as part of the text.
/// </summary>
public sealed partial class Database : IDisposable
{
    /// <summary>Files of SQL that each database runs once, in the order of their names.</summary>
    private const string Steps = "Steps/";

    private readonly SqliteConnection connection;
    private readonly Dictionary<string, SqliteCommand> commands = [];
    private bool writing;

    public Database(string file)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString());
        try
        {
            Begin();
        }
        catch (SqliteException error) when (error.SqliteErrorCode is raw.SQLITE_CORRUPT or raw.SQLITE_NOTADB)
        {
            connection.Dispose();
            throw new IOException($"{file} is damaged. Put a copy in its place, or move it away to begin anew.", error);
        }
    }

    private void Begin()
    {
        connection.Open();
        // Full: an answer that left the server is on the disk, whatever happens to the power.
        Script("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL; PRAGMA foreign_keys = ON; PRAGMA busy_timeout = 5000;");
        Script("CREATE TABLE IF NOT EXISTS step (name TEXT PRIMARY KEY) STRICT");
        // accounts from before there were steps have taken the first one
        if (One<long>($"PRAGMA user_version") == 1)
            Script("BEGIN; INSERT INTO step VALUES ('001-accounts'); PRAGMA user_version = 2; COMMIT;");
        Assembly server = typeof(Database).Assembly;
        foreach (string step in server.GetManifestResourceNames().Where(name => name.StartsWith(Steps)).Order(StringComparer.Ordinal))
        {
            string name = step[Steps.Length..];
            if (One<long>($"SELECT 1 FROM step WHERE name = {name}") == 1)
                continue;
            using var text = new StreamReader(server.GetManifestResourceStream(step)!);
            Script($"BEGIN; {text.ReadToEnd()} INSERT INTO step VALUES ('{name}'); PRAGMA user_version = 2; COMMIT;");
        }
    }

    /// <summary>Changes something. The first change of a request begins its transaction.</summary>
    public int Run(FormattableString statement)
    {
        if (!writing)
            Command($"BEGIN IMMEDIATE").ExecuteNonQuery();
        writing = true;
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

    public void Commit()
    {
        if (writing)
            Command($"COMMIT").ExecuteNonQuery();
        writing = false;
    }

    public void Rollback()
    {
        // After some errors, such as a full disk, the transaction is over already.
        if (writing && raw.sqlite3_get_autocommit(connection.Handle) == 0)
            Command($"ROLLBACK").ExecuteNonQuery();
        writing = false;
    }

    private SqliteCommand Command(FormattableString statement)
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

    private void Script(string text)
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

/*
 * Checks the SQL in the server's source against a real database. The sources are parsed as C#,
 * each interpolated string becomes plain text with 1 in place of its values, and those that begin
 * like a statement are handed to SQLite for explanation only. For example, "WHERE id = {player}"
 * is tested as "WHERE id = 1". Failures are gathered, so one run names them all.
 */
using System.Runtime.CompilerServices;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.Data.Sqlite;

namespace Saltwing.Server.Tests;

public sealed class StatementTests
{
    /// <summary>
    /// Finds wrong names of tables and columns in SQL statements before a player's request does, also in the database of an older server, which runs only the
    /// steps that were added since.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheDatabaseUnderstandsEveryStatement(bool isOld)
    {
        string root = AppContext.BaseDirectory;
        // Climbs from the output folder to the solution. Without a solution file above it, the
        // path ends as null and Path.Combine throws.
        while (!File.Exists(Path.Combine(root, "Saltwing.slnx")))
            root = Path.GetDirectoryName(root)!;
        string accounts = Path.Combine(Directory.CreateTempSubdirectory("saltwing-").FullName, "data");
        if (isOld)
        {
            // Without pooling, Dispose really closes the file before Database opens it.
            using var older = new SqliteConnection($"Data Source={accounts};Pooling=False");
            older.Open();
            using SqliteCommand tables = older.CreateCommand();
            tables.CommandText = File.ReadAllText(Path.Combine(root, "tests", "Server.Tests", "OldAccounts.sql"));
            tables.ExecuteNonQuery();
        }
        using var data = new Database(accounts);
        List<string> wrong = [];
        int understood = 0;
        foreach (string file in Directory.GetFiles(Path.Combine(root, "src", "Server"), "*.cs", SearchOption.AllDirectories))
        {
            foreach (string statement in CSharpSyntaxTree.ParseText(File.ReadAllText(file)).GetRoot().DescendantNodes()
                .OfType<InterpolatedStringExpressionSyntax>().Select(WithNumbers))
            {
                if (statement.TrimStart().Split(' ', 2)[0] is not ("SELECT" or "INSERT" or "UPDATE" or "DELETE" or "WITH"))
                    continue;
                try
                {
                    // EXPLAIN makes SQLite compile the statement without running it, so a wrong
                    // name fails while no row changes.
                    data.Rows(FormattableStringFactory.Create("EXPLAIN " + statement), static _ => 0);
                    understood++;
                }
                catch (SqliteException error)
                {
                    wrong.Add($"{Path.GetFileName(file)}: {error.Message}: {statement}");
                }
            }
        }
        Assert.Empty(wrong);
        // With no statement found, the list of errors would be empty, too, and the test would pass
        // without having checked anything.
        Assert.NotEqual(0, understood);
    }

    /// <summary>The text of a statement, with a number in place of each value.</summary>
    static string WithNumbers(InterpolatedStringExpressionSyntax text) =>
        string.Concat(text.Contents.Select(static part => part is InterpolatedStringTextSyntax words ? words.TextToken.ValueText : "1"));
}

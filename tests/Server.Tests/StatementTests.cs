using System.Runtime.CompilerServices;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.Data.Sqlite;

namespace Saltwing.Server.Tests;

public sealed class StatementTests
{
    /// <summary>Finds wrong names of tables and columns in SQL statements before a player's request does.</summary>
    [Fact]
    public void TheDatabaseUnderstandsEveryStatement()
    {
        string root = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(root, "Saltwing.slnx")))
            root = Path.GetDirectoryName(root)!;
        using var data = new Database(Path.Combine(Directory.CreateTempSubdirectory("saltwing-").FullName, "data"));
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
        Assert.NotEqual(0, understood);
    }

    /// <summary>The text of a statement, with a number in place of each value.</summary>
    static string WithNumbers(InterpolatedStringExpressionSyntax text) =>
        string.Concat(text.Contents.Select(static part => part is InterpolatedStringTextSyntax words ? words.TextToken.ValueText : "1"));
}

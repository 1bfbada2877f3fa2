/*
 * Runs the message generator inside the test on a short text, and compares the one error that it
 * reports with the expected file, line and words. TextFile hands the text to the compiler's driver
 * from memory, so no file is needed.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Text;

namespace Saltwing.Protocol.Tests;

/// <summary>An error in a message file is reported with its position.</summary>
public sealed class MessageFileTests
{
    sealed class TextFile(string text) : AdditionalText
    {
        public override string Path => "chat.txt";
        public override SourceText GetText(CancellationToken stop = default) => SourceText.From(text);
    }

    /// <summary>
    /// Each text has one mistake, and the line is counted from 1. In the fourth case x takes number
    /// 3, so the next field needs at least 4.
    /// </summary>
    [Theory]
    [InlineData("1 A { int x }\n1 B", 2, "id 1 belongs to A")]
    [InlineData("1 A {\n  int x,\n  integer y }", 3, "unknown type 'integer'")]
    [InlineData("1 A { int x,\n int x }", 2, "there is another 'x' in A")]
    [InlineData("1 A { int x @ 3,\n int y @ 2 }", 2, "field numbers must rise: 4 or more")]
    [InlineData("1 A { int x\n int y }", 2, "expected ',' instead of 'int'")]
    [InlineData("# nothing\n\n1 A { enum K { ONE } K k = TWO }", 3, "K has no 'TWO'")]
    [InlineData("1 A { int x = \"one\" }", 1, "'one' is no default for a int")]
    [InlineData("1 A {\n int event }", 2, "'event' is a keyword of C#, and no name")]
    [InlineData("1 A { int x,", 1, "expected a name instead of ''")]
    public void MistakesNameTheirLine(string text, int line, string message)
    {
        CSharpGeneratorDriver driver = CSharpGeneratorDriver.Create(
            [new MessageGenerator.Generator().AsSourceGenerator()], ImmutableArray.Create<AdditionalText>(new TextFile(text)));
        // A mistake must give exactly one report, without others that merely follow from it. The
        // compilation is empty, as the generator's input is the text.
        Diagnostic mistake = Assert.Single(driver.RunGenerators(CSharpCompilation.Create("test")).GetRunResult().Diagnostics);
        // The compiler counts lines from 0, so one is added.
        Assert.Equal(("chat.txt", line, message),
            (mistake.Location.GetLineSpan().Path, mistake.Location.GetLineSpan().StartLinePosition.Line + 1, mistake.GetMessage()));
    }
}

/*
 * Runs the stages of message generation in order: the parsed files go through Checker, their
 * mistakes are reported, and Writer turns them into one source for each file plus a catalog of all
 * messages.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Saltwing.MessageGenerator;

/// <summary>Generates the message classes from the text files in the folder messages.</summary>
[Generator]
public sealed class Generator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor MistakeRule = new(
        "MSG001", "Mistake in a message file", "{0}", "Messages", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context) => context.ForFiles(".txt", Generate);

    static void Generate(SourceProductionContext context, List<MessageFile> files)
    {
        var checker = new Checker(files);
        // Types are resolved only when every file was parsed to its end, since a declaration lost
        // to a syntax error would make its uses look unknown.
        if (files.All(f => f.Mistakes.Count == 0))
            checker.Check();
        if (!context.Report(MistakeRule, files))
            return;

        // Kept as a list because the same code is both added as source and hashed for the catalog.
        List<(string Name, string Code)> written = files.Select(file => (file.Name, Code: Writer.Write(file, checker.Fields))).ToList();
        foreach ((string name, string code) in written)
            context.AddSource(name + ".g.cs", SourceText.From(code, Encoding.UTF8));
        string catalog = Writer.WriteCatalog(
            files.SelectMany(f => f.Classes).Where(c => c.IsMessage).OrderBy(c => c.Id), MessageFiles.Fingerprint(written.Select(one => one.Code)));
        context.AddSource("MessageCatalog.g.cs", SourceText.From(catalog, Encoding.UTF8));
    }
}

using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Saltwing.MessageGenerator;

/// <summary>Makes the message classes from the text files in the folder messages.</summary>
[Generator]
public sealed class Generator : IIncrementalGenerator
{
    private static readonly DiagnosticDescriptor MistakeRule = new(
        "MSG001", "Mistake in a message file", "{0}", "Messages", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        IncrementalValueProvider<ImmutableArray<(string Path, string Text)>> texts = context.AdditionalTextsProvider
            .Where(file => file.Path.EndsWith(".txt"))
            .Select((file, stop) => (file.Path, file.GetText(stop)?.ToString() ?? ""))
            .Collect();
        context.RegisterSourceOutput(texts, Generate);
    }

    private static void Generate(SourceProductionContext context, ImmutableArray<(string Path, string Text)> texts)
    {
        List<MessageFile> files = texts.OrderBy(t => t.Path, System.StringComparer.Ordinal).Select(t => Reader.Read(t.Path, t.Text)).ToList();
        if (files.Count == 0)
            return;
        var checker = new Checker(files);
        if (files.All(f => f.Mistakes.Count == 0))
            checker.Check();

        foreach (Mistake mistake in files.SelectMany(f => f.Mistakes))
            context.ReportDiagnostic(Diagnostic.Create(MistakeRule, Location.Create(mistake.Path, default, mistake.Place), mistake.Text));
        if (files.Any(f => f.Mistakes.Count > 0))
            return;

        foreach (MessageFile file in files)
            context.AddSource(file.Name + ".g.cs", SourceText.From(Writer.Write(file, checker.Fields), Encoding.UTF8));
        string catalog = Writer.WriteCatalog(files.SelectMany(f => f.Classes).Where(c => c.IsMessage).OrderBy(c => c.Id));
        context.AddSource("MessageCatalog.g.cs", SourceText.From(catalog, Encoding.UTF8));
    }
}

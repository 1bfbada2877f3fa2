using System;
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Saltwing.MessageGenerator;

/// <summary>The common parts of both generators: reading files and reporting errors.</summary>
internal static class MessageFiles
{
    /// <summary>Reads all files with this extension, in the order of their paths, and passes them on together.</summary>
    public static void ForFiles(this IncrementalGeneratorInitializationContext context, string ending,
        Action<SourceProductionContext, List<MessageFile>> generate)
    {
        var texts = context.AdditionalTextsProvider
            .Where(file => file.Path.EndsWith(ending))
            .Select((file, stop) => (file.Path, Text: file.GetText(stop)?.ToString() ?? ""))
            .Collect();
        context.RegisterSourceOutput(texts, (output, all) =>
        {
            List<MessageFile> files = all.OrderBy(t => t.Path, StringComparer.Ordinal).Select(t => Reader.Read(t.Path, t.Text)).ToList();
            if (files.Count > 0)
                generate(output, files);
        });
    }

    /// <summary>A hash of the generated code that is the same on every machine.</summary>
    public static int Fingerprint(params IEnumerable<string> code)
    {
        uint number = 2166136261;
        foreach (char letter in code.SelectMany(text => text))
            number = (number ^ letter) * 16777619;
        return (int)number;
    }

    /// <returns>true when there are no errors</returns>
    public static bool Report(this SourceProductionContext context, DiagnosticDescriptor rule, List<MessageFile> files)
    {
        List<Mistake> mistakes = files.SelectMany(f => f.Mistakes).ToList();
        foreach (Mistake mistake in mistakes)
            context.ReportDiagnostic(Diagnostic.Create(rule, Location.Create(mistake.Path, default, mistake.Place), mistake.Text));
        return mistakes.Count == 0;
    }
}

/*
 * Connects the layout files to the compiler: Initialize turns each .ui file into a Source and
 * collects them all, and Write builds a Library from them, reports its problems as errors and adds
 * one generated file for each package. All files are handled together because layouts can refer to
 * each other across packages. The equality of Source decides whether the compiler can reuse the
 * last result.
 */
using System;
using System.Collections.Immutable;
using System.IO;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;
using Saltwing.Engine.Ui.Layout;

namespace Saltwing.LayoutGenerator;

/// <summary>Generates the component classes from all .ui files. Errors in a layout are reported with their line.</summary>
[Generator]
public sealed class Generator : IIncrementalGenerator
{
    static readonly DiagnosticDescriptor Fault = new("UI1", "Layout", "{0}", "Layout", DiagnosticSeverity.Error, true);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        IncrementalValueProvider<ImmutableArray<Source>> layouts = context.AdditionalTextsProvider
            .Where(static file => file.Path.EndsWith(".ui", StringComparison.Ordinal))
            .Select(static (file, cancel) => new Source(file.Path, file.GetText(cancel)?.ToString() ?? ""))
            .Collect();
        context.RegisterSourceOutput(layouts, static (output, sources) => Write(output, sources));
    }

    static void Write(SourceProductionContext output, ImmutableArray<Source> sources)
    {
        // Sorting by path makes the result independent of the order in which the compiler passes
        // the files. The library's order decides which of two clashing layouts is reported.
        var library = new Library(sources.OrderBy(s => s.Path, StringComparer.Ordinal));
        foreach (Problem problem in library.Problems)
        {
            var line = new LinePosition(Math.Max(0, problem.Line - 1), 0);
            Location place = Location.Create(problem.Path, default, new LinePositionSpan(line, line));
            output.ReportDiagnostic(Diagnostic.Create(Fault, place, problem.Reason));
        }
        foreach (IGrouping<string, LayoutFile>? package in library.Layouts.GroupBy(l => l.Package))
            output.AddSource(package.Key + ".g.cs", new ClassWriter(library, package.Key).Write());
    }
}

/// <summary>The text of one file. If it equals the text of the last build, nothing is generated again.</summary>
public sealed class Source : IEquatable<Source>
{
    public Source(string path, string text)
    {
        Path = path;
        Text = text;
    }

    public string Path { get; }

    public string Text { get; }

    /// <summary>
    /// The folder directly above the file names the package: Lobby/Card.ui is the item Card of the
    /// package Lobby.
    /// </summary>
    public string Package => System.IO.Path.GetFileName(System.IO.Path.GetDirectoryName(Path)!);

    public string Item => System.IO.Path.GetFileNameWithoutExtension(Path);

    public bool Equals(Source? other) => other is not null && Path == other.Path && Text == other.Text;

    public override bool Equals(object? other) => Equals(other as Source);

    public override int GetHashCode() => Path.GetHashCode() ^ Text.GetHashCode();
}

/*
 * Reads all layouts, indexes them by package and item, and collects everything wrong with them in
 * Problems instead of throwing. The constructor does this in two passes: the first reads the files
 * and compares addresses, the second checks references, which may point to layouts that come later
 * in the list. Afterwards Find answers lookups, both for the checks here and for ClassWriter.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Saltwing.Engine.Ui.Layout;

namespace Saltwing.LayoutGenerator;

public sealed class Problem
{
    public Problem(string path, int line, string reason)
    {
        Path = path;
        Line = line;
        Reason = reason;
    }

    public string Path { get; }

    public int Line { get; }

    public string Reason { get; }
}

/// <summary>All layouts. References to other items can only be checked here.</summary>
public sealed class Library
{
    /// <summary>
    /// The package id takes the characters 5 to 12 of an address, so only an address of 14
    /// characters or more has something after it.
    /// </summary>
    const int AddressStart = 5, PackageIdLength = 8;

    /// <summary>
    /// Keys have the form Package.Item. A later layout with the same key replaces the earlier one
    /// here, but both stay in Layouts.
    /// </summary>
    readonly Dictionary<string, LayoutFile> byName = new();

    public Library(IEnumerable<Source> sources)
    {
        var ids = new Dictionary<string, string>();
        var addresses = new Dictionary<string, string>();
        var paths = new Dictionary<LayoutFile, string>();
        foreach (Source source in sources)
        {
            LayoutFile layout = LayoutReader.Read(source.Package, source.Item, source.Text);
            Layouts.Add(layout);
            paths[layout] = source.Path;
            byName[layout.Package + "." + layout.Item] = layout;
            Problems.AddRange(layout.Errors.Select(e => new Problem(source.Path, e.Line, e.Reason)));
            // Skips empty and short addresses, which would otherwise make Substring throw or give
            // no item part to compare.
            if (layout.Address.Length <= AddressStart + PackageIdLength)
                continue;
            string id = layout.Address.Substring(AddressStart, PackageIdLength);
            // The first layout of a package sets the id that the others are measured against.
            if (!ids.TryGetValue(layout.Package, out string? known))
                ids[layout.Package] = id;
            else if (known != id)
                Problems.Add(new Problem(source.Path, 1, $"the package id is {id} here, but {known} in the other layouts of {layout.Package}"));
            if (addresses.TryGetValue(layout.Address, out string? twin))
                Problems.Add(new Problem(source.Path, 1, $"{layout.Address} is already the address of {twin}"));
            // The latest holder is kept, so a third layout with the same address is reported as a
            // twin of the second.
            addresses[layout.Address] = layout.Package + "/" + layout.Item;
        }
        foreach (LayoutFile layout in Layouts)
            CheckItems(layout, paths[layout]);
    }

    public List<LayoutFile> Layouts { get; } = new();

    public List<Problem> Problems { get; } = new();

    /// <summary>Finds an item by its name, which can include the name of its package.</summary>
    public LayoutFile? Find(string name, string package) =>
        byName.TryGetValue(name.Contains('.') ? name : package + "." + name, out LayoutFile? found) ? found : null;

    void CheckItems(LayoutFile layout, string path)
    {
        foreach (LayoutNode node in layout.Flat())
        {
            // A line that the reader has already complained about is skipped, so one slip does not
            // give two errors.
            if (LayoutWords.ClassOf(node.Kind) is null && layout.Errors.All(e => e.Line != node.Line) && Find(node.Kind, layout.Package) is null)
                Problems.Add(new Problem(path, node.Line, $"there is no kind or item {node.Kind}{Nearest(node.Kind, layout)}"));
            LayoutWord? items = node.Words.Find(w => w.Key == "items");
            if (items is { Values.Length: 1 } && Find(items.Values[0], layout.Package) is null)
                Problems.Add(new Problem(path, node.Line, $"there is no item {items.Values[0]} to make rows from{Nearest(items.Values[0], layout)}"));
        }
    }

    /// <summary>
    /// Offers the spellings that a lookup accepts: built-in kinds, bare item names of the same
    /// package, and full names from all packages.
    /// </summary>
    string Nearest(string name, LayoutFile layout) => LayoutWords.Nearest(name,
        LayoutWords.Kinds.Concat(Layouts.Where(l => l.Package == layout.Package).Select(l => l.Item)).Concat(byName.Keys));
}

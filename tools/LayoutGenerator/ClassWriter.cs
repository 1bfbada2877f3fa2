/*
 * Writes the C# source of one package as a single text: a partial class for each class name among
 * its addressed layouts, then a binder that registers their addresses. Write drives the work and
 * passes one layout for each class to WriteClass, which in turn asks TypeOf for the type of each
 * child. The methods append to one shared builder that is not cleared, so an instance serves a
 * single call of Write. The library must be complete beforehand, because TypeOf looks up items of
 * other packages in it.
 */
using System.Collections.Generic;
using System.Linq;
using System.Text;
using Saltwing.Engine.Ui.Layout;

namespace Saltwing.LayoutGenerator;

/// <summary>Writes the component classes of one package, and the binder that registers them.</summary>
sealed class ClassWriter
{
    const string Root = "global::Saltwing.Game.", Toolkit = "global::Saltwing.Engine.Ui.";

    readonly Library library;
    readonly string package;
    readonly StringBuilder text = new();

    public ClassWriter(Library library, string package)
    {
        this.library = library;
        this.package = package;
    }

    public string Write()
    {
        // items without an address are only used by other layouts
        List<LayoutFile> own = library.Layouts.Where(l => l.Package == package && l.Address.Length > 0).ToList();
        text.Append("#nullable enable\nnamespace Saltwing.Game.").Append(package).Append(";\n");
        // Several layouts can share a class name, but the class can be declared only once with its
        // URL and fields. The layout whose item has the name of the class is preferred, otherwise
        // the first in library order. The binder below still registers every address, so all of
        // them become that one class.
        foreach (IGrouping<string, LayoutFile>? same in own.GroupBy(l => l.ClassName))
            WriteClass(same.FirstOrDefault(l => l.Item == l.ClassName) ?? same.First());
        text.Append("\n/// <summary>Tells the toolkit which class each item of the package becomes.</summary>\n");
        text.Append("public static class ").Append(package).Append("Binder\n{\n    public static void BindAll()\n    {\n");
        text.Append("        var packages = ").Append(Toolkit).Append("UiObject.Root.Packages;\n");
        foreach (LayoutFile layout in own)
            text.Append("        packages.Register<").Append(layout.ClassName).Append(">(\"").Append(layout.Address).Append("\");\n");
        return text.Append("    }\n}\n").ToString();
    }

    /// <summary>
    /// Declarations go straight into the shared text, while the assignments collect in a second
    /// builder, because they belong inside ConstructFromXml, which is written after all the fields.
    /// </summary>
    void WriteClass(LayoutFile layout)
    {
        string name = layout.ClassName;
        string parent = layout.BaseClass.Length > 0 ? layout.BaseClass : Toolkit + LayoutWords.ClassOf(layout.Kind);
        text.Append("\npublic partial class ").Append(name).Append(" : ").Append(parent).Append("\n{\n");
        text.Append("    public const string URL = \"").Append(layout.Address).Append("\";\n");
        var bind = new StringBuilder();
        foreach (LayoutController controller in layout.Controllers)
        {
            Field("UiController", controller.Name);
            bind.Append("        ").Append(Safe(controller.Name)).Append(" = GetController(\"").Append(controller.Name).Append("\")!;\n");
        }
        // names that end with _ are only for the layout's own transitions
        foreach (LayoutNode node in layout.Flat().Where(n => n.Name.Length > 0 && !n.Name.EndsWith("_")))
        {
            string type = TypeOf(node.Kind);
            text.Append("    public ").Append(type).Append(' ').Append(Safe(node.Name)).Append(" = null!;\n");
            bind.Append("        ").Append(Safe(node.Name)).Append(" = Child<").Append(type).Append(">(\"").Append(node.Name).Append("\");\n");
        }
        foreach (LayoutTransition transition in layout.Transitions)
        {
            Field("UiTransition", transition.Name);
            bind.Append("        ").Append(Safe(transition.Name)).Append(" = GetTransition(\"").Append(transition.Name).Append("\")!;\n");
        }
        text.Append("\n    /// <summary>Creates the component. Null when its package is not loaded.</summary>\n    public static ").Append(name)
            .Append(" CreateInstance() => (").Append(name).Append(')').Append(Toolkit).Append("UiObject.Root.Packages.Create(\"")
            .Append(layout.Package).Append("\", \"").Append(layout.Item).Append("\")!;\n");
        // The order in the generated method matters: the base construction comes first, then the
        // lookups, and OnConstructed last, so a handwritten part finds its fields filled. Without
        // such a part, the C# compiler drops the call.
        text.Append("\n    protected override void ConstructFromXml()\n    {\n        base.ConstructFromXml();\n").Append(bind)
            .Append("        OnConstructed();\n    }\n\n    partial void OnConstructed();\n}\n");
    }

    void Field(string type, string name) =>
        text.Append("    public ").Append(Toolkit).Append(type).Append(' ').Append(Safe(name)).Append(" = null!;\n");

    /// <summary>
    /// Built-in kinds win over items of the same name.
    /// </summary>
    string TypeOf(string kind)
    {
        if (LayoutWords.ClassOf(kind) is { } plain)
            return Toolkit + plain;
        LayoutFile? item = library.Find(kind, package);
        // An unknown kind still gets a type that compiles, so the build shows the layout's own
        // error and not further ones from the generated class.
        if (item is null)
            return Toolkit + "UiComponent";
        // No class is written for an item without an address, so its field falls back to the
        // toolkit class of the item's kind.
        return item.Address.Length > 0 ? Root + item.Package + "." + item.ClassName : Toolkit + LayoutWords.ClassOf(item.Kind);
    }

    /// <summary>Allows names that are keywords of C#.</summary>
    static string Safe(string name) => "@" + name;
}

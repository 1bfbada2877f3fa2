/*
 * Tests each icon's text by building an `IconDrawing`; the base class reads the files, reports a
 * `FormatException` as an error and writes the asset.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Content.Interface;

/// <summary>Packs the icons of the interface.</summary>
sealed class IconStep : NamedLinesStep
{
    public override string Name => "icons";

    public override IEnumerable<Type> Code => [typeof(IconDrawing)];

    protected override string Asset => "interface/icons.txt";

    protected override void Try(string text) => _ = new IconDrawing(text);
}

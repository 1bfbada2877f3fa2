using Saltwing.Engine;

namespace Saltwing.Content.Interface;

/// <summary>Packs the descriptions from which the pictures of items are modelled.</summary>
sealed class ItemStep : NamedLinesStep
{
    public override string Name => "items";

    public override IEnumerable<Type> Code => [typeof(ItemModel)];

    protected override string Asset => "interface/items.txt";

    protected override void Try(string text) => ItemModel.Build(text);
}

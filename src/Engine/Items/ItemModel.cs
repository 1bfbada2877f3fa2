using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A model together with the way it is shown on a card.</summary>
/// <param name="View">yaw, pitch and roll in degrees for the best view from the front</param>
public sealed record ItemModel(Model Model, Vector3 View)
{
    /// <summary>Replaces the skins of the model.</summary>
    public Skin? Skin { get; init; }

    /// <summary>Name of a part that is left out, such as the wheels of a plane in the air.</summary>
    public string? Without { get; init; }

    /// <summary>Builds a model from a description, see <see cref="ItemModeller"/>. It can also hang under a wing.</summary>
    /// <exception cref="FormatException">names the wrong word</exception>
    public static ItemModel Build(string description, Skin? sheet = null) => new ItemModeller(description).Build(sheet);
}

using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A model and how it is shown on a card.</summary>
/// <param name="View">yaw, pitch and roll in degrees that show it best from the front</param>
public sealed record ItemModel(Model Model, Vector3 View)
{
    /// <summary>Takes the place of the skins that the model has.</summary>
    public Skin? Skin { get; init; }

    /// <summary>The part by this name is left out, as the wheels of a plane in the air.</summary>
    public string? Without { get; init; }

    /// <summary>Models a thing from a line of words, see <see cref="ItemModeller"/>. It can also hang under a wing.</summary>
    /// <exception cref="FormatException">names the word that is wrong</exception>
    public static ItemModel Build(string description, Skin? sheet = null) => new ItemModeller(description).Build(sheet);
}

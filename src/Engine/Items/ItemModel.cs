using System.Numerics;

namespace Saltwing.Engine;

/// <summary>The shape of something that a player owns: it hangs under a wing, or stands on a card as a picture.</summary>
/// <param name="View">yaw, pitch and roll in degrees that show it best from the front</param>
public sealed record ItemModel(Mesh Mesh, Vector3 View)
{
    /// <exception cref="FormatException">names the word that is wrong</exception>
    public static ItemModel Build(string description) => new ItemModeller(description).Build();
}

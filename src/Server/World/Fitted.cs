using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>What a player has built into his planes, for the arithmetic that game and server share. It is read anew for each
/// battle.</summary>
public sealed class Fitted(Player player) : IPlayerState
{
    public int PlaneLevel(int planeId) => player.PlaneLevel(planeId);

    public int PartLevel(int planeId, int part) =>
        (int)player.Data.One<long>($"SELECT level FROM part WHERE player = {player.Id} AND plane = {planeId} AND part = {part}");

    /// <summary>Of the page that the active loadout uses; other planes do not fly.</summary>
    public IReadOnlyDictionary<string, float> ChipTotals(int planeId, bool pvp) =>
        player.ActiveLoadout() is var slot && slot.nPlaneId == planeId && player.ChipPage(slot.nPlaneId, slot.nChipPage) is { } page
            ? Fittings.ChipTotals(ChipPages.Places(page).Select(place => place.Chip), pvp)
            : new Dictionary<string, float>();

    public IReadOnlyDictionary<string, float> RefitPercents(int planeId) =>
        Fittings.RefitPercents(player.Data.Rows($"SELECT refit FROM part WHERE player = {player.Id} AND plane = {planeId} AND refit <> 0",
            row => row.GetInt32(0)));
}

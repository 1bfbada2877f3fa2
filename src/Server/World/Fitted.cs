using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>The upgrades of a player's planes, for the calculations that game and server share. They are read from the database for each battle.</summary>
public sealed class Fitted(Player player) : IPlayerState
{
    public int PlaneLevel(int planeId) => player.PlaneLevel(planeId);

    public int PartLevel(int planeId, int part) =>
        (int)player.Data.One<long>($"SELECT level FROM part WHERE player = {player.Id} AND plane = {planeId} AND part = {part}");

    /// <summary>Sums of the chips on the page that the active loadout uses. Other planes are not flown, so they have none.</summary>
    public IReadOnlyDictionary<string, float> ChipTotals(int planeId, bool pvp) =>
        player.ActiveLoadout() is var slot && slot.nPlaneId == planeId && player.ChipPage(slot.nPlaneId, slot.nChipPage) is { } page
            ? Fittings.ChipTotals(ChipPages.Places(page).Select(place => place.Chip), pvp)
            : new Dictionary<string, float>();

    public IReadOnlyDictionary<string, float> RefitPercents(int planeId) =>
        Fittings.RefitPercents(player.Data.Rows($"SELECT refit FROM part WHERE player = {player.Id} AND plane = {planeId} AND refit <> 0",
            row => row.GetInt32(0)));
}

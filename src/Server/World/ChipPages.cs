using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>
/// Pages of chips for planes. A page only refers to chips, which stay in the bag; it can use a chip as often as the player owns copies of it.
/// </summary>
public static class ChipPages
{
    /// <summary>A chip page of a plane, or null if the player does not own the plane.</summary>
    public static MSG_QX_GAME_DATA_CHIP_PAGE_R? ChipPage(this Player player, int plane, int page) => player.Data.Rows(
        $"SELECT plane, page, name, chips FROM chip_page WHERE player = {player.Id} AND plane = {plane} AND page = {page}", Read).FirstOrDefault();

    public static void SendChipPages(this Player player, int only = 0) => player.Data.Rows(
        $"SELECT plane, page, name, chips FROM chip_page WHERE player = {player.Id} AND ({only} = 0 OR plane = {only}) ORDER BY plane, page", Read)
        .ForEach(player.Send);

    public static void Save(this Player player, MSG_QX_GAME_DATA_CHIP_PAGE_R page)
    {
        string chips = string.Join(',', Places(page).Select(place => place.Chip));
        player.Data.Run($"""
            UPDATE chip_page SET name = {page.strNick}, chips = {chips}
            WHERE player = {player.Id} AND plane = {page.nPlaneId} AND page = {page.nIndex}
            """);
        player.Send(page);
        player.HasRefitted();
    }

    /// <summary>All places of a page, including empty ones.</summary>
    public static IEnumerable<(int Part, int Place, int Chip)> Places(MSG_QX_GAME_DATA_CHIP_PAGE_R page) =>
        from part in Enumerable.Range(0, Hangar.Parts)
        from place in Enumerable.Range(0, Hangar.ChipsAPart)
        select (part, place, page.Part(part)[place]);

    /// <summary>The reason why the chip at a place cannot be there; 0 when it can.</summary>
    public static int Judge(this Player player, MSG_QX_GAME_DATA_CHIP_PAGE_R page, int part, int place)
    {
        if (part is < 0 or >= Hangar.Parts)
            return MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.ERR_GRADE;
        string[] places = player.ChipPlaces(page.nPlaneId, part);
        if (place < 0 || place >= places.Length || place >= Hangar.ChipsAPart)
            return MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.ERR_GRADE_POS;
        if (places[place] == "0")
            return MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.ERR_UNLOCK;
        int id = page.Part(part)[place];
        if (id == 0)
            return MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.SUCCEED;
        if (ChipMgr.Instance.GetById(id) is not { } chip || Places(page).Count(other => other.Chip == id) > player.Holds(id))
            return MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.NO_CHIPID;
        return chip.colour == 0 || chip.colour.ToString(CultureInfo.InvariantCulture) == places[0]
            ? MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.SUCCEED
            : MSG_QX_CHIP_PAGE_SET_CHIPID_ONE_R.ERR_COLOR;
    }

    /// <summary>Removes a chip from pages that use more copies than the player has left.</summary>
    /// <param name="successor">the chip that replaces it on these pages</param>
    public static void TrimPages(this Player player, int chip, int successor = 0)
    {
        long held = player.Holds(chip);
        foreach (MSG_QX_GAME_DATA_CHIP_PAGE_R page in player.Data.Rows(
            $"SELECT plane, page, name, chips FROM chip_page WHERE player = {player.Id} AND chips <> ''", Read))
        {
            (int Part, int Place, int Chip)[] surplus = [.. Places(page).Where(place => place.Chip == chip).Skip((int)held)];
            if (surplus.Length == 0)
                continue;
            foreach ((int part, int place, _) in surplus)
                page.Part(part)[place] = successor;
            player.Save(page);
        }
    }

    /// <summary>The places for chips in a part. "0" stands for a locked place; the first value is the colour of all places.</summary>
    static string[] ChipPlaces(this Player player, int plane, int part)
    {
        int level = (int)player.Data.One<long>($"SELECT level FROM part WHERE player = {player.Id} AND plane = {plane} AND part = {part}");
        return PlaneUpGradeMgr.Instance.GetById(plane, level) is { } row ? PlaneUpGradeMgr.GetPartColumn(row, part, "Core").Split('|') : [];
    }

    static MSG_QX_GAME_DATA_CHIP_PAGE_R Read(Microsoft.Data.Sqlite.SqliteDataReader row)
    {
        var page = new MSG_QX_GAME_DATA_CHIP_PAGE_R { nPlaneId = row.GetInt32(0), nIndex = row.GetInt32(1), strNick = row.GetString(2) };
        string[] chips = row.GetString(3).Split(',', StringSplitOptions.RemoveEmptyEntries);
        for (int i = 0; i < chips.Length; i++)
            page.Part(i / Hangar.ChipsAPart)[i % Hangar.ChipsAPart] = int.Parse(chips[i], CultureInfo.InvariantCulture);
        return page;
    }
}

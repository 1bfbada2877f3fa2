/*
 * Fills the chip widgets from chip ids or ready attribute values. A bag row looks up its chip and
 * passes it on as a place, and the place in turn passes the id to the icon, so the three levels
 * stay in step. An id without a configuration row hides the icon.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Basics;

partial class ChipIcon
{
    static readonly (int Value, string Sign)[] romans =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>
    /// Takes the largest sign that still fits until nothing is left: 14 gives X, then IV. This
    /// relies on the table running downwards with pairs such as IV in it; zero or less gives an
    /// empty text.
    /// </summary>
    public static string ToRoman(int number)
    {
        string text = "";
        foreach (var (value, sign) in romans)
        {
            for (; number >= value; number -= value)
                text += sign;
        }
        return text;
    }

    public void SetData(int chip)
    {
        Visible = ChipMgr.Instance.GetById(chip) is not null;
        // The previous picture and level remain set, but are hidden.
        if (ChipMgr.Instance.GetById(chip) is not { } row)
            return;
        icon.Url = ResPaths.IconChip + row.icon;
        color.SelectedIndex = row.colour;
        LevelNum.Text = ToRoman(row.level);
    }
}

partial class ChipItem
{
    static readonly Colour[] colours = [Palette.Text3, Palette.Warning, Palette.Accent, Palette.Own];

    /// <summary>Shows a place and its chip. Empty places have a shape for each colour, so that the colour is not the only hint.</summary>
    public void SetData(ChipItemData place)
    {
        Data = place;
        bg.Url = place.chipId == 0 ? ChipDataMgr.GetChipGradeUrl(place.chipColor) : "";
        // Clamping keeps an unexpected colour number inside the table: 7 is drawn like 3.
        bg.Colour = colours[Math.Clamp(place.chipColor, 0, colours.Length - 1)].Fade(place.isLock ? 0.3f : 0.8f);
        Lock.Visible = place.isLock;
        add.Visible = place.chipId == 0 && !place.isLock;
        ChipIcon.SetData(place.chipId);
    }
}

partial class ChipBagItem
{
    /// <param name="count">the amount, or 0 to hide it</param>
    public void SetData(int chip, int count)
    {
        // An unknown chip leaves the row as it was.
        if (ChipMgr.Instance.GetById(chip) is not { } row)
            return;
        Title = count == 0 ? row.name : I18n.Translate("chip/count", row.name, count);
        ChipItem.SetData(new ChipItemData(0, chip, row.colour, false));
    }
}

partial class ChipAttrList
{
    public void SetData(Dictionary<string, ChipAttrListData> values) => attrList.Show(values);
}

partial class ChipAttrTipCom
{
    /// <summary>Shows the values of chips on missions, added up.</summary>
    public void SetData(IEnumerable<int> chips) => list.SetData(ChipValue.Sum(chips, pvp: false));
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game.Hangar;

/// <summary>The chip places of one part.</summary>
partial class ChipPartList
{
    /// <summary>Called when the player presses a place, locked or not.</summary>
    public Action<ChipItemData>? Chosen;

    string[] flags = [];
    int plane, part, slot;

    /// <summary>Colour of this part's chips, also if no place is unlocked yet.</summary>
    int Colour => OpensAt(0).Colour;

    public void SetData(int planeId, int partIndex, int slotPosition)
    {
        (plane, part, slot) = (planeId, partIndex, slotPosition);
        flags = PlaneUpGradeMgr.Instance.GetChipSlotFlags(plane, part);
        ChipList.ItemCount = flags.Length;
    }

    public ChipItemData this[int place] =>
        new(place, ChipDataMgr.GetPageInUse(slot)?.Part(part)[place] ?? 0, Colour, flags[place] == ChipDataMgr.Closed);

    public int Count => flags.Length;

    partial void OnConstructed()
    {
        ChipList.ItemRenderer = RenderSlot;
        ChipList.OnItemClick.Add(() => OnSlotClick(this[ChipList.SelectedIndex]));
    }

    void RenderSlot(int index, UiObject row) => ((Basics.ChipItem)row).SetData(this[index]);

    void OnSlotClick(ChipItemData place)
    {
        Chosen?.Invoke(place);
        if (place.isLock)
            SayWhatOpens(place);
    }

    /// <summary>Names the level of the part that unlocks a place, and offers to go to the parts.</summary>
    public void SayWhatOpens(ChipItemData place)
    {
        (int level, int colour) = OpensAt(place.index);
        NoticeMgr.Instance.ShowNotice(I18n.Translate("chip/closedTitle", level),
            I18n.Translate("chip/closed", PartDataMgr.GetPartName(part), level, I18n.Translate($"chip/colour{colour}")), OnGoUpgradeConfirm, deed: "Go there");
    }

    void OnGoUpgradeConfirm() => GameDataManager.OpenFunction(FunctionOpenType.PART, CloseLoadout, null, plane, (PlaneUpGradeType)part);

    static void CloseLoadout() => UIWindowManager.Instance.CloseWindow("HangarBattleView");

    /// <summary>The part level that unlocks a place, and the colour of its chips. Zeros if no level unlocks it.</summary>
    (int Level, int Colour) OpensAt(int place)
    {
        for (int level = PartDataMgr.GetPartLevel(plane, part); PlaneUpGradeMgr.Instance.GetById(plane, level) is { } row; level++)
        {
            if (PlaneUpGradeMgr.GetPartColumn(row, part, "Core").Split('|').ElementAtOrDefault(place) is { } colour and not ChipDataMgr.Closed)
                return (level, int.Parse(colour, CultureInfo.InvariantCulture));
        }
        return default;
    }
}

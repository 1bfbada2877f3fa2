namespace Saltwing.Game.Hangar;

partial class HangarReformEquipBtn
{
    /// <summary>Sets text and sound of the button to the action that a press would have.</summary>
    internal void Show(CardState state)
    {
        (ctor_isEquip.SelectedPage, Sound) = state switch
        {
            CardState.Fitted => ("fitted", "button-equipped"),
            CardState.Locked => ("locked", "button-locked"),
            _ => ("free", "button-equip"),
        };
    }
}

partial class HangarBeforeBattleMoveBtn
{
    /// <param name="id">the manoeuvre, or 0 for an empty place</param>
    public void ShowManoeuvre(int id)
    {
        Configs.ManeuverActionData? move = ManeuverActionMgr.Instance.GetById(id);
        ctor_isNull.SelectedIndex = move is null ? 1 : 0;
        loader.Url = move is null ? "" : ResPaths.IconManoeuvre + move.icon;
        Title = move?.name ?? "";
    }
}

/*
 * Offers the listed modes and, for the selected one, its maps, then sends the chosen pair to the
 * server. Build fills the mode list and selects the current mode; ShowModeMaps reloads the maps at
 * each redraw and each click on a mode. The map list has one row more than maps, because row 0 is
 * the random map, so rows must be translated through MapAt.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Maps;
using Saltwing.Game.RoomView;

namespace Saltwing.Game;

/// <summary>Choice of a room's mode and map. Parameters: the current mode and map.</summary>
public sealed class ChangeModeAndMapView : Screen<ChangeModeAndMap>
{
    List<Configs.ModeData> modes = [];
    List<Configs.MapData> maps = [];

    /// <summary>
    /// A list without a selection reports -1, which counts as the first mode. At least one mode
    /// must be listed.
    /// </summary>
    Configs.ModeData ModeRow => modes[Math.Max(0, Pane.modeList.SelectedIndex)];

    Configs.MapData MapRow => MapAt(Pane.mapList.SelectedIndex);

    /// <summary>The map at a place of the list. The first place stands for a random map.</summary>
    Configs.MapData MapAt(int place) => place > 0 ? maps[place - 1] : MapDataMgr.CreateDefaultMap();

    protected override void Build()
    {
        modes = [.. ModeDataMgr.Instance.tableData.mDataMap.Values.Where(static mode => mode.roomListed == 1)];
        Pane.modeList.ItemRenderer = RenderModeItem;
        Pane.modeList.ItemCount = modes.Count;
        Pane.modeList.OnItemClick.Add(ShowModeMaps);
        // FindIndex gives -1 for a mode that is not listed, and the first mode is selected
        // instead.
        Pane.modeList.Select(Math.Max(0, modes.FindIndex(mode => mode.id == Given(0, 0))));
        Pane.mapList.ItemRenderer = RenderMapItem;
        Pane.OkBtn.OnClick.Add(OnConfirmClick);
        Pane.topBar.Init();
        Pane.topBar.SetData(I18n.Translate("room/modeAndMap"));
        Pane.topBar.OnBackClickCall = Close;
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.modeList.ItemAt(Math.Max(0, Pane.modeList.SelectedIndex)));
    }

    protected override void Redraw() => ShowModeMaps();

    void ShowModeMaps()
    {
        maps = GameDataManager.GetModeMaps(ModeRow.id);
        // With 4 maps the list has 5 rows, and row 1 shows maps[0]. The selection returns to row
        // 0, because the old place would mean another map in the new mode.
        Pane.mapList.ItemCount = maps.Count + 1;
        Pane.mapList.Select(0);
    }

    void RenderModeItem(int index, UiObject row)
    {
        var button = (RoomChangeModeBtn)row;
        (button.Title, button.Icon, button.unshow.Visible) = (modes[index].name, "icon:" + modes[index].icon, false);
    }

    void RenderMapItem(int index, UiObject row)
    {
        var button = (RoomChangeMapBtn)row;
        Configs.MapData map = MapAt(index);
        (button.Title, button.Icon) = (map.mapTitle, LandChart.Of(map, World.Current.View));
        button.RandomIconCom.Visible = index == 0;
    }

    void OnConfirmClick()
    {
        (GameDataManager.curSelectModeID, GameDataManager.curSelectMapID) = (ModeRow.id, MapRow.mapId);
        Settings.SelectedMode.Value = ModeRow.id;
        Settings.SelectedMap.Value = MapRow.mapId;
        Requests.NetSendChangeModeAndMap(ModeRow.id, MapRow.mapId);
        GoBack();
    }
}

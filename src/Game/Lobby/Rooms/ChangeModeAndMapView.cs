using Saltwing.Engine.Ui;
using Saltwing.Game.Basics;
using Saltwing.Game.Maps;
using Saltwing.Game.RoomView;

namespace Saltwing.Game;

/// <summary>What a room plays, and where. Parameters: mode and map of now.</summary>
public sealed class ChangeModeAndMapView : Screen<ChangeModeAndMap>
{
    const int AnyMap = 0;

    List<Configs.ModeData> modes = [];
    List<Configs.MapData> maps = [];

    Configs.ModeData Mode => modes[Math.Max(0, Pane.modeList.SelectedIndex)];

    /// <summary>The first place of the list leaves it to chance.</summary>
    int Map => Pane.mapList.SelectedIndex > 0 ? maps[Pane.mapList.SelectedIndex - 1].mapId : AnyMap;

    protected override void Build()
    {
        modes = [.. ModeDataMgr.Instance.tableData.mDataMap.Values.Where(static mode => mode.roomListed == 1)];
        Pane.modeList.ItemRenderer = RenderModeItem;
        Pane.modeList.ItemCount = modes.Count;
        Pane.modeList.OnItemClick.Add(ShowModeMaps);
        Pane.modeList.Select(Math.Max(0, modes.FindIndex(mode => mode.id == Given(0, 0))));
        Pane.mapList.ItemRenderer = RenderMapItem;
        Pane.OkBtn.OnClick.Add(OnConfirmClick);
        TopBar bar = TopBar.CreateInstance();
        Pane.AddChild(bar);
        bar.Init();
        bar.SetData(I18n.Translate("room/modeAndMap"));
        bar.OnBackClickCall = Close;
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.modeList.ItemAt(Math.Max(0, Pane.modeList.SelectedIndex)));
    }

    protected override void Redraw() => ShowModeMaps();

    void ShowModeMaps()
    {
        maps = GameDataManager.GetModeMaps(Mode.id);
        Pane.mapList.ItemCount = maps.Count + 1;
        Pane.mapList.Select(AnyMap);
    }

    void RenderModeItem(int index, UiObject row)
    {
        var button = (RoomChangeModeBtn)row;
        (button.Title, button.Icon, button.unshow.Visible) = (modes[index].name, "icon:" + modes[index].icon, false);
    }

    void RenderMapItem(int index, UiObject row)
    {
        var button = (RoomChangeMapBtn)row;
        Configs.MapData map = index == 0 ? MapDataMgr.CreateDefaultMap() : maps[index - 1];
        (button.Title, button.Icon) = (map.mapTitle, LandChart.Of(map, World.Current.View));
        button.RandomIconCom.Visible = index == 0;
    }

    void OnConfirmClick()
    {
        (GameDataManager.curSelectModeID, GameDataManager.curSelectMapID) = (Mode.id, Map);
        World.Current.Settings.Set(SettingsKeys.SelectedMode, Mode.id);
        World.Current.Settings.Set(SettingsKeys.SelectedMap, Map);
        Requests.NetSendChangeModeAndMap(Mode.id, Map);
        GoBack();
    }
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game.SingleModesView;

/// <summary>A stage on the map of its chapter, and the stage that must be cleared before it; 0 for none.</summary>
readonly record struct MapStage(UiButton Button, UiController State, int Stage, int Gate);

/// <summary>What all maps do: show which stages are open, and pick one.</summary>
sealed class ChapterMap
{
    const int Locked = 0, Open = 1, Picked = 2;

    readonly MapStage[] stages;

    public ChapterMap(UiComponent map, params MapStage[] stages)
    {
        this.stages = stages;
        map.ListenLobby(ReceiveMsg.DATA_REFRESH_GAME_STAGE, RefreshStates);
        foreach (MapStage stage in stages)
            stage.Button.OnClick.Add(() => Pick(stage.Stage));
        for (int i = 1; i < stages.Length; i++)
            map.AddChild(Way(map, stages[i - 1].Button, stages[i].Button), 0);
        RefreshStates();
    }

    /// <summary>A thin line from one circle to the next.</summary>
    static UiGraph Way(UiComponent map, UiObject from, UiObject to)
    {
        const float thickness = 2f, toMiddle = 8f;
        Vector2 a = Middle(from), b = Middle(to), way = b - a;
        float begin = from.Width / 2f, length = way.Length() - begin - to.Width / 2f;
        Vector2 middle = a + Vector2.Normalize(way) * (begin + length / 2f);
        return new UiGraph
        {
            Size = new Vector2(length, thickness),
            Position = middle - new Vector2(length, thickness) / 2f,
            Rotation = MathF.Atan2(way.Y, way.X) * Space.ToDegrees,
            Colour = Palette.Text3.Fade(0.6f),
            Touchable = false,
        };

        Vector2 Middle(UiObject button) => map.RootToLocal(button.LocalToRoot(button.Size / 2f)) - new Vector2(0f, toMiddle);
    }

    public static MapStage Place(SingleModesBtnCom place, int stage, int gate)
    {
        place.btnSingleLevel.txtLevel.Text = (stage % 10000).ToString(CultureInfo.InvariantCulture);
        return new(place.btnSingleLevel, place.btnSingleLevel.ctor_State, stage, gate);
    }

    public static MapStage Boss(SingleModesBossBtnCom place, int stage, int gate) =>
        new(place.btnSingleBossLevel, place.btnSingleBossLevel.ctor_State, stage, gate);

    void RefreshStates()
    {
        foreach (MapStage stage in stages)
        {
            bool open = stage.Gate == 0 || GameDataManager.gameDataStageDic.ContainsKey(stage.Gate);
            stage.State.SelectedIndex = !open ? Locked : GameDataManager.curSelectSingleModeId == stage.Stage ? Picked : Open;
        }
    }

    /// <summary>A locked stage can be looked at, too.</summary>
    void Pick(int stage)
    {
        GameDataManager.curSelectSingleModeId = stage;
        BroadcastMsg.SharedInstance.BroadcastEvent(ReceiveMsg.DATA_REFRESH_CLICK_GAME_STAGE, stage);
        RefreshStates();
    }
}

partial class SingleModesLevelItem_1
{
    partial void OnConstructed() => _ = new ChapterMap(this,
        ChapterMap.Place(btnSingleLevel_1, 10001, 0), ChapterMap.Place(btnSingleLevel_2, 10002, 10001),
        ChapterMap.Place(btnSingleLevel_3, 10003, 10002), ChapterMap.Place(btnSingleLevel_4, 10004, 10003),
        ChapterMap.Boss(btnSingleBossLevel, 10005, 10004));
}

partial class SingleModesLevelItem_2
{
    /// <summary>The great ship is met twice on this map: its stage has two places.</summary>
    partial void OnConstructed() => _ = new ChapterMap(this,
        ChapterMap.Place(btnSingleLevel_1, 20001, 10005), ChapterMap.Place(btnSingleLevel_2, 20002, 20001),
        ChapterMap.Place(btnSingleLevel_3, 20003, 20002), ChapterMap.Place(btnSingleLevel_4, 20004, 20003),
        ChapterMap.Place(btnSingleLevel_5, 20005, 20004), ChapterMap.Boss(btnSingleBossLevel, 20004, 20003));
}

partial class SingleModesLevelItem_3
{
    partial void OnConstructed() => _ = new ChapterMap(this,
        ChapterMap.Place(btnSingleLevel_1, 30001, 20004), ChapterMap.Place(btnSingleLevel_2, 30002, 30001),
        ChapterMap.Place(btnSingleLevel_3, 30003, 30002), ChapterMap.Place(btnSingleLevel_4, 30004, 30003),
        ChapterMap.Boss(btnSingleBossLevel, 30005, 30004));
}

partial class SingleModesLevelItem_4
{
    partial void OnConstructed() => _ = new ChapterMap(this,
        ChapterMap.Place(btnSingleLevel_1, 40001, 30005), ChapterMap.Place(btnSingleLevel_2, 40002, 40001),
        ChapterMap.Place(btnSingleLevel_3, 40003, 40002), ChapterMap.Boss(btnSingleBossLevel, 40004, 40003));
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game.SingleModesView;

/// <summary>A stage on the map of its chapter. Gate is the stage that must be cleared before it, or 0.</summary>
readonly record struct MapStage(UiButton Button, UiController State, int Stage, int Gate);

/// <summary>The stages on a chapter's map: shows which are open, and lets the player select one.</summary>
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
        Rect[] names = [.. stages.Select(stage => NamePlace(map, stage.Button))];
        for (int i = 1; i < stages.Length; i++)
        {
            // a stage may have two pins, and only the first is part of the route
            if (!stages[..i].Any(earlier => earlier.Stage == stages[i].Stage))
                AddWay(map, stages[i - 1], stages[i], names);
        }
        RefreshStates();
    }

    /// <summary>The part of the map that the name below a pin covers.</summary>
    static Rect NamePlace(UiComponent map, UiButton pin)
    {
        var name = (UiText)pin.GetChild("title")!;
        Vector2 size = new(name.TextWidth, name.TextHeight), middle = Middle(map, name);
        return new Rect(middle.X - size.X / 2f, middle.Y - size.Y / 2f, size.X, size.Y);
    }

    static Vector2 Middle(UiComponent map, UiObject part) => map.RootToLocal(part.LocalToRoot(part.Size / 2f));

    /// <summary>Draws the route between two stages as a dashed curve. It is interrupted at names, because a dash above a letter looks like an accent.</summary>
    static void AddWay(UiComponent map, in MapStage from, in MapStage to, Rect[] names)
    {
        const float Stroke = 9f, Gap = 7f, Thickness = 2f, Bow = 0.12f, Clear = 30f;
        Vector2 a = Middle(map, from.Button), b = Middle(map, to.Button), way = b - a;
        bool open = GameDataManager.gameDataStageDic.ContainsKey(from.Stage);
        float length = way.Length();
        Vector2 At(float t) => a + way * t + new Vector2(way.Y, -way.X) * (Bow * 4f * t * (1f - t) * (way.X > 0f ? 1f : -1f));
        for (float along = Clear; along < length - Clear; along += Stroke + Gap)
        {
            Vector2 here = At(along / length), next = At(MathF.Min(1f, (along + Stroke) / length)), step = next - here;
            if (names.Any(name => name.Contains((here + next) / 2f)))
                continue;
            map.AddChild(new UiGraph
            {
                Size = new Vector2(Stroke, Thickness),
                Position = (here + next - new Vector2(Stroke, Thickness)) / 2f,
                Rotation = MathF.Atan2(step.Y, step.X) * Space.ToDegrees,
                Colour = open ? Palette.Text1.Fade(0.8f) : Palette.Text1.Fade(0.3f),
                Touchable = false,
            }, 0);
        }
    }

    public static MapStage Place(SingleModesBtnCom place, int stage, int gate)
    {
        place.btnSingleLevel.txtLevel.Text = (stage % 10000).ToString(CultureInfo.InvariantCulture);
        place.btnSingleLevel.Title = NameOf(stage);
        return new(place.btnSingleLevel, place.btnSingleLevel.ctor_State, stage, gate);
    }

    public static MapStage Boss(SingleModesBossBtnCom place, int stage, int gate)
    {
        place.btnSingleBossLevel.Title = NameOf(stage);
        return new(place.btnSingleBossLevel, place.btnSingleBossLevel.ctor_State, stage, gate);
    }

    static string NameOf(int stage) => GamestageMgr.Instance.tableData.Find(stage)?.stageName ?? "";

    void RefreshStates()
    {
        foreach (MapStage stage in stages)
        {
            bool open = stage.Gate == 0 || GameDataManager.gameDataStageDic.ContainsKey(stage.Gate);
            foreach (string mark in (ReadOnlySpan<string>)["done", "doneMark"])
                stage.Button.GetChild(mark)?.Visible = GameDataManager.gameDataStageDic.ContainsKey(stage.Stage);
            bool chosen = GameDataManager.curSelectSingleModeId == stage.Stage;
            stage.State.SelectedIndex = !open ? Locked : chosen ? Picked : Open;
            stage.Button.GetChild("lookedAt")?.Visible = chosen && !open;
        }
    }

    /// <summary>Selects a stage. Locked ones can be selected as well, to read about them.</summary>
    void Pick(int stage)
    {
        GameDataManager.curSelectSingleModeId = stage;
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.DATA_REFRESH_CLICK_GAME_STAGE, stage);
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
    /// <summary>The large ship is the fourth stage and also the chapter's boss. Its two pins are in
    /// the same place, and only the second is visible.</summary>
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
        ChapterMap.Place(btnSingleLevel_3, 40003, 40002), ChapterMap.Boss(btnSingleBossLevel, 40004, 40003),
        ChapterMap.Place(btnSingleLevel_5, 40005, 40004));
}

/*
 * Maps the class name of a window to an action that opens it with sample content. Screens.Open
 * asks here first, and opens the window without data only when Open returns false. For a known
 * name, Open builds the hangar as a backdrop and then runs the action. Simple pop-ups go through
 * NoticeMgr, others get their data directly, and the battle windows are left to Matches.
 */
using qxmsg;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>Pop-ups that would be empty without a caller, with sample texts and rewards.</summary>
static class Popups
{
    /// <summary>
    /// The actions are only stored here, so no text is translated and no window made before Open
    /// runs one. Keys must match exactly, including case. BigTipWindow joins 21 paragraphs to get a
    /// long text: (n - 1) % 7 + 1 runs through tips 1 to 7 three times, so n = 8 gives tip 1 again.
    /// </summary>
    static readonly Dictionary<string, Action> all = new()
    {
        [nameof(TipWindow)] = static () => NoticeMgr.Instance.ShowTip(I18n.Translate("platform/oneAccount")),
        [nameof(BigTipWindow)] = static () => NoticeMgr.Instance.ShowHelpTip(
            string.Join("\n\n", Enumerable.Range(1, 21).Select(static n => I18n.Translate($"loading/tip{(n - 1) % 7 + 1}")))),
        [nameof(NoticeWindow)] = static () => NoticeMgr.Instance.ShowNotice(
            I18n.Translate("settings/deleteTitle"), I18n.Translate("settings/delete"), null),
        [nameof(SettingWindow)] = static () => NoticeMgr.Instance.ShowSetting(),
        [nameof(NickInputWindow)] = static () => NoticeMgr.Instance.ShowNickInputNotice(
            I18n.Translate("layout/Name"), static _ => { }, null, rename: true),
        [nameof(ScoketConnectWindow)] = static () => NoticeMgr.Instance.ShowScoketConnectnNotice(),
        [nameof(CommonConfirmWindow)] = static () => NoticeMgr.Instance.ShowConfirmTip(
            I18n.Translate("menu/escapedTitle"), I18n.Translate("menu/escaped", 25)),
        [nameof(CommonGetRwdNormalView)] = static () => UIWindowManager.Instance.OpenWindow<CommonGetRwdNormalView>(null, Rewards()),
        [nameof(CommonGetRwdShowView)] = static () => UIWindowManager.Instance.OpenWindow<CommonGetRwdShowView>(
            null, new ItemInfo { id = Rows.FirstPlane, num = 1 }, false),
        [nameof(FighterBuffWindow)] = static () => UIWindowManager.Instance.OpenWindow<FighterBuffWindow>()
            .InitView([.. ((int[])[3, 42, 61]).Select(static id => BuffDataMgr.Instance.GetBuffData(id))], true, true),
        [nameof(BoxRwdWindow)] = ChooseFromBox,
        [nameof(FighterSurvivalMissionClearWindow)] = static () => UIWindowManager.Instance.OpenWindow<FighterSurvivalMissionClearWindow>(
            null, new SurvivalBattleResult { iWave = 12, iPassTime = 754, iRwd = 2400, isNewRecord = true }, "survival-grade-3"),
        [nameof(FighterSurvivalMissionFailWindow)] = static () => UIWindowManager.Instance.OpenWindow<FighterSurvivalMissionFailWindow>(
            null, new SurvivalBattleResult { iPassTime = 203, iRwd = 600 }),
        [nameof(VideoCom)] = PlayVideo,
        [nameof(MatchMainView)] = Matches.Versus,
        [nameof(PvpFighterInfoWindow)] = Matches.Board,
        [nameof(PvpResultWindow)] = Matches.Result,
        [nameof(PvpResultDetailWindow)] = Matches.Detail,
    };

    public static bool Open(string name)
    {
        // An unknown name returns before the hangar is built, so the caller can go on with an
        // untouched scene.
        if (!all.TryGetValue(name, out Action? show))
            return false;
        HangarStage.Build();
        show();
        return true;
    }

    /// <summary>
    /// The panel is put on the root and centred first, then handed to the component by Init, which
    /// has to precede PrepareVideo and PlayVideo.
    /// </summary>
    static void PlayVideo()
    {
        Game.Basics.VideoPanel panel = Game.Basics.VideoPanel.CreateInstance();
        UiObject.Root.AddChild(panel);
        panel.Centre();
        VideoCom video = new SceneObject("Video").Add<VideoCom>();
        video.Init(panel);
        video.PrepareVideo();
        video.PlayVideo(1);
    }

    static void ChooseFromBox()
    {
        // The same id goes into the message and to the window, which ties the window to the
        // contents received just before.
        const int hangarCrate = 8003;
        // The order matters: sign in, then receive the box's contents, then open the window that
        // offers them.
        Evening.SignIn();
        BasicGameProxy.Instance.ReceiveGameDbdataBox(new()
        {
            nBoxId = hangarCrate, ltData = [.. ((int[])[1015, 1021, 1027, 1033]).Select(static plane => new _ITEM { nItemId = plane, nItemNum = 1 })],
        });
        UIWindowManager.Instance.OpenWindow<BoxRwdWindow>(null, hangarCrate);
    }

    /// <summary>
    /// Item 12 is in both lists on purpose of the sample: 4 pieces as a reward and 8 as sold, so
    /// the window has both kinds to show.
    /// </summary>
    static MSG_QX_GAME_REWARD_LIST_R Rewards()
    {
        var list = new MSG_QX_GAME_REWARD_LIST_R { nStage = 10003, ltSold = [new() { nItemId = 12, nItemNum = 8 }] };
        foreach (var (id, count) in ((int, int)[])[(2, 1500), (1, 20), (11, 12), (12, 4), (5, 300)])
            list.ltData.Add(new() { nItemId = id, nItemNum = count });
        return list;
    }
}

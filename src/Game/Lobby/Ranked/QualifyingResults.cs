/*
 * Shows the outcome of a ranked battle. QualifyingWinView and QualifyingLoseView both let
 * RankedResult.ShowResult fill their panes, which compares the present standing in BasicRankProxy
 * with the oldLevel and oldRankNum kept there. After a victory that reaches a higher group,
 * QualifyingRankUpWindow opens on top and closes itself after two seconds. Leaving a result screen
 * clears the game-over message, so the winning streak has to be read before that.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.QualifyingView;

namespace Saltwing.Game;

/// <summary>Shows how a ranked battle has changed the player's rank.</summary>
static class RankedResult
{
    const int Lit = 0, Unlit = 1, LongStreak = 3;

    static BasicRankProxy Ranked => BasicRankProxy.Instance;

    /// <summary>Shows the new rank after a victory, or the one before the battle after a defeat, with the current points below it.</summary>
    public static void ShowResult(UiLoader badge, UiText name, QualifyingStarBigCom template, UiGroup places, QualifyingResultBottomCom bottom, bool won)
    {
        MSG_QX_RANK_DATA_USER_SEASON_R now = Ranked._msg_qx_rank_data_user_season_r;
        // Without a row for the present level nothing in the pane is filled.
        if (RankMgr.Instance.GetRankData(now.nLevel) is not { } present)
            return;
        // After a defeat the badge and stars are those of the level before the battle; if that is
        // unknown, as with −1, the present one stands in.
        Configs.rankData row = won ? present : RankMgr.Instance.GetRankData(Ranked.oldLevel) ?? present;
        badge.Url = ResPaths.IconBadge + row.icon;
        name.Text = row.name;
        template.Visible = false;
        // A group has as many stars as it has levels. In a group of five, a row with star 3 gives
        // three lit and two unlit.
        int stars = Ranked._msg_qx_rank_dbdata_level_r.ltRank.Count(level => level.nRank == row.group);
        for (int n = 1; n <= stars; n++)
        {
            QualifyingStarBigCom star = QualifyingStarBigCom.CreateInstance();
            template.Parent!.AddChild(star);
            // The hidden template lends its parent and position to the copies; the group spreads
            // them out once all have joined it.
            star.Position = template.Position;
            star.Group = places;
            star.ctor_start.SelectedIndex = n <= row.star ? Lit : Unlit;
        }
        places.Arrange();
        // A missing game-over message counts as no streak, so the page for long streaks needs both
        // a victory and at least 3 wins in a row.
        int streak = Ranked._msg_qx_rank_gameover_r?.nWinCur ?? 0;
        bottom.ctor_win.SelectedIndex = won && streak >= LongStreak ? 0 : 1;
        // Uses the present level even after a defeat, since nExp counts within that level and not
        // within the one shown above.
        bottom.txtRankResult.Text = BasicRankProxy.PointsText(present, now.nExp);
        bottom.txtWinCount.Text = won ? I18n.Translate("rank/streak", streak) : "";
        int change = Change(now);
        UiText changed = won ? bottom.txtWinColor : bottom.txtLoseColor;
        changed.Text = I18n.Translate("rank/change", change < 0 ? $"−{-change}" : change > 0 ? $"+{change}" : "0");
        // a player who had no points has lost none
        if (change == 0)
            changed.Colour = Palette.Text2;
    }

    /// <summary>Points won or lost, including those of ranks that were passed.</summary>
    static int Change(MSG_QX_RANK_DATA_USER_SEASON_R now)
    {
        // Points start again in each level, so the plain difference is corrected by the levels
        // between. From level 4 with 80 points to level 5 with 20, where level 4 is worth 100, it
        // is 20 − 80 + 100 = 40. An unknown old level, −1, skips both loops.
        int change = now.nExp - Ranked.oldRankNum;
        for (int level = Ranked.oldLevel; level > 0 && level < now.nLevel; level++)
            change += RankMgr.Instance.GetRankData(level)?.points ?? 0;
        // The way down: from level 5 with 20 points to level 4 with 80 it is 80 − 20 − 100 = −40.
        // Only one of the two loops can run, as the level has either risen or fallen.
        for (int level = now.nLevel; level > 0 && level < Ranked.oldLevel; level++)
            change -= RankMgr.Instance.GetRankData(level)?.points ?? 0;
        return change;
    }

    /// <summary>
    /// Compares groups, not levels, so another star in the same group is no promotion. If either
    /// row is missing the comparison with null gives false.
    /// </summary>
    public static bool MovedUp =>
        RankMgr.Instance.GetRankData(Ranked.oldLevel)?.group < RankMgr.Instance.GetRankData(Ranked._msg_qx_rank_data_user_season_r.nLevel)?.group;
}

public sealed class QualifyingWinView : Screen<QualifyingResultWinFrame>
{
    public override bool IsPopup => true;

    protected override void Build() => Pane.OnClick.Add(OnBackClick);

    protected override void Redraw()
    {
        RankedResult.ShowResult(Pane.loader_badge, Pane.txtRank, Pane.star, Pane.starGroup, Pane.bottomResult, won: true);
        if (RankedResult.MovedUp)
            UIWindowManager.Instance.OpenWindow<QualifyingRankUpWindow>();
    }

    protected override void OnBackClick()
    {
        // Marks the result as shown; the field is kept only until then.
        BasicRankProxy.Instance._msg_qx_rank_gameover_r = null;
        GoBack();
    }
}

public sealed class QualifyingLoseView : Screen<QualifyingResultLoseFrame>
{
    public override bool IsPopup => true;

    protected override void Build() => Pane.OnClick.Add(OnBackClick);

    protected override void Redraw() => RankedResult.ShowResult(Pane.loader_badge, Pane.txtRank, Pane.star, Pane.starGroup, Pane.bottomResult, won: false);

    protected override void OnBackClick()
    {
        BasicRankProxy.Instance._msg_qx_rank_gameover_r = null;
        GoBack();
    }
}

/// <summary>Announces a new group of ranks and closes by itself.</summary>
public sealed class QualifyingRankUpWindow : Screen<QualifyingRankUpFrame>
{
    const float Seconds = 2f;

    public override bool IsPopup => true;

    public override UiButton? BackButton => Pane.btnCancel;

    protected override void Build()
    {
        GameVoiceCtrl.Instance.PlayPvpGameVoice(SoundKey.VoiceRankUp);
        Root.Timers.Once(Seconds, CloseByItself);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.btnCancel);
    }

    public override void Dispose()
    {
        // The window can be closed by its button before the time is up; the timer must not then
        // call GoBack for a window that is gone.
        Root.Timers.Remove(CloseByItself);
        base.Dispose();
    }

    /// <summary>A press in this moment is still meant for the announcement, not for the points below it.</summary>
    void CloseByItself()
    {
        // Has to come first, so that TopWindow is the screen below and no longer this one.
        GoBack();
        if (Root.TopWindow is { } points)
            Root.AwaitCalm(points);
    }

    protected override void Redraw() => Basics.RankSlot.Show(BasicRankProxy.Instance._msg_qx_rank_data_user_season_r.nLevel, Pane.loader_badge, Pane.txtRank);
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Pause view with the key card, the settings and the way out. A battle between players goes on behind it.</summary>
public sealed class FighterPauseWindow : SimpleWindow<FightPage.PauseFrame>
{
    Callback? leave;
    bool paused;

    public override bool IsPopup => true;

    public override UiButton? BackButton => Pane.resumeButton;

    /// <param name="leaveBattle">called when the player wants to leave the battle; asks for confirmation</param>
    public void SetData(Callback leaveBattle) => leave = leaveBattle;

    protected override void OnInit()
    {
        base.OnInit();
        Pane.resumeButton.OnClick.Add(Close);
        Pane.settingsButton.OnClick.Add(() => NoticeMgr.Instance.ShowSetting().SetData(null, leave));
        Pane.leaveButton.OnClick.Add(() => leave?.Invoke());
        KeyTable.Row[] rows = [.. KeyTable.Rows.Where(row => row.Card.Length > 0)];
        Pane.keyList.ItemRenderer = (index, row) => Show(rows[index], (FightPage.KeyRow)row);
        Pane.keyList.ItemCount = rows.Length;
    }

    protected override void OnShown()
    {
        base.OnShown();
        bool among = PreFightInfo.Instance.PvpMode;
        Pane.titleText.Text = I18n.Translate(among ? "battle/page/goesOn" : "battle/page/paused");
        Pane.noteText.Text = among ? I18n.Translate("battle/page/fliesLevel") : "";
        paused = !among && !TimeEx.IsPaused;
        if (paused)
            TimeEx.PauseGame();
        // Enter and the gamepad's button continue the battle at once
        Root.Focus(Pane.resumeButton);
        // the pause key closes the view, too; Escape is left out because it closes every window already
        CloseAt(static input => input.Pressed(KeyTable.Pause) && !input.Pressed(Key.Escape));
    }

    protected override void OnHide()
    {
        if (paused)
            TimeEx.ResumeGame();
        paused = false;
        base.OnHide();
    }

    static void Show(KeyTable.Row key, FightPage.KeyRow row)
    {
        row.actionText.Text = I18n.Translate(key.Text);
        row.mouseText.Text = KeyTable.Label(key.Action, Device.Mouse);
        row.keyboardText.Text = KeyTable.Label(key.Action, Device.Keyboard);
        row.padText.Text = KeyTable.Label(key.Action, Device.Gamepad);
    }
}

/*
 * Gives the button groups of the main screens their functions. A screen calls Bind on a group,
 * which connects each button either to a window or to a tip that the function is not open yet.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game.MainMenu;

/// <summary>A group of buttons that any screen can contain. They have no function before <see cref="Bind"/>.</summary>
public abstract class BaseView : UiComponent
{
    /// <summary>
    /// This number just fills in the text of the tip. The buttons bound to ShowNotOpen show it at
    /// any level.
    /// </summary>
    const int OpensAtLevel = 30;

    /// <summary>
    /// Does nothing by default, so a group without functions can be bound like the others.
    /// </summary>
    public virtual void Bind() { }

    protected static void ShowNotOpen() => NoticeMgr.Instance.ShowTip(I18n.Translate("function/unlock1", OpensAtLevel));
}

partial class BattleEntranceView
{
    public override void Bind()
    {
        btns_ChallengeMode.OnClick.Set(() => UIWindowManager.Instance.OpenWindow<SingleModeView>());
        roomEntryButton.OnClick.Set(OpenRoom);
        foreach (UiButton later in (UiButton[])[unopenedButton1, unopenedButton2, unopenedButton3])
            later.OnClick.Set(ShowNotOpen);
    }

    static void OpenRoom() => UIWindowManager.Instance.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE);
}

partial class BaseFunctionView
{
    public override void Bind()
    {
        btns_Club.OnClick.Set(ShowNotOpen);
        btns_Auction.OnClick.Set(ShowNotOpen);
        btns_Replay.OnClick.Set(ShowNotOpen);
        btns_Shop.OnClick.Set(() => UIWindowManager.Instance.OpenWindow<SynthesizeShoppingMainView>());
        btns_Chat.OnClick.Set(() => UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.WORLD_CHAT));
    }

    /// <summary>Nothing in the game calls it.</summary>
    public void ShowLastChat(MSG_QX_FRIEND_DATA_CHAT_R line) =>
        com_ChatPart.txt_ChatInfoText.Text = I18n.Translate("menu/chatLine", line.strNick, line.strChat);
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game.MainMenu;

// Two small groups of buttons that any screen can hold. They do nothing before they are bound.

partial class BattleEntranceView
{
    const int OpensAtLevel = 30;

    public void Bind()
    {
        btns_ChallengeMode.OnClick.Set(() => UIWindowManager.Instance.OpenWindow<SingleModeView>());
        roomEntryButton.OnClick.Set(OpenRoom);
        foreach (UiButton later in (UiButton[])[unopenedButton1, unopenedButton2, unopenedButton3])
            later.OnClick.Set(ShowNotOpen);
    }

    static void OpenRoom() => UIWindowManager.Instance.OpenWindow<RoomMainView>(null, RoomMatchType.CUSTOM_TYPE);

    internal static void ShowNotOpen() => NoticeMgr.Instance.ShowTip(I18n.Translate("function/unlock1", OpensAtLevel));
}

partial class BaseFunctionView
{
    public void Bind()
    {
        btns_Club.OnClick.Set(BattleEntranceView.ShowNotOpen);
        btns_Auction.OnClick.Set(BattleEntranceView.ShowNotOpen);
        btns_Replay.OnClick.Set(BattleEntranceView.ShowNotOpen);
        btns_Shop.OnClick.Set(() => UIWindowManager.Instance.OpenWindow<SynthesizeShoppingMainView>());
        btns_Chat.OnClick.Set(() => UIWindowManager.Instance.OpenWindow<ChatView>(null, ChatBehavior.WORLD_CHAT));
    }

    public void ShowLastChat(MSG_QX_FRIEND_DATA_CHAT_R line) =>
        com_ChatPart.txt_ChatInfoText.Text = I18n.Translate("menu/chatLine", line.strNick, line.strChat);
}

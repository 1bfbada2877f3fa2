/*
 * Opens the chat, then selects the wanted tab on the window, which loads its page.
 */
using static Saltwing.Game.ReceiveMsg;

namespace Saltwing.Game;

/// <summary>Opens the chat.</summary>
public sealed partial class EventNotifyLogic
{
    [On(GO_TO_FRIEND_CHAT_VIEW)]
    static void OnChatWanted(int tab) => UIWindowManager.Instance.OpenWindow<ChatView>(null, (ChatBehavior)tab).SelectTab(tab);
}

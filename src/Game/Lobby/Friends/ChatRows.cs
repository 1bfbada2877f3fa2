using Saltwing.Engine.Ui;

namespace Saltwing.Game
{
    /// <summary>Addresses of chat rows. The player's own messages are on the right, those of others on the left.</summary>
    static class ChatItemAddress
    {
        public const string Other = "ui://ChatPage/ChatItem", Own = "ui://ChatPage/ChatItemOwn", Private = "ui://ChatPage/ChatItemPrivate",
            PrivateOwn = "ui://ChatPage/ChatItemPrivateOwn";
    }
}

namespace Saltwing.Game.ChatPage
{
    partial class ChatItem
    {
        /// <summary>Height of a row, and of the two lines of text for which it has room.</summary>
        const float Usual = 64f, TwoLines = 44f;

        public void SetData(MSG_QX_FRIEND_DATA_CHAT_R line)
        {
            nameText.Text = line.strNick + (line.nLevel == 0 ? "" : I18n.Translate("chat/level", line.nLevel)) + I18n.Translate("chat/number", line.nSendId);
            Basics.RankSlot.Show(line.nRankLevel, rankIcon, rankText);
            // shows markup as plain text, so that a player cannot send coloured messages
            msgText.Text = UiRichText.Plain(line.strChat);
            Height = Usual + MathF.Max(0f, msgText.TextHeight - TwoLines);
            onlineText.Text = "";
            bool answerable = line.eChannel != MSG_QX_FRIEND_DATA_CHAT_R._CHANNEL.PRIVATE && line.nSendId != GameDataManager.basicPlayerInfo.nUserId;
            OnClick.Set(answerable ? () => OpenPrivateChatWithSender(line) : (Action?)null);
        }

        static void OpenPrivateChatWithSender(MSG_QX_FRIEND_DATA_CHAT_R line) =>
            GameDataManager.basicChatDataInfo.OpenPrivateChat(line.nSendId, line.strNick, line.nLevel, line.bOnline);
    }

    partial class PrivateFriendItem
    {
        public void SetData(PrivateFriendData partner)
        {
            Title = partner.strNick;
            levelText.Text = partner.nLevel == 0 ? "" : I18n.Translate("menu/level", partner.nLevel);
            reddot.Visible = partner.isNewMsg;
            byte online = GameDataManager.basicFriendDataInfo.GetFriend(partner.nFriendID)?.byOnline ?? partner.bOnline;
            onlineText.Text = I18n.Translate(online != 0 ? "friend/online" : "friend/offline");
        }
    }
}

/*
 * Shows the mailbox as a list on the left and the selected mail on the right. Redraw copies the
 * mails from BasicEmailProxy into a sorted list, and rows and clicks refer to it by index. The
 * selection is kept as a mail id, because indexes shift when mails come or go. The buttons just
 * send requests; the list changes when the proxy posts its refresh event, which leads back to
 * Redraw.
 */
using Saltwing.Game.MailView;

namespace Saltwing.Game;

/// <summary>Mails and their attachments, the oldest first.</summary>
public sealed class MailMainView : Screen<MailViewFrame>
{
    const int SecondsADay = 86400;

    List<MSG_QX_EMAIL_UPDATE_R> mails = [];
    /// <summary>
    /// Id of the shown mail, or 0 for none. If no mail has this id, Redraw selects the first one.
    /// </summary>
    int selected;

    MSG_QX_EMAIL_UPDATE_R? Selected => mails.Find(mail => mail.nId == selected);

    protected override void Build()
    {
        RedrawOn(ReceiveMsg.DATA_REFRESH_EMAIL_DATA);
        MailLeftPanelCom left = Pane.maliLeftCom;
        left.mailList.SetVirtual();
        // Reads the field on each call, so rows follow the new list that Redraw puts there.
        left.mailList.ItemRenderer = (index, row) => RenderMail((MailListItem)row, mails[index]);
        left.mailList.OnItemClick.Add(() => Select(mails[left.mailList.SelectedIndex]));
        left.mailGetBtn.OnClick.Add(ClaimAllMails);
        left.mailDeleteBtn.OnClick.Add(DeleteReadMails);
        Pane.mailRightCom.btnMailGet.OnClick.Add(ClaimMail);
        Pane.mailRightCom.btnMailDelete.OnClick.Add(ClaimMail);
    }

    protected override void OnShown()
    {
        base.OnShown();
        // Without a first row, the focus goes to the back button.
        Root.Focus(Pane.maliLeftCom.mailList.ItemAt(0) ?? Pane.mailbackBtn);
    }

    protected override void Redraw()
    {
        mails = [.. BasicEmailProxy.Instance.Emails.Values.OrderBy(mail => mail.nId)];
        MailLeftPanelCom left = Pane.maliLeftCom;
        left.ctor_HaveMail.SelectedIndex = Pane.mailRightCom.ctor_HaveMail.SelectedIndex = mails.Count > 0 ? 0 : 1;
        left.txtMailCount.Text = I18n.Translate("mail/count", mails.Count, mails.Count(mail => mail.bReaded == 0));
        left.mailDeleteBtn.Greyed = mails.Count == 0;
        // Also true for an empty list, so the button is grey then too.
        left.mailGetBtn.Greyed = mails.TrueForAll(mail => mail.ltData.Count == 0);
        left.mailList.ItemCount = mails.Count;
        if (mails.Count > 0)
            Select(Selected ?? mails[0]);
    }

    static void RenderMail(MailListItem row, MSG_QX_EMAIL_UPDATE_R mail)
    {
        row.ctor_read.SelectedIndex = mail.bReaded;
        row.ctor_new.SelectedIndex = 1;
        row.txtMailItemTitle.Text = mail.strTitle;
        row.txtMailItemLeft.Text = DaysLeft(mail);
    }

    static string DaysLeft(MSG_QX_EMAIL_UPDATE_R mail) => I18n.Translate("mail/daysLeft", mail.nLeftTimes / SecondsADay);

    void Select(MSG_QX_EMAIL_UPDATE_R mail)
    {
        // Must run before the selection changes. The second condition prevents another request
        // when a redraw selects the same mail again before the server has answered. A mail that
        // Redraw picks by itself is reported as read too.
        if (mail.bReaded == 0 && mail.nId != selected)
            BasicEmailProxy.Instance.SendEmailRead(mail.nId);
        selected = mail.nId;
        Pane.maliLeftCom.mailList.Select(mails.IndexOf(mail));
        ShowDetail(mail);
    }

    void ShowDetail(MSG_QX_EMAIL_UPDATE_R mail)
    {
        MailRightCom letter = Pane.mailRightCom;
        letter.txtMailTitle.Text = mail.strTitle;
        letter.txtMailSender.Text = I18n.Translate("mail/sender");
        letter.txtMailTime.Text = TimeUtil.FormatServerTime(mail.nCTimer, "yyyy-MM-dd");
        letter.txtMailLessTime.Text = DaysLeft(mail);
        letter.txtMaliMain.txtMain.Text = mail.strDes;
        // Despite its name, this controller depends on the attachments: page 0 with them, page 1
        // without.
        letter.ctor_IsRead.SelectedIndex = mail.ltData.Count > 0 ? 0 : 1;
        ItemTips.ShowExplained(letter.txtMaliMain.listReward, [.. mail.ltData.Select(item => new ItemInfo { id = item.nItemId, num = item.nItemNum })]);
    }

    /// <summary>
    /// Serves both the claim and the delete button, since one request does both. The callback holds
    /// the mail itself, so clearing the selection doesn't change what is sent.
    /// </summary>
    void ClaimMail()
    {
        if (Selected is { } mail)
            Pane.mailRightCom.btnMailGet.Ask(() => BasicEmailProxy.Instance.SendEmailDel(mail.nId));
        selected = 0;
    }

    void ClaimAllMails()
    {
        BasicEmailProxy.Instance.SendEmailDelAll();
        selected = 0;
    }

    void DeleteReadMails()
    {
        if (!mails.Exists(mail => mail.bReaded == 1 && mail.ltData.Count == 0))
            NoticeMgr.Instance.ShowTip(I18n.Translate("mail/nothingRead"));
        BasicEmailProxy.Instance.SendEmailDelReaded();
    }
}

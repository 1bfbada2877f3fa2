/*
 * Fills the mail window with sample letters, or shows it empty. Mail creates the frame, switches
 * both halves to the matching state and, if there are letters, fills the list on the left and the
 * opened letter on the right. The texts come in two languages through Say.
 */
using System.Numerics;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Game.Basics;
using Saltwing.Game.MailView;

namespace Saltwing.Gallery;

static partial class Evening
{
    static void Mail(bool any)
    {
        Floor("kestrel", new Vector3(-9.4f, 3.7f, 13.4f), new Vector3(1.35f, 1.3f, 0.55f), 40f);
        MailViewFrame f = Show("MailView", MailViewFrame.CreateInstance);
        // Both halves must switch together: index 0 is the state with mail, 1 the one without.
        f.maliLeftCom.ctor_HaveMail.SelectedIndex = f.mailRightCom.ctor_HaveMail.SelectedIndex = any ? 0 : 1;
        f.maliLeftCom.mailDeleteBtn.Greyed = f.maliLeftCom.mailGetBtn.Greyed = !any;
        if (!any)
            return;
        (string Title, string From, bool Read)[] mails =
        [
            (Say("Letter 26", "第26封信"), Say("From the yellow box, today", "黄邮筒　今天"), false),
            (Say("Rent for a soup pot", "汤锅租金"), Say("Control, today", "指挥台　今天"), false),
            (Say("She wants her corners back", "她想要回她的边角"), Say("Hanne, yesterday", "汉娜　昨天"), true),
            (Say("Letter 7", "第7封信"), Say("From the yellow box, yesterday", "黄邮筒　昨天"), true),
            (Say("Two bowls", "两碗汤"), Say("Pim, on Monday", "皮姆　周一"), true),
            (Say("Letter 1", "第1封信"), Say("From the yellow box, on Sunday", "黄邮筒　周日"), true),
        ];
        MailLeftPanelCom left = f.maliLeftCom;
        // This count is plain text. It must be changed by hand when letters are added above or
        // their Read values change.
        left.txtMailCount.Text = Say("6 letters, 2 not read", "6封信，2封未读");
        // Set before ItemCount, so that the rows are filled by it when the count creates them. The
        // first row is selected right afterwards and must exist by then.
        left.mailList.ItemRenderer = (i, row) =>
        {
            var item = (MailListItem)row;
            item.ctor_read.SelectedIndex = mails[i].Read ? 1 : 0;
            (item.txtMailItemTitle.Text, item.txtMailItemLeft.Text) = (mails[i].Title, mails[i].From);
        };
        left.mailList.ItemCount = mails.Length;
        ((UiButton)left.mailList.ItemAt(0)!).Selected = true;
        // Shows the details of mails[0], the row selected on the left, so the two must stay in
        // step.
        MailRightCom right = f.mailRightCom;
        (right.txtMailTitle.Text, right.txtMailSender.Text, right.txtMailTime.Text, right.txtMailLessTime.Text) = (mails[0].Title, Say("Found in the yellow box", "寄自黄邮筒"), Say("After Safe Passage", "“护航”之后"), Say("29 January", "1月29日"));
        right.txtMaliMain.txtMain.Text = Say("Dear neighbours,\n\nthe pier is now longer than the lake. We are told that this is a record.\n\nKind regards, the Harbour Office", "亲爱的邻居：\n\n码头现在比湖还长。据说这是个纪录。\n\n港务处 敬上");
        (int Id, int Count)[] gifts = [(2, 300), (21, 1)];
        // Each gift is an item id and an amount, so the first slot shows 300 of item 2.
        right.txtMaliMain.listReward.ItemRenderer = (i, row) => ((itemSlot)row).SetData(new ItemInfo { id = gifts[i].Id, num = gifts[i].Count }, true);
        right.txtMaliMain.listReward.ItemCount = gifts.Length;
    }
}

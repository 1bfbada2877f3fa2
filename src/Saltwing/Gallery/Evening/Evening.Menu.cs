/*
 * Puts fixed sample content into the main menu: it sets the 3D backdrop through Floor, opens the
 * window through UIWindowManager and then overwrites controls of its content pane one by one.
 * Nothing is read from a server, so counts, messages and letters are literals chosen here.
 */
using Saltwing.Tables;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Game.MainMenu;

namespace Saltwing.Gallery;

static partial class Evening
{
    static void Menu()
    {
        Floor("kestrel", new Vector3(-9.4f, 3.7f, 13.4f), new Vector3(1.2f, 1.3f, 0.45f), 42f);
        var window = (MainMenuView)UIWindowManager.Instance.OpenWindow(nameof(MainMenuView))!;
        var f = (MainMenuFrame)window.ContentPane!;
        // Index 1 is forced on the isLock controller of nine buttons, whatever the window chose
        // when it opened.
        foreach (UiController locked in (UiController[])[f.btnBottom_1.isLock, f.btnBottom_2.isLock, f.btnBottom_3.isLock, f.btnBottom_5.isLock, f.btnShop.isLock, f.btnXinshou.isLock, f.btnMail.isLock, f.btnFriend.isLock, f.btnRank.isLock])
            locked.SelectedIndex = 1;
        foreach (UiObject button in (UiObject[])[f.btnXinshou, f.btnMail, f.btnFriend, f.btnRank])
            button.Visible = true;
        f.btnBottom_3.txtCount.Text = "3";
        f.btnXinshou.txtCount.Text = "1";
        f.btnMail.reddot.Visible = true;
        f.Left.Arrange();
        // The height is summed from the members that are shown at this moment, plus 16, so
        // anything that shows or hides one has to run before this line.
        f.leftPanel.Height = f.Left.Members.Where(m => m.IsShown).Sum(m => m.Height) + 16f;
        f.btnSetting2.Visible = f.ChoujiangBtn.Visible = true;
        f.Setting.Arrange();
        f.chatCom.txt_message.Text = Say("Pim: Two bowls of soup that they come back tomorrow.", "皮姆：赌两碗汤，旱海明天还会来。谁接？");
        f.chatCom.reddot.Visible = true;

        f.planeCard.Visible = true;
        f.planeCard.txtPlane.Text = Plane(Own).name;
        f.planeCard.txtKind.Text = Say("Two engines, no weakness", "双发，没有短板");
        f.planeCard.txtLevel.Text = I18n.Translate("menu/level", 9);
        f.MainActivity.Visible = f.actReddot.Visible = true;
        // The row index is ignored, so the three rows requested below all carry the same letter.
        f.MainActivityList.ItemRenderer = static (_, row) =>
        {
            var letter = (UiButton)row;
            letter.Icon = "icon:mail";
            letter.Title = Say("Dear neighbours, the pier is now longer than the lake. We are told that this is a record.", "亲爱的邻居：码头现在比湖还长。据说这是个纪录。");
            ((UiText)letter.GetChild("txtHead")!).Text = Say("Letter 26", "第26封信");
        };
        f.MainActivityList.ItemCount = 3;
    }
}

/*
 * Fills a shop page, a mission result and a team result with sample data, mixing rows of the
 * game's tables with literals. Each screen method first sets up its 3D background, then creates
 * its page through Show, writes the texts and ends by giving one button the focus. Lists follow
 * one pattern: the renderer is assigned first, and setting ItemCount then asks for that many rows.
 * The two Fill overloads do this for weapon comparisons, where Compare draws each row, and for the
 * pilots of a team. Several literals depend on each other or on the player set up by SignIn, so
 * they have to be changed together.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Game.Basics;
using Saltwing.Game.FightPage;
using Saltwing.Game.Hangar;
using Saltwing.Game.Maps;
using Saltwing.Game.Models;
using Saltwing.Game.Pvp;
using Saltwing.Game.SynthesizeShoppingView;
using Saltwing.Tables;

namespace Saltwing.Gallery;

static partial class Evening
{
    static void Shop()
    {
        Floor("kestrel", new Vector3(-9.4f, 3.7f, 13.4f), new Vector3(1.35f, 1.3f, 0.55f), 40f);
        Main f = Show("SynthesizeShoppingView", Main.CreateInstance);
        f.c1.SelectedIndex = 1;
        (string Name, string Icon)[] pages = [(Say("For you", "为你挑选"), "star"), (Say("Goods", "商品"), "shop"), (Say("Prize wheel", "幸运转盘"), "wheel"), (Say("Supply boxes", "补给箱"), "crate"), (Say("Your orders", "购买记录"), "calendar")];
        // One tuple assignment sets both title and icon of the row, so row 1 gets the goods page
        // with "icon:shop".
        f.list_TypeBtn.ItemRenderer = (i, row) => (((UiButton)row).Title, ((UiButton)row).Icon) = (pages[i].Name, "icon:" + pages[i].Icon);
        // The rows have to exist once the count is set, because the next statement already selects
        // the second one through Children.
        f.list_TypeBtn.ItemCount = pages.Length;
        ((UiButton)f.list_TypeBtn.Children[1]).Selected = true;
        ShopView v = ShopView.CreateInstance();
        f.com_ShopView.AddChild(v);
        v.Size = f.com_ShopView.Size;
        v.Pin = Pin.Fill;
        string[] kinds = [Say("Missiles", "导弹"), Say("Guns", "机炮"), Say("Chips", "芯片"), Say("Supplies", "物资")];
        v.list_ShopType.ItemRenderer = (i, row) => ((UiButton)row).Title = kinds[i];
        v.list_ShopType.ItemCount = kinds.Length;
        ((UiButton)v.list_ShopType.Children[0]).Selected = true;

        // Both arrays are read at i + 1, so element 0 belongs to no card. Cards 0 to 6 use
        // elements 1 to 7, and a further missile card would need a further element in each array.
        int[] costs = [0, 60, 90, 140, 110, 180, 260, 150], owned = [0, 33, 24, 15, 0, 0, 0, 0];
        v.list_ShopData.ItemRenderer = (i, row) =>
        {
            var card = (btn_ShopItemByList)row;
            card.loader_Purchased.Visible = false;
            // Cards 7 and 8 are not missiles: they show items 31 and 32 with prices of their own,
            // and return before the missile lookup, whose arrays have no element for them.
            if (i >= 7)
            {
                Configs.itemData box = ItemMgr.GetInst().GetById(i == 7 ? 31 : 32)!;
                (card.Title, card.Icon, card.txt_Num.Text, card.txtOld.Text) = (box.name, "item:" + box.icon, i == 7 ? "400" : "900", "");
                card.back.ctor_quality.SelectedIndex = box.quality + 1;
                return;
            }
            // The id follows the card: card 0 is missile 2002 and card 6 is missile 2008. The
            // picture number below runs in step, from missile-2 to missile-8.
            WeaponAttribute missile = WeaponAttrMgr.GetInst().GetAttr(Text(2002 + i, "0"));
            // Integer division raises the index for every second card: card 0 gets 2, cards 1 and
            // 2 get 3, cards 3 and 4 get 4, cards 5 and 6 get 5.
            card.back.ctor_quality.SelectedIndex = 2 + (i + 1) / 2;
            card.Icon = $"item:missile-{i + 2}";
            card.Title = missile.name;
            // Only card 4 is reduced: its cost is costs[5], 180, so it shows 180 × 0.8 = 144.
            card.txt_Num.Text = Text(costs[i + 1] * (i == 4 ? 0.8 : 1));
            // This text has two uses: on the reduced card it holds the full price, 180, and on
            // others the number owned, or nothing when that is zero.
            card.txtOld.Text = i == 4 ? Text(costs[i + 1]) : owned[i + 1] > 0 ? Say($"You have {owned[i + 1]}", $"已有{owned[i + 1]}") : "";
        };
        v.list_ShopData.ItemCount = 9;
        // Child 4 is missile 2006, the reduced card. The details below name 2006 and missile-6
        // directly, so selecting another child means changing them too.
        var chosen = (UiButton)v.list_ShopData.Children[4];
        chosen.Selected = true;
        // The comparison is with 2001, the missile that SignIn puts into the player's loadout.
        WeaponAttribute now = WeaponAttrMgr.GetInst().GetAttr("2006"), before = WeaponAttrMgr.GetInst().GetAttr("2001");
        v.itemIcon.Url = "item:missile-6";
        v.btn_ShopItem.Title = now.name;
        v.infoText.Text = ItemMgr.GetInst().GetById(2006)!.desc + Say(" Compared with the Wren that you fly.", "与你装备的鹪鹩相比。");
        Fill(v.attrList, now, before, "MDmg", "MLockRng", "MTraceAbility", "MSpd");
        // The sums agree with SignIn and the card: ten at 144 cost 1,440, and 18,450 gold less
        // 1,440 leaves 17,010.
        v.txtOwned.Text = Say("Ten of them. 17,010 gold would be left", "一组十枚，购买后剩余17,010金币");
        v.btn_Buy.Title = "1,440";
        v.btn_Buy.Icon = "item:gold";
        v.btn_Buy.diCount.SelectedIndex = 1;
        v.btn_Buy.diCont.Text = "−20%";
        UiObject.Root.Focus(v.btn_Buy);
    }

    /// <summary>
    /// Each key is a property name of WeaponAttribute, read by GetProperty for both weapons and by
    /// GetMaxValue for the end of the meter. The rows appear in the order of the keys.
    /// </summary>
    static void Fill(UiList list, WeaponAttribute now, WeaponAttribute before, params string[] keys)
    {
        list.ItemRenderer = (i, row) => Compare((Game.Basics.HangarMainEntryCom)row, keys[i], now.GetProperty(keys[i]), before.GetProperty(keys[i]), WeaponAttrMgr.GetInst().GetMaxValue(keys[i]));
        list.ItemCount = keys.Length;
    }

    /// <summary>People read seconds, not shares of a second: what the tables hold as a pace is shown as a time, and less is better.</summary>
    static void Compare(Game.Basics.HangarMainEntryCom row, string key, float now, float before, float most)
    {
        // These two keys hold a rate per second, which is turned into seconds by taking its
        // inverse; other values are shown as they are.
        bool pace = key is "MReloadSpd" or "MLockSpd";
        // A weapon's rate is added to the plane's own before inverting. With own 0.2, now 0.3 and
        // before 0.2, the times are 1 / 0.5 = 2.0 s and 1 / 0.4 = 2.5 s, so the change is −0.5 s.
        float own = pace ? Value(Own, key) : 0f, shown = pace ? 1f / (now + own) : now, change = shown - (pace ? 1f / (before + own) : before);
        string form = pace ? "0.0 s" : "N0";
        row.Title = key switch { "MReloadSpd" => Say("Reload", "装填"), "MLockSpd" => Say("Lock", "锁定"), _ => NameOf(key) };
        row.txtEntryNum.Text = Text(shown, form);
        // A change under 0.05 would round to 0.0 s, so it is left blank. The sign is written
        // separately and the number made absolute, which gives a true minus sign instead of a
        // hyphen.
        row.txtChange.Text = MathF.Abs(change) < 0.05f ? "" : (change > 0f ? "+" : "−") + Text(MathF.Abs(change), form);
        // The colour compares the table values, not the shown ones: a higher rate is a gain
        // although its time went down. Equal values also take the gain style.
        row.txtChange.Style = Palette.TextStyleOf(now < before ? "loss" : "gain");
        (row.meter.Max, row.meter.Value, row.meter.Before) = (most * 1.05f, now, before);
    }

    static void Result()
    {
        TerrainScenes.Place(BattleMaps.All["Map_Plateau"]);
        var camera = new SceneObject("Camera");
        camera.SetPose(new Vector3(900, 700, -4600), Space.Look(new Vector3(-1400, -380, 5200)));
        camera.Add(new Camera());
        MissionClearFrame f = Show("FightPage", MissionClearFrame.CreateInstance);
        f.chapterText.Text = Say("Chapter 1, Salt Wind", "第一章　海风");
        f.numberText.Text = StageRules.Title(10004);
        // The three task lines share one table text, divided by "|". It has to hold at least three
        // parts, or the indexing that follows throws.
        string[] tasks = GamestageMgr.GetInst().tableData.Find(10004)!.taskTexts.Split('|');
        (f.stageText.Text, f.txtTask_2.Text, f.txtTask_3.Text) = (tasks[0], tasks[1], tasks[2]);
        f.txtLevel.Text = I18n.Translate("menu/level", 12);
        // The text matches the bar below it: 4400 − 3480 leaves 920.
        f.txtExp.Text = Say("+640, another 920 to level 13", "+640，距13级还差920");
        (f.expBar.Max, f.expBar.Value) = (4400, 3480);
        (int Id, int Count)[] rewards = [(2, 800), (1, 25), (11, 3), (101, 2)];
        f.rewardList.ItemRenderer = (i, row) => ((itemSlot)row).SetData(new ItemInfo { id = rewards[i].Id, num = rewards[i].Count }, true);
        f.rewardList.ItemCount = rewards.Length;
        f.tripleButton.Visible = true;
        f.tripleButton.Title = Say("Fly it again", "再飞一次");
        Configs.PlaneCodeData swift = Plane(1015);
        f.txtOpened.Text = swift.name;
        f.openedImg.Url = "plane:swift";
        f.txtOpenedText.Text = swift.desc;
        f.txtMark.Text = "6";
        f.txtDunn.Text = Say("The soup arrived at eighty-one degrees. Seven would have been ninety.", "汤送到时八十一度。九十度才给七分。");
        UiObject.Root.Focus(f.confirmButton);
    }

    static void Teams()
    {
        BattleStage.Build(Moods.Dusk);
        PvpResultDetail f = Show("Pvp", PvpResultDetail.CreateInstance);
        f.winType.SelectedIndex = 1;
        (f.txtScore.Text, f.txtRedScore.Text) = ("41", "36");
        f.txtMode.Text = Say("6 against 6, Islands at Dusk, 9:42", "6对6　群岛·黄昏　9:42");
        f.txtBlueTeam.Text = Say("Your side", "我方");
        f.txtRedTeam.Text = Say("The others", "对方");
        // The scores above are the sums of the kills in these rows: 11 + 9 + 8 + 6 + 4 + 3 = 41
        // here and 36 for the red side. The deaths of each side add up to the kills of the other,
        // so a changed row needs a matching change opposite.
        Fill(f.blueInfoList,
        [
            ("Odile", 21, "osprey", 11, 4, 6, "MVP"), ("Marlow", 12, "kestrel", 9, 5, 8, ""), ("quiet_tom", 17, "shrike", 8, 9, 3, ""),
            ("北风", 14, "swift", 6, 5, 9, ""), ("Henrike", 9, "kestrel", 4, 6, 5, ""), ("two bowls", 11, "albatross", 3, 7, 12, ""),
        ]);
        Fill(f.redInfoList,
        [
            ("Saltpork", 24, "shrike", 12, 6, 2, "MVP"), ("老渡轮", 19, "osprey", 8, 7, 5, ""), ("Ines", 13, "swift", 6, 6, 7, ""),
            ("low_and_slow", 15, "albatross", 5, 8, 8, ""), ("Captain Cat", 10, "kestrel", 3, 7, 4, ""), ("Wim", 8, "kestrel", 2, 7, 3, ""),
        ]);
        (f.txtExpNum.Text, f.txtAddExpNum.Text, f.txtGoldNum.Text, f.txtAddGoldNum.Text) = ("380", "+40", "620", "+120");
        f.tMaxGold.Text = Say("1,380 gold more can be won today", "今日还可获得1,380金币");
        UiObject.Root.Focus(f.closeBtn);
    }

    static void Fill(UiList list, (string Name, int Level, string Plane, int Kills, int Deaths, int Helps, string Mark)[] pilots)
    {
        list.ItemRenderer = (i, row) =>
        {
            var line = (InfoItemCom)row;
            var pilot = pilots[i];
            // The player's own row is found by name, which has to equal the strNick that SignIn
            // sets.
            line.isSelf.SelectedIndex = pilot.Name == "Marlow" ? 1 : 0;
            line.isAddFriend.SelectedIndex = 1;
            line.planeImg.Url = "plane:" + pilot.Plane;
            (line.txtPlayerName.Text, line.txtLv.Text, line.txtMvp.Text) = (pilot.Name, Text(pilot.Level), pilot.Mark);
            // The row holds only a model name, so the display name is looked up among the planes
            // of the fleet. First throws when no plane there has that model.
            line.txtPlaneName.Text = fleet.Select(Plane).First(p => p.model == pilot.Plane).name;
            (line.txtKillNum.Text, line.txtDeadNum.Text, line.txtHelpNum.Text) = (Text(pilot.Kills), Text(pilot.Deaths), Text(pilot.Helps));
        };
        list.ItemCount = pilots.Length;
    }
}

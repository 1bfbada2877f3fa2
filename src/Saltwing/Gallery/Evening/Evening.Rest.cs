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
    /// <summary>Chips by part, their kind and level; 0 is an empty slot, −1 one that is not open yet.</summary>
    static readonly int[][] chips = [[13, 11, 24], [42, 53, -1], [72, 83, 71], [62, 0, -1], [102, 112, 33], [93, -1, -1], [33, 0, -1]];

    static void Chips()
    {
        Floor("kestrel", new Vector3(1.0f, 8.2f, 19.5f), new Vector3(1.0f, 0.6f, 0f), 47f);
        HangarBattleFrame f = Show("Hangar", HangarBattleFrame.CreateInstance);
        f.ctor_equipment.SelectedIndex = f.upCom.ctor_equipment.SelectedIndex = 5;
        ChipMainFrame c = f.chipCom;
        c.type.SelectedIndex = 2;
        int[] levels = [7, 6, 11, 6, 12, 3, 6];
        for (int part = 0; part < chips.Length; part++)
        {
            ((UiText)((UiButton)c.PartList.Children[part]).GetChild("txtLevel")!).Text = I18n.Translate("menu/level", levels[part]);
            int[] own = chips[part];
            UiList row = ((ChipPartList)c.AllChipList.Children[part]).ChipList;
            row.ItemRenderer = (i, slot) => Chip((ChipItem)slot, own[i]);
            row.ItemCount = own.Length;
        }
        ((UiButton)c.PartList.Children[1]).Selected = true;
        var chosen = (UiButton)((ChipPartList)c.AllChipList.Children[1]).ChipList.ItemAt(1)!;
        chosen.Selected = true;
        c.ChipPageBtn.Title = Say("Page 1, Long distance", "第1页　远程");
        c.chipUpNum.Text = "1,240";

        Configs.ChipData chip = ChipMgr.GetInst().GetById(900053)!;
        c.ChipIcon.icon.Url = "item:" + chip.icon;
        c.ChipIcon.color.SelectedIndex = 3;
        c.ChipIcon.LevelNum.Text = "3";
        c.ChipName.Text = chip.name;
        c.txtChipNote.Text = Say("Missiles follow through tighter turns.", "导弹能跟上更急的转弯。");
        foreach (ChipAttrList list in (ChipAttrList[])[c.ChipChangePveList, c.ChipChangePvpList])
        {
            list.attrList.ItemRenderer = static (_, row) => Attribute((ChipAttrItem)row, "MTraceAbility", "2.4", "+0.8");
            list.attrList.ItemCount = 1;
        }
        (int Id, string Key, string Now, string More, int Count)[] others = [(900044, "MLockRng", "160", "", 2), (900064, "Agility", "1.2", "", 1)];
        c.ChipLibraryList.ItemRenderer = (i, row) =>
        {
            var item = (ChipLibraryItem)row;
            Configs.ChipData other = ChipMgr.GetInst().GetById(others[i].Id)!;
            item.Title = other.name;
            item.icon.Url = "item:" + other.icon;
            item.num.Text = "×" + others[i].Count;
            item.attrList.ItemRenderer = (_, line) => Attribute((ChipAttrItem)line, others[i].Key, others[i].Now, "");
            item.attrList.ItemCount = 1;
        };
        c.ChipLibraryList.ItemCount = others.Length;
        Lead(c, new Vector2(c.PartList.X + 436f, c.PartList.Y + 68f * 1.5f), new Vector3(0f, 1.9f, 7.1f));
        UiObject.Root.Focus(chosen);
    }

    /// <summary>A line from the chosen part's row to where it sits in the plane.</summary>
    static void Lead(ChipMainFrame page, Vector2 from, Vector3 place)
    {
        Vector3 seen = World.Current.View.Current!.ToScreen(place);
        Vector2 to = page.RootToLocal(new Vector2(seen.X, World.Current.View.ScreenSize.Y - seen.Y)), bend = new(to.X - 76f, to.Y);
        Line(from, bend);
        Line(bend, to);
        page.AddChild(new UiGraph { Look = "disc", Colour = Palette.Accent.Fade(0.25f), Size = new Vector2(26f), Position = to - new Vector2(13f), Touchable = false });
        page.AddChild(new UiGraph { Look = "disc", Colour = Palette.Accent, Size = new Vector2(10f), Position = to - new Vector2(5f), Touchable = false });

        void Line(Vector2 a, Vector2 b)
        {
            Vector2 way = b - a, size = new(way.Length(), 2f);
            page.AddChild(new UiGraph { Colour = Palette.Accent.Fade(0.85f), Size = size, Position = (a + b - size) / 2f, Rotation = MathF.Atan2(way.Y, way.X) * Space.ToDegrees, Touchable = false });
        }
    }

    static void Chip(ChipItem slot, int chip)
    {
        slot.Lock.Visible = chip < 0;
        slot.add.Visible = chip == 0;
        slot.ChipIcon.Visible = chip > 0;
        if (chip <= 0)
            return;
        Configs.ChipData row = ChipMgr.GetInst().GetById(900000 + chip)!;
        slot.ChipIcon.icon.Url = "item:" + row.icon;
        slot.ChipIcon.color.SelectedIndex = row.colour switch { 1 => 1, 2 => 3, 3 => 2, _ => 0 };
        slot.ChipIcon.LevelNum.Text = Text(row.level);
    }

    static void Attribute(ChipAttrItem row, string key, string now, string more)
    {
        row.title.Text = NameOf(key);
        row.num.Text = now;
        row.addNum.Text = more;
    }

    static void Shop()
    {
        Floor("kestrel", new Vector3(-9.4f, 3.7f, 13.4f), new Vector3(1.35f, 1.3f, 0.55f), 40f);
        Main f = Show("SynthesizeShoppingView", Main.CreateInstance);
        f.c1.SelectedIndex = 1;
        (string Name, string Icon)[] pages = [(Say("For you", "为你挑选"), "star"), (Say("Goods", "商品"), "shop"), (Say("Prize wheel", "幸运转盘"), "wheel"), (Say("Supply boxes", "补给箱"), "crate"), (Say("Your orders", "购买记录"), "calendar")];
        f.list_TypeBtn.ItemRenderer = (i, row) => (((UiButton)row).Title, ((UiButton)row).Icon) = (pages[i].Name, "icon:" + pages[i].Icon);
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

        int[] costs = [0, 60, 90, 140, 110, 180, 260, 150], owned = [0, 33, 24, 15, 0, 0, 0, 0];
        v.list_ShopData.ItemRenderer = (i, row) =>
        {
            var card = (btn_ShopItemByList)row;
            card.loader_Purchased.Visible = false;
            if (i >= 7)
            {
                Configs.itemData box = ItemMgr.GetInst().GetById(i == 7 ? 31 : 32)!;
                (card.Title, card.Icon, card.txt_Num.Text, card.txtOld.Text) = (box.name, "item:" + box.icon, i == 7 ? "400" : "900", "");
                card.back.ctor_quality.SelectedIndex = box.quality + 1;
                return;
            }
            WeaponAttribute missile = WeaponAttrMgr.GetInst().GetAttr(Text(2002 + i, "0"));
            card.back.ctor_quality.SelectedIndex = 2 + (i + 1) / 2;
            card.Icon = $"item:missile-{i + 2}";
            card.Title = missile.name;
            card.txt_Num.Text = Text(costs[i + 1] * (i == 4 ? 0.8 : 1));
            card.txtOld.Text = i == 4 ? Text(costs[i + 1]) : owned[i + 1] > 0 ? Say($"You have {owned[i + 1]}", $"已有{owned[i + 1]}") : "";
        };
        v.list_ShopData.ItemCount = 9;
        var chosen = (UiButton)v.list_ShopData.Children[4];
        chosen.Selected = true;
        WeaponAttribute now = WeaponAttrMgr.GetInst().GetAttr("2006"), before = WeaponAttrMgr.GetInst().GetAttr("2001");
        v.itemIcon.Url = "item:missile-6";
        v.btn_ShopItem.Title = now.name;
        v.infoText.Text = ItemMgr.GetInst().GetById(2006)!.desc + Say(" Compared with the Wren that you fly.", "与你装备的鹪鹩相比。");
        Fill(v.attrList, now, before, "MDmg", "MLockRng", "MTraceAbility", "MSpd");
        v.txtOwned.Text = Say("Ten of them. 17,010 gold would be left", "一组十枚，购买后剩余17,010金币");
        v.btn_Buy.Title = "1,440";
        v.btn_Buy.Icon = "item:gold";
        v.btn_Buy.diCount.SelectedIndex = 1;
        v.btn_Buy.diCont.Text = "−20%";
        UiObject.Root.Focus(v.btn_Buy);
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
        string[] tasks = GamestageMgr.GetInst().tableData.Find(10004)!.taskTexts.Split('|');
        (f.stageText.Text, f.txtTask_2.Text, f.txtTask_3.Text) = (tasks[0], tasks[1], tasks[2]);
        f.txtLevel.Text = I18n.Translate("menu/level", 12);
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
            line.isSelf.SelectedIndex = pilot.Name == "Marlow" ? 1 : 0;
            line.isAddFriend.SelectedIndex = 1;
            line.planeImg.Url = "plane:" + pilot.Plane;
            (line.txtPlayerName.Text, line.txtLv.Text, line.txtMvp.Text) = (pilot.Name, Text(pilot.Level), pilot.Mark);
            line.txtPlaneName.Text = fleet.Select(Plane).First(p => p.model == pilot.Plane).name;
            (line.txtKillNum.Text, line.txtDeadNum.Text, line.txtHelpNum.Text) = (Text(pilot.Kills), Text(pilot.Deaths), Text(pilot.Helps));
        };
        list.ItemCount = pilots.Length;
    }
}

using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Game.Basics;
using Saltwing.Game.Hangar;
using Saltwing.Tables;

namespace Saltwing.Gallery;

static partial class Evening
{
    static readonly int[] fleet = [1012, 1015, 1021, 1027, 1033];

    static void Hangar()
    {
        Floor("kestrel", new Vector3(-7.6f, 3.3f, 15.2f), new Vector3(0.4f, 0.5f, 0.45f), 47f);
        HangarMainFrame f = Show("Hangar", HangarMainFrame.CreateInstance);
        Configs.PlaneCodeData plane = Plane(Own);
        f.detailCom.txtPlaneName.Text = plane.name;
        f.detailCom.txtMain.Text = plane.desc;
        HangarMainLeftCom left = f.planeInfoCom;
        left.txtPlaneLevel.Text = I18n.Translate("menu/level", 9);
        left.txtExp.Text = "640 / 1,730";
        (left.progressbarLv.Max, left.progressbarLv.Value) = (1730, 640);
        Entry(left.hpCom, "Armor");
        Entry(left.speedCom, "Speed");
        Entry(left.flexibleCom, "Agility");
        Entry(left.energyCom, "Energy");
        Entry(left.missileDamageCom, "MDmg");
        Entry(left.gunDamageCom, "CDmg");
        f.txtLvUp.Text = Say("Level 10 brings a new paint", "10级可获得新涂装");
        f.txtChange.Text = Say("Two parts can be improved", "有2个部件可升级");
        f.txtPart.Text = Say("14 of 16 slots are filled", "已装16格中的14格");
        f.btnGet.Visible = false;
        f.lstPlane.ItemRenderer = static (i, row) => Card((HangarMainListItemRenderer)row, Plane(fleet[i]).name, "plane:" + Plane(fleet[i]).icon, i,
            i < 3 ? I18n.Translate("menu/level", GameDataManager.planeInfoDic[fleet[i]].nLevel) : i == 3 ? Say("Won in Iron Hull", "通关“铁壳”获得") : Say("Won in Night Shift", "通关“夜班”获得"), i == 0 ? 2 : i < 3 ? 0 : 1, i + 1);
        f.lstPlane.ItemCount = fleet.Length;
        // as long as all planes fit, they share the whole width
        foreach (UiObject card in f.lstPlane.Children)
            card.Width = MathF.Floor((f.lstPlane.Width - 12f * (fleet.Length - 1)) / fleet.Length);
        ((UiButton)f.lstPlane.ItemAt(0)!).Selected = true;
        UiObject.Root.Focus(f.btn_lvup);
    }

    /// <summary>Among all planes that can be had.</summary>
    static void Entry(Game.Hangar.HangarMainEntryCom entry, string key)
    {
        float own = Value(Own, key), best = fleet.Max(p => Value(p, key));
        entry.Title = NameOf(key);
        entry.txtEntryNum.Text = Text(own);
        (entry.meter.Max, entry.meter.Value) = (best * 1.08f, own);
    }

    /// <param name="state">0 owned, 1 locked, 2 fitted</param>
    static void Card(HangarMainListItemRenderer card, string name, string picture, int _, string fact, int state, int quality)
    {
        card.ctor_isNull.SelectedIndex = 0;
        card.ctor_isUnlock.SelectedIndex = state;
        card.itemCom.ctor_quality.SelectedIndex = quality + 1;
        card.itemCom.loaderImg.Url = picture;
        card.txtCurItemName.Text = name;
        card.txtFact.Text = fact;
    }

    static void Loadout()
    {
        Floor("kestrel", new Vector3(-7.4f, 3.0f, 12.6f), new Vector3(0.1f, -0.55f, -1.4f), 51f);
        HangarBattleFrame f = Show("Hangar", HangarBattleFrame.CreateInstance);
        f.ctor_equipment.SelectedIndex = f.upCom.ctor_equipment.SelectedIndex = 1;
        Arms(f, 1);
        const int chosen = 2004, fitted = 2001;
        WeaponAttribute now = WeaponAttrMgr.GetInst().GetAttr(Text(chosen, "0")), before = WeaponAttrMgr.GetInst().GetAttr(Text(fitted, "0"));
        f.picture.Url = "item:missile-4";
        f.detailCom.txtPlaneName.Text = now.name;
        f.detailCom.txtMain.Text = ItemMgr.GetInst().GetById(chosen)!.desc;
        Fill(f.attrList, now, before, "MDmg", "MLockRng", "MTraceAbility", "MSpd", "MReloadSpd", "MLockSpd");
        f.txtStore.Text = Say("15 in store", "库存15枚");
        f.btnEquip.ctor_isEquip.SelectedIndex = 1;
        int[] missiles = [2001, 2002, 2003, 2004, 2005, 2006];
        f.lstPlane.ItemRenderer = (i, row) =>
        {
            WeaponAttribute missile = WeaponAttrMgr.GetInst().GetAttr(Text(missiles[i], "0"));
            Card((HangarMainListItemRenderer)row, missile.name, $"item:missile-{i + 1}", i,
                i == 0 ? Say("Never runs out", "永不耗尽") : i < 4 ? Say($"{42 - 9 * i} in store", $"库存{42 - 9 * i}枚") : Say("Shop, from level 14", "商店，14级"), i == 0 ? 2 : i < 4 ? 0 : 1, 1 + i / 2);
        };
        f.lstPlane.ItemCount = missiles.Length;
        ((UiButton)f.lstPlane.ItemAt(3)!).Selected = true;
        UiObject.Root.Focus(f.lstPlane.ItemAt(3));
    }

    static void Fill(UiList list, WeaponAttribute now, WeaponAttribute before, params string[] keys)
    {
        list.ItemRenderer = (i, row) => Compare((Game.Basics.HangarMainEntryCom)row, keys[i], now.GetProperty(keys[i]), before.GetProperty(keys[i]), WeaponAttrMgr.GetInst().GetMaxValue(keys[i]));
        list.ItemCount = keys.Length;
    }

    /// <summary>People read seconds, not shares of a second: what the tables hold as a pace is shown as a time, and less is better.</summary>
    static void Compare(Game.Basics.HangarMainEntryCom row, string key, float now, float before, float most)
    {
        bool pace = key is "MReloadSpd" or "MLockSpd";
        float own = pace ? Value(Own, key) : 0f, shown = pace ? 1f / (now + own) : now, change = shown - (pace ? 1f / (before + own) : before);
        string form = pace ? "0.0 s" : "N0";
        row.Title = key switch { "MReloadSpd" => Say("Reload", "装填"), "MLockSpd" => Say("Lock", "锁定"), _ => NameOf(key) };
        row.txtEntryNum.Text = Text(shown, form);
        row.txtChange.Text = MathF.Abs(change) < 0.05f ? "" : (change > 0f ? "+" : "−") + Text(MathF.Abs(change), form);
        row.txtChange.Style = Palette.TextStyleOf(now < before ? "loss" : "gain");
        (row.meter.Max, row.meter.Value, row.meter.Before) = (most * 1.05f, now, before);
    }

    /// <summary>Two specials and four manoeuvres.</summary>
    static void Arms(HangarBattleFrame f, int level)
    {
        int[] specials = [5000001, 5000002], moves = [4001, 4002, 4004, 0];
        f.specialWeaponList.ItemRenderer = (i, row) =>
        {
            var button = (SpecialWeaponBtn)row;
            Configs.SpecialWeaponData special = SpecialWeaponMgr.GetInst().GetById(specials[i])!;
            button.Title = special.name;
            button.icon.Url = "item:" + special.icon;
        };
        f.specialWeaponList.ItemCount = specials.Length;
        f.beforeBattleMoveList.ItemRenderer = (i, row) =>
        {
            HangarBeforeBattleMoveBtn button = ((HangarBeforeBattleMoveItem)row).moveBtn;
            Configs.ManeuverActionData? move = ManeuverActionMgr.GetInst().GetById(moves[i]);
            button.ctor_isNull.SelectedIndex = move is null ? 1 : 0;
            button.Title = move?.name ?? Say("Free", "空位");
            button.loader.Url = move is null ? "" : "icon:move-" + move.icon;
        };
        f.beforeBattleMoveList.ItemCount = moves.Length;
    }
}

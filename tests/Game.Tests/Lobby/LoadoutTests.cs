/*
 * Exercises the loadout editor and its chip windows against a hangar scene. The tests play the
 * server by handing messages directly to the proxies, before or after a window is opened, and play
 * the user by selecting an entry and firing the list's click event. They then read the texts,
 * buttons and selections that the window shows. Messages that arrive while the editor is open
 * matter most, because the window must follow them without being opened again.
 */
using qxmsg;

namespace Saltwing.Game.Tests.Lobby;

/// <summary>The editor for loadouts: what it offers, and how it changes a loadout.</summary>
public sealed class LoadoutTests : IDisposable
{
    const int Kestrel = 1012, Swift = 1015, Missile = 2001, Special = 5000002, Chip = 900061;

    readonly GameStage stage = new();

    public LoadoutTests()
    {
        stage.World.Scenes.LoadBeside(SceneNames.Hangar);
        stage.Run(0.5f);
    }

    /// <summary>
    /// Opens the editor at a tab for loadout 0. The messages in these tests leave nPos at its
    /// default of zero, so they change that same loadout.
    /// </summary>
    static Hangar.HangarBattleFrame Open(PlaneEquipmentType tab) =>
        (Hangar.HangarBattleFrame)UIWindowManager.Instance.OpenWindow<HangarBattleView>(null, tab, 0).ContentPane!;

    /// <summary>The fitted missile comes first. A loadout can also have none.</summary>
    [Theory]
    [InlineData(0, new[] { 2003, 2001, 2002 })]
    [InlineData(2002, new[] { 2002, 2003, 2001 })]
    public void APlayerIsOfferedWhatHeHas(int fitted, int[] offered)
    {
        // The missiles arrive in the order 2003, 2001, 2002, and the list keeps it. If 2002 is
        // fitted, it moves to the front and the others keep their order: 2002, 2003, 2001. With 0
        // nothing moves.
        foreach (int missile in (int[])[2003, 2001, 2002])
            BasicGameProxy.Instance.ReceiveGameUpdateItem(new() { nItemId = missile, nNum = 0 });
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel, nMisId = fitted });
        Hangar.HangarBattleFrame pane = Open(PlaneEquipmentType.Missile);
        // The cards show names and not ids, so the expected ids are translated first.
        string[] names = [.. offered.Select(static id => ItemMgr.Instance.GetById(id)!.name)];
        Assert.Equal(names, pane.lstPlane.Children.Select(static card => ((Basics.HangarMainListItemRenderer)card).txtCurItemName.Text));
        Assert.Equal(names[0], pane.detailCom.txtPlaneName.Text);
    }

    /// <summary>With a slow server, the loadout's plane can change while the player looks at its skins.</summary>
    [Fact]
    public void OnlyPaintOfTheLoadoutsPlaneIsOffered()
    {
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel });
        Hangar.HangarBattleFrame pane = Open(PlaneEquipmentType.skin);
        // Arrives while the skins of the first plane are on the screen, which must change to those
        // of the new plane.
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Swift });
        Assert.Equal(PlaneConfigureMgr.Instance.GetPlaneName(Swift.ToString()), pane.planeSkinCom.planeName.Text);
    }

    /// <summary>The first skin is in the middle, with the last one on its left. Steps in either direction lead around the ring.</summary>
    [Fact]
    public void PaintsStandInARingAroundTheOneThatIsWorn()
    {
        const int Worn = 6001202;
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel, nSkin = Worn });
        Hangar.HangarBattleFrame pane = Open(PlaneEquipmentType.skin);
        Hangar.PlaneSkinFrame paints = pane.planeSkinCom;
        string Shown() => paints.nameText.Text;
        string first = Shown();
        Assert.Equal(PlaneSkinMgr.Instance.GetSkin(Worn.ToString())!.name, first);
        stage.Run(0.1f);
        // The middle one of the first three entries is enlarged to 1.15, and its neighbours keep
        // their size.
        Assert.Equal([1f, 1.15f, 1f], paints.planeList.Children.Take(3).Select(static paint => MathF.Round(paint.ScaleX, 2)));

        List<string> seen = [];
        // Three steps to the right show three different skins and end at the first one again, so
        // the ring has exactly three places.
        for (int i = 0; i < 3; i++)
        {
            paints.skinRightBtn.Click();
            stage.Run(0.5f);
            seen.Add(Shown());
        }
        Assert.Equal((3, first), (seen.Distinct().Count(), seen[^1]));
        // a click on the left one moves it to the middle
        paints.planeList.OnItemClick.Fire(paints.planeList.Children[0]);
        stage.Run(0.5f);
        // If the ring is A, B, C, the steps above recorded B, C, A and ended on A. C is then on
        // its left, and that is the second name recorded.
        Assert.Equal(seen[1], Shown());
        // Goes straight to a skin by its id, and the name must be right without any time passing.
        paints.ScrollToSkin(Worn);
        Assert.Equal(first, Shown());
    }

    /// <summary>With a slow server, the loadout's plane can change while the player looks at the cloak of the old one.</summary>
    [Fact]
    public void APlaneThatLeavesTheLoadoutTakesNoCloakAlong()
    {
        const int GhostSkin = 5000009;
        List<(string Plane, bool Hidden)> told = [];
        // Records each message about a cloak with its plane, so that both the order and the number
        // of messages can be compared.
        Messenger.AddEventListener(FightConst.HANGAR_PLANE_SELECTED, (plane, _, hidden) => told.Add((plane, hidden)));
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Swift });
        Hangar.HangarBattleFrame pane = Open(PlaneEquipmentType.specWeapon);
        // The cards follow the plane's list of unlocks, so the position in that list is also the
        // number of the card.
        pane.lstPlane.Select(PlaneMasterMgr.Instance.GetUnlocksOfType(Swift, 1).FindIndex(static gift => gift.giveValue == GhostSkin));
        pane.lstPlane.OnItemClick.Fire();
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel });
        // The cloak must be ended for the plane that wore it. A message for the new plane, or none
        // at all, would fail.
        Assert.Equal([(Swift.ToString(), true), (Swift.ToString(), false)], told);
    }

    /// <summary>A card marks the free place, but the player can choose another one. "Remove" names what it takes off.</summary>
    [Fact]
    public void ACardGoesIntoTheFreePlaceOrWhereThePlayerWantsIt()
    {
        GameDataManager.planeInfoDic[Kestrel] = new() { nItemId = Kestrel, nLevel = 20 };
        // Only the second place is filled, so the first one is free.
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel, nMisId = Missile, nSpecId1 = Special });
        Hangar.HangarBattleFrame pane = Open(PlaneEquipmentType.specWeapon);
        int[] offered = [.. PlaneMasterMgr.Instance.GetUnlocksOfType(Kestrel, 1).Select(static gift => gift.giveValue)];
        // The second card is the last one offered that is not already fitted, so that "Remove" can
        // be seen to name the fitted weapon and not the chosen card.
        int fitted = Array.IndexOf(offered, Special), next = Array.FindLastIndex(offered, static id => id != Special);
        string Name(int card) => ItemMgr.Instance.GetById(offered[card])!.name;

        Choose(next);
        Expect(place: 0, card: next, removes: null);
        Press(1);
        Expect(place: 1, card: next, removes: fitted);
        // Choosing another card drops the place that the player had pressed and goes back to the
        // free one.
        Choose(fitted);
        Expect(place: 0, card: fitted, removes: null);
        Press(1);
        // The card and the weapon in the chosen place are the same here, and "Remove" names it all
        // the same.
        Expect(place: 1, card: fitted, removes: fitted);

        // Now both places are full. With no free place to go to, the card must stay at the one
        // that the player pressed.
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel, nMisId = Missile, nSpecId0 = offered[next], nSpecId1 = Special });
        Press(1);
        Choose(next);
        Expect(place: 1, card: next, removes: fitted);

        // Selecting only marks the entry; firing the event is what tells the window of a click.
        // The helper for the places works in the same way.
        void Choose(int card)
        {
            pane.lstPlane.Select(card);
            pane.lstPlane.OnItemClick.Fire();
        }

        void Press(int place)
        {
            pane.specialWeaponList.Select(place);
            pane.specialWeaponList.OnItemClick.Fire();
        }

        void Expect(int place, int card, int? removes)
        {
            Assert.Equal((place, Name(card)), (pane.specialWeaponList.SelectedIndex, pane.detailCom.txtPlaneName.Text));
            // Without a weapon to remove, the button must be hidden. Its title is read only while
            // it is visible, so an old text on a hidden button does not matter.
            Assert.Equal(removes is { } gone ? I18n.Translate("loadout/remove", Name(gone)) : null,
                pane.btnUnEquip.Visible ? pane.btnUnEquip.remove.Title : null);
        }
    }

    /// <summary>The buttons for skins and parts apply to the loadout's plane, so they must not be shown beside the picture of another one.</summary>
    [Fact]
    public void PaintAndPartsAreOfferedBesideThePlaneThatHasThem()
    {
        foreach (int plane in (int[])[Kestrel, Swift])
            GameDataManager.planeInfoDic[plane] = new() { nItemId = plane, nLevel = 1 };
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel });
        Hangar.HangarBattleFrame pane = Open(PlaneEquipmentType.Plane);
        // Card 0 is the loadout's plane. Returning to it at the end shows that the buttons come
        // back and are not just hidden once.
        foreach (int card in (int[])[0, 1, 0])
        {
            pane.lstPlane.Select(card);
            pane.lstPlane.OnItemClick.Fire();
            Assert.Equal((card == 0, card == 0), (pane.btnSkin.IsShown, pane.btnSupply.IsShown));
        }
    }

    /// <summary>
    /// At pilot level 1 the player stays in the editor after confirming; at level 3 the same click
    /// leads to the screen for parts, from a slot as well as from its tab.
    /// </summary>
    [Theory]
    [InlineData(1, false, typeof(HangarBattleView))]
    [InlineData(3, false, typeof(PartMainView))]
    [InlineData(3, true, typeof(PartMainView))]
    public void AClosedChipSlotAndItsTabLeadToThePartsOnceTheyAreOpen(int pilotLevel, bool byTab, Type screen)
    {
        GameDataManager.basicPlayerInfo.nLevel = pilotLevel;
        GameDataManager.planeInfoDic[Kestrel] = new() { nItemId = Kestrel, nLevel = 1 };
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel });
        Hangar.ChipMainFrame chips = Open(PlaneEquipmentType.clips).chipCom;
        // Both are lists with the same click event, so one path serves for the tab and for the
        // first slot of the first group.
        Engine.Ui.UiList pressed = byTab ? chips.PartList : ((Hangar.ChipPartList)chips.AllChipList.Children[0]).ChipList;
        pressed.Select(0);
        // The click opens a window with a question, which is then on top, and its OK button
        // decides where the player goes.
        pressed.OnItemClick.Fire();
        ((Basics.BuyWindow)stage.World.Ui.TopWindow!.ContentPane!).btns_OK.Click();
        Assert.IsType(screen, UIWindowManager.Instance.CurrentWindow());
    }

    /// <summary>The copy takes the place of chips that this window does not show, and changes nothing else in it.</summary>
    [Fact]
    public void ARecommendedPageNamesThePageThatItReplacesAndShowsThatItIsInUse()
    {
        GameDataManager.planeInfoDic[Kestrel] = new()
        {
            nItemId = Kestrel, ltData = [.. Enumerable.Range(0, 7).Select(static _ => new MSG_QX_GAME_UPDATE_PLANE_R._CHIP { nLevel = 15 })],
        };
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel });
        // The plane gets a page of its own first, so that the recommended one has something with a
        // name to replace.
        ChipAnswers.NetReceivePlaneChipPage(new() { nPlaneId = Kestrel, strNick = "Claws", cRadar = new() { nC0 = Chip } });
        MSG_QX_GAME_DATA_CHIP_PAGE_R advice = ChipDataMgr.BuildRecommendedPage(0)!;
        // The player receives 21 of each chip on the recommended page, so that missing chips do
        // not prevent its use.
        foreach (var (_, _, chip) in ChipDataMgr.CollectSlottedChips(advice))
            BasicGameProxy.Instance.ReceiveGameUpdateItem(new() { nItemId = chip, nNum = 21 });
        var pages = (Hangar.ChipPageWindow)UIWindowManager.Instance.OpenWindow<ChipPagesWindow>(null, Kestrel, 0).ContentPane!;
        // The second tab holds the recommended pages.
        pages.TagList.Select(1);
        pages.TagList.OnItemClick.Fire();
        var row = (Hangar.ChipPageItem)pages.ChipPageList.ItemAt(0)!;
        Assert.Equal((true, false, true), (row.UseBtn.Visible, row.CurPageTip.Visible, row.txtReplaces.Visible));
        Assert.Contains("Claws", row.txtReplaces.Text);
        // Plays the server's answer in two messages: first the page as the plane now has it, then
        // the confirmation. The open window must turn its row from "can be used" to "in use",
        // without being opened again.
        ChipAnswers.NetReceivePlaneChipPage(advice);
        ChipAnswers.NetReceiveRecommendChip(new());
        Assert.Equal((false, true, false), (row.UseBtn.Visible, row.CurPageTip.Visible, row.txtReplaces.Visible));
    }

    /// <summary>The window for the name opens above the editor, which stays open.</summary>
    [Fact]
    public void TheEditorNamesTheChipPageAsItIsCalledNow()
    {
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(new() { nEqup = 1, nPlaneId = Kestrel });
        Hangar.HangarBattleFrame pane = Open(PlaneEquipmentType.clips);
        // Both messages come after the editor was opened, so the title on its button has to be
        // refreshed in place.
        ChipAnswers.NetReceivePlaneChipPage(new() { nPlaneId = Kestrel, strNick = "Claws" });
        ChipAnswers.NetReceiveChipPageRename(new() { nPlaneId = Kestrel, strNick = "Claws" });
        Assert.Equal("Claws", pane.chipCom.ChipPageBtn.Title);
    }

    public void Dispose() => stage.Dispose();
}

/*
 * Checks that parts, chips and refits change a plane's values, and that the screens for upgrades
 * state the right costs and choices. The constructor gives the player one plane with a missile and
 * an empty chip page, and the tests change that shared static data through Own, Have or the page
 * itself. They then compare the calculated values with those of the price and preview classes, or
 * open a window and read its text.
 */
using qxmsg;
using Saltwing.Engine.Ui;

namespace Saltwing.Game.Tests.Lobby;

/// <summary>Upgrades have an effect, and screens show it before the player pays.</summary>
public sealed class WorkshopTests : IDisposable
{
    /// <summary>
    /// Kestrel also appears as the text "1012" in Damage, so the two must change together. The id
    /// of a chip rises by one with each level: Warhead + 2 is the same chip two levels up.
    /// </summary>
    const int Kestrel = 1012, Silicon = 5, Warhead = 900011, FireComputer = 7000101;

    readonly GameStage stage = new();

    public WorkshopTests()
    {
        Own(Kestrel, level: 1);
        var slot = new MSG_QX_PLANE_CFG_DATA_R { nEqup = 1, nPlaneId = Kestrel, nMisId = 2001, nCanId = 3001 };
        BasicPlaneProxy.Instance.ReceivePlaneCfgData(slot);
        ChipDataMgr.chipPageInfoDic[Kestrel] = [new() { nPlaneId = Kestrel }];
    }

    /// <summary>
    /// Replaces the whole entry, with seven parts at level 0, and returns the stored object, so a
    /// caller can go on to change its experience or parts.
    /// </summary>
    static MSG_QX_GAME_UPDATE_PLANE_R Own(int plane, int level) => GameDataManager.planeInfoDic[plane] = new()
    {
        nItemId = plane, nLevel = level, ltData = [.. Enumerable.Range(0, 7).Select(_ => new MSG_QX_GAME_UPDATE_PLANE_R._CHIP { nLevel = 0 })],
    };

    /// <summary>
    /// Sets the count instead of adding to it, and writes straight to the dictionary without a
    /// message.
    /// </summary>
    static void Have(int item, int count) => GameDataManager.itemInfoDic[item] = new() { nItemId = item, nNum = count };

    /// <summary>
    /// Calculated anew at each reading, so the test can change one thing and read again to see its
    /// effect.
    /// </summary>
    static float Damage => AttributePack.Missile("1012", "2001").baseDamage;

    [Fact]
    public void PartsChipsAndRefitsCountInBattle()
    {
        float bare = Damage;
        MSG_QX_GAME_UPDATE_PLANE_R._CHIP part = GameDataManager.planeInfoDic[Kestrel].ltData[0];
        part.nLevel = 2;
        float withPart = Damage;
        ChipDataMgr.chipPageInfoDic[Kestrel][0].cFireControl.nC0 = Warhead;
        float withChip = Damage;
        part.nTZId = FireComputer;
        // Level 2 is reached in two steps, from 0 to 1 and from 1 to 2, so the gains of both are
        // added.
        float gain = PartPrice.Gains(Kestrel, 0, 1).Single(g => g.Key == PAttrType.Damage).Gain
            + PartPrice.Gains(Kestrel, 0, 2).Single(g => g.Key == PAttrType.Damage).Gain;
        Assert.Equal(bare + gain, withPart, 0.01f);
        Assert.Equal(withPart + ChipValue.Of(Warhead, pvp: false)[PAttrType.Damage].attr, withChip, 0.01f);
        // Part and chip add fixed amounts, and the refit then multiplies the sum. With a refit of
        // 10 percent, for example, 200 would become 220.
        Assert.Equal(withChip * (1f + PartDataMgr.GetRefitPercentAttrs(Kestrel)[PAttrType.Damage] / 100f), Damage, 0.01f);
    }

    /// <summary>The chips and missing parts of the plane in use must not change the values that are shown for another plane.</summary>
    [Fact]
    public void APlaneIsBoughtWithWhatItsCardPromises()
    {
        const int Swift = 1015;
        ChipDataMgr.chipPageInfoDic[Kestrel][0].cFireControl.nC0 = Warhead;
        static float[] Shown() => [.. new[] { PAttrType.Hp, PAttrType.Damage, PAttrType.Speed }.Select(key => MenuPropertyCfg.GetPro("1015", key).v)];
        float[] promised = Shown();
        // Own starts the parts at 0, and here they get the level that parameterMagr sets for later
        // planes. The card must have counted these levels before the plane was owned.
        Own(Swift, level: 1).ltData.ForEach(part => part.nLevel = parameterMagr.Instance.GetById(parameterMagr.PartsOfLaterPlanes).value);
        ChipDataMgr.chipPageInfoDic[Swift] = [new() { nPlaneId = Swift }];
        Assert.Equal(Shown(), promised);
        float owned = AttributePack.Missile("1015", "2001").baseDamage;
        ChipDataMgr.chipPageInfoDic[Swift][0].cFireControl.nC0 = Warhead;
        Assert.True(AttributePack.Missile("1015", "2001").baseDamage > owned, "its own chips count");
    }

    [Fact]
    public void NotesAreChosenForALevelAndNoneTooMany()
    {
        var luck = new Random(7);
        for (int round = 0; round < 200; round++)
        {
            Own(Kestrel, level: luck.Next(1, 8)).nExp = luck.Next(100);
            foreach (int book in (int[])[101, 102, 103])
                Have(book, luck.Next(3) * luck.Next(6));
            var choice = new ExpChoice(Kestrel);
            int target = choice.Level + luck.Next(1, 4), owned = choice.Books.Sum(book => (int)book.Owned * book.Value);
            choice.Take(target);
            Assert.True(choice.Reached >= target, "what is missing is chosen too, so that one sees it");
            Assert.Equal(owned < choice.ExpTo(target), choice.Books.Any(book => book.IsShort));
            // With enough notes, taking away any single chosen one must miss the target. Rounds
            // with a shortage are left out. The note is put back before the next is tried, since
            // each check needs the full choice.
            foreach (ExpChoice.Book book in choice.Books.Where(book => book.Chosen > 0 && !choice.Books.Any(any => any.IsShort)))
            {
                book.Chosen--;
                Assert.True(choice.Reached < target, $"book {book.Id} was not needed");
                book.Chosen++;
            }
        }
    }

    /// <summary>The first press only begins the selection.</summary>
    [Fact]
    public void NoNoteIsSpentByOnePress()
    {
        Have(101, 30);
        var pane = (PlaneLevelView.LevelMainView)UIWindowManager.Instance.OpenWindow<PlaneLevelMainView>(null, Kestrel).ContentPane!;
        Assert.True(pane.useBtn.Greyed, "nothing is chosen yet");
        stage.World.Ui.Press(UiKey.Accept);
        Assert.Equal(("+1", true), (pane.addLvCom.Title, pane.useBtn.Enabled));
    }

    [Fact]
    public void TheBestChipsClimbFirstAsFarAsTheSiliconGoes()
    {
        MSG_QX_GAME_DATA_CHIP_PAGE_R page = ChipDataMgr.chipPageInfoDic[Kestrel][0];
        (page.cFireControl.nC0, page.cFireControl.nC1, page.cWing.nC0) = (Warhead, Warhead + 2, 900061);
        Have(Silicon, 300);
        // Of 300 silicon the highest chip takes 160, which leaves 140. Two levels of Warhead for
        // 100 leave 40, and one level of the wing chip for 30 leaves 10.
        List<ChipLevelUpData> plan = Hangar.ChipMainFrame.Plan(0);
        // level 3 to 4 costs 160; the next level for 400 is too expensive; the others share the rest
        Assert.Equal([(Warhead + 2, 1, 160), (Warhead, 2, 100), (900061, 1, 30)], plan.Select(chip => (chip.chipId, chip.levelUpNum, chip.money)));
        Assert.Equal([Warhead + 3, Warhead + 2, 900062], plan.Select(chip => chip.Result));
    }

    [Theory]
    [InlineData(100, "chip/silicon", 70)]
    [InlineData(10, "chip/lacks", 20)]
    public void ALevelOfAChipSaysWhatIsLeftOrMissing(int owned, string says, int rest)
    {
        Have(Silicon, owned);
        // The step costs 30: with 100 owned the text names the 70 that remain, with 10 owned the
        // 20 that are missing.
        ChipLevelUpData step = new() { chipId = Warhead, levelUpNum = 1, money = 30 };
        var pane = (Hangar.ChipLevelUpWindow)UIWindowManager.Instance.OpenWindow<ChipLvUpWindow>(null, new List<ChipLevelUpData> { step }).ContentPane!;
        Assert.Equal(I18n.Translate(says, owned, rest), pane.money.Text);
    }

    public void Dispose() => stage.Dispose();
}

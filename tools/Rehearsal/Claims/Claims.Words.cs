/*
 * Pairs words quoted from the game's texts with a measurement, a plane without and with the thing
 * promised, and the change to expect. Arms compares goods with others of their type, Deeds mostly
 * compares a use or manoeuvre with the plain plane, and Help takes its rows from the card and
 * refit tables. All collects them after creating a Skirmish and initialising I18n, which has to
 * come first because texts and rows are looked up while the claims are built. The measuring waits
 * in delegates until Claim.Judge calls them.
 */
namespace Saltwing.Rehearsal;

/// <summary>Promises in the game's texts. Each row quotes the text, so that a changed text is reported here together with its promise.</summary>
static partial class Claims
{
    /// <summary>Planes and weapons, compared with the average of their kind.</summary>
    static Claim[] Arms() =>
    [
        Among(1015, "quick", Gauges.Turn, Told.More),
        Among(1015, "thin-skinned", Gauges.Armour, Told.Less),
        Among(1021, "Sees far", Gauges.LockRange, Told.More),
        Among(1021, "hits hard with missiles", Gauges.MissileDamage, Told.More),
        Among(1027, "A cannon with wings", Gauges.Firepower, Told.More),
        Among(1033, "Heavy armour", Gauges.Armour, Told.More),
        Among(1033, "endless energy", Gauges.Boost, Told.More),
        Among(1033, "Slow to turn", Gauges.Turn, Told.Less),
        Among(2002, "Slow", Gauges.MissileSpeed, Told.Less),
        Among(2002, "heavy", Gauges.MissileDamage, Told.More),
        Among(2003, "Locks quickly", Gauges.LockSpeed, Told.More),
        Among(2003, "turns tightly", Gauges.MissileTurn, Told.More),
        Among(2003, "small warhead", Gauges.MissileDamage, Told.Less),
        Among(2004, "Strikes from far away", Gauges.LockRange, Told.More),
        Among(2004, "with force", Gauges.MissileDamage, Told.More),
        Among(2005, "A steady rain", Gauges.Reload, Told.More),
        Among(2005, "light missiles", Gauges.MissileDamage, Told.Less),
        Among(2006, "Follows through the tightest turn", Gauges.MissileTurn, Told.More),
        Among(2007, "One is usually enough", Gauges.MissileDamage, Told.More),
        Among(2008, "The fastest of all", Gauges.MissileSpeed, Told.More),
        Among(3002, "Small rounds", Gauges.CannonDamage, Told.Less),
        Among(3002, "a great many", Gauges.FireRate, Told.More),
        Among(3003, "Slow", Gauges.FireRate, Told.Less),
        Among(3003, "convincing", Gauges.CannonDamage, Told.More),
        Among(3004, "hard to miss at close range", Gauges.Width, Told.More),
        Among(3005, "Reaches far", Gauges.CannonRange, Told.More),
        Among(3006, "Hardly ever needs to cool down", Gauges.Endurance, Told.More),
        Among(3007, "short", Gauges.Burst, Told.Less),
        Among(3007, "terrible burst", Gauges.Firepower, Told.More),
    ];

    /// <summary>Effects of using something, and of following advice.</summary>
    static Claim[] Deeds()
    {
        Fit turns = Fit.Plain with { Stick = Vector2.UnitX }, boosts = Fit.Plain with { Speed = SpeedCtrlType.up };
        // Built on the turning plane, so it has both the stick to the side and the boost, while
        // the braking one flies straight.
        Fit boostsAndTurns = turns with { Speed = SpeedCtrlType.up }, brakes = Fit.Plain with { Speed = SpeedCtrlType.down };
        // Each kind gets a claim of its own for the advice about hills, so the report shows which
        // of them still hits a plane behind one.
        UnitSpecificType[] shooters =
        [
            UnitSpecificType.AirDefenseGun, UnitSpecificType.AirDefenceMissile, UnitSpecificType.Tank, UnitSpecificType.LockedTank,
            UnitSpecificType.WarShip, UnitSpecificType.WarShip2,
        ];
        // Told.Nothing aims at 0 but allows a rest: falling from 4 to 1 is 0.75 of the promised
        // change and passes, falling to 2 is 0.5 and is too little. Rows without a Told take the
        // number from their words. The turns of 90 and 180 degrees are written out, which gives
        // them the wider leeway of 0.34, so from 0 about 60 to 120 passes for 90. "Firing shows
        // you" names its own comparison, the same special without firing, because only the firing
        // may differ.
        return
        [
            Says(Item(1015), "With a boost, it out-turns every missile", Gauges.Hit, boostsAndTurns with { Plane = "1015" }, Told.Nothing),
            Says(Item(5000001), "fly after them instead", Gauges.Hit, Uses(5000001), Told.Nothing),
            Says(Item(5000002), "Locks up to four planes", Gauges.Struck, Uses(5000002)),
            Says(Item(5000003), "Four missiles", Gauges.Salvo, Uses(5000003)),
            Says(Item(5000004), "hurts all of it", Gauges.Struck, Uses(5000004), new(Gauges.Group)),
            Says(Item(5000005), "then turn away", Gauges.Hit, Uses(5000005) with { Stick = turns.Stick }, Told.Nothing),
            Says(Item(5000006), "Two gun pods fire along", Gauges.FireRate, Uses(5000006), Told.More),
            Says(Item(5000006), "gets hot sooner", Gauges.Burst, Uses(5000006), Told.Less),
            Says(Item(5000007), "hits it", Gauges.Barrage, Uses(5000007), Told.More),
            Says(Item(5000007), "slows it down", Gauges.Slowest, Uses(5000007), Told.Less),
            Says(Item(5000008), "fly straight at what you aim at", Gauges.Barrage, Uses(5000008), Told.More),
            Says(Item(5000009), "A long boost hides you", Gauges.Hidden, boosts with { Special = 5000009 }, Told.More),
            Says(Item(5000009), "for 8 seconds", Gauges.Hidden, Uses(5000009)),
            Says(Item(5000009), "Firing shows you", Gauges.Hidden, Uses(5000009) with { Fires = true }, Told.Nothing, Uses(5000009)),
            Says(Item(5000009), "Turn away from those that fly already", Gauges.Hit, Uses(5000009) with { Stick = turns.Stick }, Told.Nothing),
            Says(Item(5000012), "up to three times", Gauges.Skips, Uses(5000012)),
            Says(Item(5000013), "More energy while you carry them", Gauges.Boost, Fit.Plain with { Special = 5000013 }, Told.More),
            Says(Item(5000013), "more speed once you drop them", Gauges.Cruise, Uses(5000013), Told.More),
            Says(Item(5000014), "four more of your ordinary missiles", Gauges.ExtraMissiles, Uses(5000014)),
            Says(Item(5000015), "Stop in mid-air", Gauges.Cruise, Uses(5000015), Told.Nothing),
            Says(Item(5000015), "stay unseen", Gauges.Hunted, Uses(5000015), Told.Nothing),

            .. Rows(ManeuverActionMgr.Instance.tableData).Select(static row =>
                Says((row.name, Item(4001).Text), "every manoeuvre, it shakes off a missile", Gauges.Hit, Flies(row.id), Told.Nothing)),
            Says(Item(4002), "Straight up", Gauges.Turned, Flies(4002), new(0f, 90f)),
            Says(Item(4003), "you fly back the way you came", Gauges.Turned, Flies(4003), new(0f, 180f)),
            Says(Item(4004), "lets the hunter pass", Gauges.Passed, Flies(4004), new(0f, 1f)),
            Says(Item(4005), "ends behind the enemy", Gauges.Passed, Flies(4005), new(0f, 1f)),
            Says(Item(4007), "in less room than the stick needs", Gauges.Room, Flies(4007), Told.Less, turns),

            Says(Text("Missile alarm", "battle/missileTurn"), "Boost and turn", Gauges.Hit, boostsAndTurns, Told.Half),
            Says(Text("Advice", "loading/tip2"), "Slow planes turn tighter", Gauges.Radius, brakes, Told.Less),
            .. shooters.Select(static kind => Says(Text($"{kind}", "loading/tip6"), "keep a hill between you and them", Gauges.ShotBy(kind),
                Fit.Plain with { IsBehindHill = true }, Told.Nothing)),

            Says(Line(1020202), "Come from the side", () => Gauges.NearTank(dives: true), () => Gauges.NearTank(dives: false), Told.Half),
            Says(Line(1060211), "They load for longer than they fire", Gauges.GunFires, Gauges.GunLoads, Told.More),
            Says(Line(1170211), "Aim at the hull", () => Gauges.Afloat(shootsGuns: true), () => Gauges.Afloat(shootsGuns: false), Told.Less),
        ];
    }

    /// <summary>
    /// Cards of survival runs, and refits that help a damaged plane. For each kind of buff: how its effect is measured, and what its number means.
    /// </summary>
    static IEnumerable<Claim> Help()
    {
        // Cards with a type that is missing here are skipped, but a refit with such a type throws
        // at the lookup below. A new kind of buff on a refit therefore needs an entry.
        var help = new Dictionary<string, (Func<Fit, float> Gauge, Func<float, Told> Told)>
        {
            [nameof(BuffType.MDmgPer)] = (Gauges.MissileDamage, Percent),
            [nameof(BuffType.CDmgPer)] = (Gauges.CannonDamage, Percent),
            [nameof(BuffType.ERecPer)] = (Gauges.Recovery, Percent),
            [nameof(BuffType.HpRec)] = (Gauges.Hull, Points),
            [nameof(BuffType.HpRecDuration)] = (Gauges.HullPercent, Points),
            [nameof(BuffType.ShieldRec)] = (Gauges.Shield, Points),
            [nameof(BuffType.ShieldRecBaseHp)] = (Gauges.ShieldPercent, Points),
            [nameof(BuffType.CallFriend)] = (Gauges.Wingmen, static _ => new(0f, 2f)),
        };
        // Both sides of a card's comparison are in need, so that the card is the only difference
        // between them.
        Fit inNeed = Fit.Plain with { IsInNeed = true };
        foreach (Configs.BuffDataData card in Rows(BuffDataMgr.Instance.tableData))
        {
            // The text is filled in from the card's own row, so there is no quotation to check,
            // and the same value gives both the number shown and the change expected.
            if (help.TryGetValue(card.type, out var does))
                yield return Compare(card.title, Filled(card.descFormat, card.value), does.Gauge, inNeed, inNeed with { Card = card.id },
                    does.Told(card.value));
        }
        foreach (Configs.EquipmentData refit in Rows(EquipmentMgr.Instance.tableData).Where(static row => row.buffId1 > 0))
        {
            Fit with = Refitted(refit.id) with { IsInNeed = true };
            // The first skill supplies the text, its number and the expected change; the refit's
            // buff only decides which gauge measures it.
            EquipmentSkillData skill = EquipmentMgr.Instance.GetSkills(with.Refit)[0];
            var does = help[BuffDataMgr.Instance.GetBuffData(refit.buffId1).type];
            // compared with the next lower refit, which is nearly as good but has no such buff
            yield return Compare(refit.name, Filled(PassiveSkillMgr.Instance.GetById(skill.resultType).descFormat, skill.resultNum), does.Gauge,
                with with { Refit = with.Refit - 1 }, with, does.Told(skill.resultNum));
        }

        // A value of 25 means 1.25 times: 100 should become 125, and a measured 120 is 0.8 of that
        // change, which passes.
        static Told Percent(float value) => new(1f + value / 100f);
        // Adds to what is measured without it: with a value of 30, 50 should become 80.
        static Told Points(float value) => new(1f, value);
        static string Filled(string text, int value) => string.Format(CultureInfo.InvariantCulture, text, value);
    }

    /// <summary>
    /// Carries the special and also uses it. Rows about merely carrying one set Special alone.
    /// </summary>
    static Fit Uses(int special) => Fit.Plain with { Special = special, TakesSpecial = true };

    /// <summary>
    /// Fit wants the manoeuvre's saType and not its id, hence the lookup.
    /// </summary>
    static Fit Flies(int manoeuvre) => Fit.Plain with { Trick = ManeuverActionMgr.Instance.tableData.Get(manoeuvre).saType };

    /// <summary>
    /// The pattern matches whatever Get returns; it serves to name the row, so that one lookup
    /// gives both name and text.
    /// </summary>
    static (string Name, string Text) Item(int id) => ItemMgr.Instance.tableData.Get(id) is var row ? (row.name, row.desc) : default;

    static (string Name, string Text) Line(int id) => StroyDataMgr.Instance.tableData.Get(id) is var row ? (row.speakerName, row.lineText) : default;

    /// <summary>
    /// A translation has no name of its own, so the caller supplies the one that the report shows.
    /// </summary>
    static (string Name, string Text) Text(string name, string path) => (name, I18n.Translate(path));

    /// <summary>
    /// Expects a difference from the average of all other goods of the same type, each fitted to
    /// the plain plane. If the others measure 90 and 110, Told.More aims at 110; 107 is then 0.7 of
    /// the promised change and passes, while 106 is too little.
    /// </summary>
    static Claim Among(int item, string words, Func<Fit, float> gauge, Told told)
    {
        Configs.itemData own = ItemMgr.Instance.tableData.Get(item);
        // The item itself is left out, since it would pull the average towards its own value and
        // hide part of the difference.
        Fit[] others = [.. Rows(ItemMgr.Instance.tableData).Where(row => row.type == own.type && row != own).Select(With)];
        // Read remembers results by gauge and fit, so claims that share a gauge, such as the two
        // about Armour for 1015 and 1033, do not measure the same planes again.
        return Says(Item(item), words, () => others.Average(fit => Read(gauge, fit)), () => Read(gauge, With(own)), told);
    }

    /// <param name="told">null when the words contain the number</param>
    static Claim Says((string Name, string Text) source, string words, Func<Fit, float> gauge, Fit with, Told? told = null, Fit? without = null) =>
        Says(source, words, () => Read(gauge, without ?? Fit.Plain), () => Read(gauge, with), told ?? Told.Number(NumberIn(words)));

    /// <summary>
    /// The other overload ends here too. The search is case-sensitive, so a quotation must match
    /// the text letter for letter. If it does not, the whole text goes into Rewritten, and Judge
    /// reports that instead of comparing the measurements.
    /// </summary>
    static Claim Says((string Name, string Text) source, string words, Func<float> without, Func<float> with, Told told) =>
        new(source.Name, $"\"{words}\"", without, with, told) { Rewritten = source.Text.Contains(words) ? null : source.Text };

    /// <summary>
    /// Returns the first number above zero, in digits or as a word: "for 8 seconds" gives 8, "up to
    /// three times" gives 3. First throws when there is none, so words without a number need an
    /// explicit Told.
    /// </summary>
    static int NumberIn(string words)
    {
        // The position of a word is its value, which is why the list starts with a filler. Words
        // not listed give -1 and are passed over, so a text that says "five" needs the list
        // extended.
        string[] numbers = ["", "one", "two", "three", "four"];
        return words.ToLowerInvariant().Split(' ').Select(word => int.TryParse(word, out int digits) ? digits : Array.IndexOf(numbers, word))
            .First(static number => number > 0);
    }
}

/*
 * Turns the words of a script line into work for the game: Begin matches them against a table and
 * hands back the iterator of the command that fits. The commands share no fields of their own that
 * change; they act through the Traveller, whose World, top window, Hands and Server they read
 * afresh as they go. Most waiting goes through Until or Pause, and longer commands are put
 * together from shorter ones, as Mash is from Hold. A command gives up by throwing JourneyFailure.
 * Those written as iterators do nothing until they are first stepped, while those that return
 * another iterator, such as Give and Match, act as soon as Begin calls them.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using qxmsg;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Journeys;

/// <summary>
/// The commands of journeys. Each is an iterator that is stepped once per frame until it ends; another iterator that it returns runs first. A new command is
/// one line in the table. A script with an unknown command gets the whole table as help.
/// </summary>
static partial class Commands
{
    /// <summary>
    /// The words still include the command's own, so arguments are counted from there: in "give 5
    /// 10" the item is words[1], but in "take card NAME" the card is words[2].
    /// </summary>
    delegate IEnumerator Command(Traveller who, string[] words);

    /// <summary>
    /// Usage is both the help text and the grammar that Begin matches, and the first row that fits
    /// wins. A row with more fixed words must therefore stand above a shorter one with the same
    /// beginning: were "fly SECONDS" above "fly to", then "fly to end" would fail because "to" is
    /// no number. The words in Usage are a minimum; some commands look for further ones by the
    /// length of the array.
    /// </summary>
    static readonly (string Usage, string Meaning, Command Run)[] table =
    [
        ("newcomer", "fails unless the flight lesson is still to come", Newcomer),
        ("wait window NAME SECONDS", "until this window lies on top; SECONDS is the longest wait", WaitWindow),
        ("wait shown NAME SECONDS", "until the top window shows this", WaitShown),
        ("go on to NAME SECONDS", "closes rewards and questions, and leaves a room, until this window lies on top", GoOnTo),
        ("wait battle SECONDS", "until the opening film is over and the player flies", WaitBattle),
        ("wait result win|lose SECONDS", "until the battle has ended like this", WaitResult),
        ("begin stage ID", "right into a mission; Gamestage.json has the numbers", static (who, w) => Campaign.Begin(who, (int)Number(w[2]))),
        ("fly to WAVE|film|end", "plays the mission until then", static (who, w) => Flight.FlyTo(who, w[2])),
        ("fly SECONDS", "plays the mission; the time runs during the opening film, too",
            static (who, w) => Flight.Fly(who, Number(w[1]), w.Length > 2 ? w[2] : "able")),
        ("pilot SECONDS", "flies by what the screen shows, as a person does",
            static (who, w) => new TestPilot(who, PilotSkill.Named(w.Length > 2 ? w[2] : "able")).Fly(Number(w[1]))),
        ("learn SECONDS", "does what the flight teacher says", static (who, w) => Pupil.Learn(who, Number(w[1]), w.Length > 2 ? Number(w[2]) : 2.5f)),
        ("hands fingers|mouse|keys|pad|desktop", "with what the player presses and flies from now on", TakeInHand),
        ("enlarge desktop DOTS", "sets the desktop's scale, in dots an inch",
            static (who, w) => OnDesk(who, desk => desk.Enlarge((int)Number(w[2])))),
        ("cover window", "another window takes the keyboard and gives it back", CoverWindow),
        ("press anything SECONDS", "tries every button that it finds", static (who, w) => new Presser(who).Press(Number(w[2]))),
        ("press NAME", "a button, by name, path or row", static (who, w) => who.Press(w[1])),
        ("take card NAME", "an upgrade between two waves", TakeCard),
        ("type TEXT", "into the field that has the focus", Type),
        ("clear NAME", "empties a field", Clear),
        ("hold KEY+KEY… SECONDS", "holds keys down together", Hold),
        ("mash KEY SECONDS", "strikes a key again and again", Mash),
        ("pause SECONDS", "waits", static (who, w) => Pause(who, Number(w[1]))),
        ("picture NAME", "keeps what is seen, with --pictures FOLDER", Picture),
        ("toggle controls", "hides what lies over the battle, or shows it again", ToggleControls),
        ("film SECONDS NAME", "ten pictures a second; a command behind NAME runs meanwhile", Film),
        ("view FROM TO NAME", "a picture from one place in the battle towards another, each x,y,z",
            static (who, w) => Portrait.View(who, w[1], w[2], w[3])),
        ("portrait KIND METRES NAME", "a picture of a unit in the battle, from so far away",
            static (who, w) => Portrait.Take(who, w[1], Number(w[2]), w[3])),
        ("expect window NAME", "this one lies on top", static (who, w) => Expect(who, w[2], who.Top?.GetType().Name ?? "no window")),
        ("expect text NAME TEXT", "it says this, perhaps among other words", ExpectText),
        ("expect tip TEXT", "a tip says this", ExpectTip),
        ("expect readable", "no text is cut off or covered", static (who, _) => Reader.Read(who)),
        ("expect selected NAME yes|no", "a button or switch is on", ExpectSelected),
        ("expect hidden NAME", "it is not shown", static (who, w) => Expect(who, "hidden", who.Find(w[2]).IsShown ? "shown" : "hidden")),
        ("expect rows LIST N", "the list has so many", static (who, w) => Expect(who, w[3], $"{(who.Find(w[2]) as UiList)?.ItemCount}")),
        ("expect item ID MORE|LESS THAN N", "how many the player owns",
            static (who, w) => ExpectAmount(who, w, "of item " + w[2], static w => GameDataManager.GetItemCount((int)Number(w[2])))),
        ("expect money gold|diamonds MORE|LESS THAN N", "how much the player owns",
            static (who, w) => ExpectAmount(who, w, w[2], static w => GameDataManager.GetItemCount(w[2] == "gold" ? Rows.Gold : Rows.Diamonds))),
        ("expect sound NAME yes|no", "it is heard now", ExpectSound),
        ("give ITEM N", "as if the player had won it; item 0 is experience", Give),
        ("meet NAME", "waits until all players of the journey have come here", static (who, w) => Meet(who, w[1])),
        ("match MODE SECONDS", "finds a battle between people and flies in it", static (who, w) => Match(who, (int)Number(w[1]), Number(w[2]))),
        ("kill server", "as if it had crashed", KillServer),
        ("open store", "a store that takes play money", Cashier.OpenStore),
        ("days N", "moves the server's calendar on", Days),
        ("restart", "ends the game and starts it again", Restart),
        ("log TEXT", "prints a line", Say),
        ("places", "prints who is where in the battle: where it went the same way, they are the same", Places),
        ("clock", "prints the seconds that have passed, in the game and on the machine", Clock),
        ("quit", "ends the game", Quit),
    ];

    /// <summary>
    /// This is a plain method and no iterator, so an unknown or incomplete command fails here,
    /// before anything is stepped. Film calls it too, for the command that runs behind its
    /// pictures.
    /// </summary>
    public static IEnumerator Begin(Traveller who, string[] words)
    {
        foreach (var (usage, _, run) in table)
        {
            string[] wanted = usage.Split(' ');
            // Fixed words are the leading ones in lower case without a bar; counting stops at the
            // first placeholder or choice. "wait result win|lose SECONDS" has two fixed words out
            // of four, and "hands fingers|mouse|keys|pad|desktop" has one out of two.
            int fixedWords = wanted.TakeWhile(static w => char.IsLower(w[0]) && !w.Contains('|')).Count();
            // The length is compared first because slicing a shorter array would throw. Once the
            // fixed words fit, no later row is tried: "press anything" without seconds fails with
            // the usage of that row and does not look for a button called "anything".
            if (words.Length >= fixedWords && wanted[..fixedWords].SequenceEqual(words[..fixedWords]))
                return words.Length >= wanted.Length ? run(who, words) : throw new JourneyFailure($"this command is written: {usage}");
        }
        foreach (var (usage, meaning, _) in table)
            Console.Error.WriteLine($"{usage,-46}{meaning}");
        throw new JourneyFailure("there is no such command; those that there are stand above");
    }

    /// <summary>
    /// The invariant culture makes the point the decimal mark on any machine. Callers that need a
    /// whole number cast the result, which cuts off the fraction: 2.9 becomes 2.
    /// </summary>
    public static float Number(string word) => float.TryParse(word, CultureInfo.InvariantCulture, out float n)
        ? n
        : throw new JourneyFailure($"{word} is no number");

    /// <summary>
    /// Waits for a condition. A journey without a window runs faster than real time, so the wait also lasts long enough in real time for a server to answer.
    /// </summary>
    static IEnumerator Until(Traveller who, float seconds, Func<bool> holds, Func<string> failure)
    {
        const double LongestAnswer = 60;
        // Both limits must have passed before the wait fails, so the later one counts. With 5
        // seconds it still goes on until 60 have passed on the wall clock, and Give passes 0 to
        // rely on that limit alone.
        double end = who.World.Clock.RealTime + seconds, patience = who.World.Clock.Wall + LongestAnswer;
        // The condition is tested before the first yield, so a wait for something that is already
        // true costs no frame. The condition may also throw by itself to end the wait early, as in
        // WaitResult.
        while (!holds())
        {
            if (who.World.Clock.RealTime > end && who.World.Clock.Wall > patience)
                throw new JourneyFailure(failure());
            yield return null;
        }
    }

    /// <summary>Fails unless the player is new and will get the flight lesson.</summary>
    static IEnumerator Newcomer(Traveller who, string[] w)
    {
        if (who.World.Settings.Has(Settings.TutorialDone.Key))
            throw new JourneyFailure("the game takes a newcomer for somebody who has had the flight lesson");
        // A yield makes this an iterator, so the check above runs when the command is stepped and
        // not when the table's delegate is called.
        yield break;
    }

    /// <summary>
    /// Compares the exact type name, upper and lower case included. A window that lies under
    /// another one does not count, and having no window at all just means waiting on.
    /// </summary>
    static IEnumerator WaitWindow(Traveller who, string[] w) =>
        Until(who, Number(w[3]), () => who.Top?.GetType().Name == w[2], () => $"{w[2]} was not on top within {w[3]} seconds");

    /// <summary>
    /// A missing window, pane or object counts as not shown yet, so the name may belong to
    /// something that appears only later.
    /// </summary>
    static IEnumerator WaitShown(Traveller who, string[] w) =>
        Until(who, Number(w[3]), () => who.Top?.ContentPane?.FindDeep(w[2]) is { IsShown: true }, () => $"{w[2]} was not shown within {w[3]} seconds");

    /// <summary>
    /// Closes windows with rewards on the way to another one. Which of them appear depends on the battle, for example whether a plane has gained a level. After
    /// a restart the player may be back in his room, first with a question about the battle that was on.
    /// </summary>
    static IEnumerator GoOnTo(Traveller who, string[] w)
    {
        const float Reading = 0.7f;
        // Laid out like the words of a "hold" command, since Hold reads the key from index 1 and
        // the seconds from index 2; it does not read index 0.
        string[] escape = ["", nameof(Key.Escape), "0.06"];
        bool IsThere() => who.Top?.GetType().Name == w[3];
        while (!IsThere())
        {
            // The seconds apply to each round anew, not to the whole way: with three windows to
            // close, each may take that long to appear.
            yield return Until(who, Number(w[4]), () => IsThere() || who.Top is SimpleWindow { Celebrates: true } or RoomMainView or NoticeWindow,
                () => $"{w[3]} was not on top within {w[4]} seconds");
            // The wait ends for the wanted window as well as for one to be closed. Without this
            // second look, Escape would also go to the wanted window.
            if (!IsThere())
                yield return Hold(who, escape);
            // The loop tests again after this pause, so the wanted window must still be on top
            // then. If another one has covered it meanwhile, that one is dealt with in the next
            // round.
            yield return Pause(who, Reading);
        }
    }

    static IEnumerator WaitBattle(Traveller who, string[] w) =>
        Until(who, Number(w[2]), static () => PlayerPlaneGenReady.PilotFlies,
            () => $"the player could not fly within {w[2]} seconds");

    static IEnumerator WaitResult(Traveller who, string[] w)
    {
        // Any word other than "win" stands for a loss.
        string wanted = w[2] == "win" ? nameof(FighterMissionClearWindow) : nameof(FighterMissionFailWindow);
        // The "or" belongs to the pattern, so the part after && is reached for both windows. The
        // opposite result throws from within the condition and ends the wait at once, instead of
        // letting the time run out.
        return Until(who, Number(w[3]), () => who.Top is FighterMissionClearWindow or FighterMissionFailWindow && (who.Top.GetType().Name == wanted
            ? true
            : throw new JourneyFailure($"the battle ended the other way than {w[2]}")), () => $"the battle had no result within {w[3]} seconds");
    }

    /// <summary>
    /// Takes an upgrade between two waves. If the game then offers to double it, which depends on the card and on the plane, the offer is declined.
    /// </summary>
    static IEnumerator TakeCard(Traveller who, string[] w)
    {
        yield return who.Press(w[2]);
        // Gives the offer time to open; looking straight after the press could miss it and leave
        // it in the way of the next command.
        yield return Pause(who, 1f);
        if (who.Top is FighterBuffWindow)
            yield return who.Press("skipButton");
    }

    static IEnumerator Type(Traveller who, string[] w)
    {
        who.World.Input.Type(string.Join(' ', w[1..]));
        yield return null;
    }

    static IEnumerator Clear(Traveller who, string[] w)
    {
        if (who.Find(w[1]) is not UiTextInput input)
            throw new JourneyFailure($"nothing can be typed into {w[1]}");
        // Sets the text directly, without key strokes, so the field does not need the focus.
        input.Text = "";
        yield break;
    }

    static IEnumerator TakeInHand(Traveller who, string[] w)
    {
        // An unknown name throws before the assignment, so the player keeps the former hands.
        // "desktop" also connects to the display and fails if there is none.
        who.Hands = Hands.Named(w[1], who);
        yield break;
    }

    static IEnumerator OnDesk(Traveller who, Action<Desk> act)
    {
        // The desk belongs to the hands, so "hands desktop" must have come earlier in the script.
        act((who.Hands as DesktopHands)?.Desk ?? throw new JourneyFailure("this needs the hands of the desktop"));
        yield break;
    }

    static IEnumerator CoverWindow(Traveller who, string[] w)
    {
        const float Patience = 5f;
        // Cover notes which window has the keyboard and Uncover gives it back to that one, so the
        // two must run in this order, with the game in front at the start.
        yield return OnDesk(who, static desk => desk.Cover());
        yield return Until(who, Patience, () => !who.World.Input.Attended, static () => "the game listens though another window has the keyboard");
        yield return OnDesk(who, static desk => desk.Uncover());
        yield return Until(who, Patience, () => who.World.Input.Attended, static () => "the game does not listen though it has the keyboard again");
    }

    /// <summary>
    /// Presses the keys one after the other, as fingers do, and holds them together. A name after the seconds takes a picture while all keys are held.
    /// </summary>
    static IEnumerator Hold(Traveller who, string[] w)
    {
        // All names are looked up before the first key goes down, so a wrong one fails without
        // leaving others held.
        Key[] keys = [.. w[1].Split('+').Select(KeyNamed)];
        foreach (Key key in keys)
        {
            who.World.Input.Set(key, true);
            yield return null;
        }
        // The time counts from the frame after the last key went down; with two keys the first one
        // is held a little longer.
        yield return Pause(who, Number(w[2]));
        if (w.Length > 3)
            who.Picture(w[3]);
        foreach (Key key in keys)
            who.World.Input.Set(key, false);
        // Lets a frame pass with the keys up. Without it, Mash would press the key again in the
        // same frame and the strokes would run together.
        yield return null;
    }

    /// <summary>Finds a key by its name. Digits can be written without "Digit".</summary>
    static Key KeyNamed(string name)
    {
        Key[] all = Enum.GetValues<Key>()[1..];
        // "escape" finds Escape and "2" finds Digit2. If nothing fits, Array.Find returns the
        // enum's default value, which the next line takes as a miss.
        Key found = Array.Find(all, key => $"{key}".Equals(name, StringComparison.OrdinalIgnoreCase) || $"{key}" == "Digit" + name);
        return found != Key.None ? found : throw new JourneyFailure($"there is no key {name}; there are: {string.Join(", ", all)}");
    }

    static IEnumerator Mash(Traveller who, string[] w)
    {
        const string Stroke = "0.06";
        // The time is tested only between strokes, so the last one is finished even if it runs
        // past the end. The three words given to Hold leave out the fourth, which would take a
        // picture.
        for (double end = who.World.Clock.RealTime + Number(w[2]); who.World.Clock.RealTime < end;)
            yield return Hold(who, [w[0], w[1], Stroke]);
    }

    static IEnumerator Pause(Traveller who, float seconds)
    {
        double end = who.World.Clock.RealTime + seconds;
        while (who.World.Clock.RealTime < end)
            yield return null;
    }

    static IEnumerator ToggleControls(Traveller who, string[] w)
    {
        FightMainPageLogic.Instance.HideSomeUiForTest();
        yield break;
    }

    static IEnumerator Picture(Traveller who, string[] w)
    {
        who.Picture(w[1]);
        yield break;
    }

    /// <summary>Takes ten pictures a second, for the given time or for as long as another command runs.</summary>
    static IEnumerator Film(Traveller who, string[] w)
    {
        const float Rate = 10f;
        double begin = who.World.Clock.RealTime, end = begin + Number(w[1]);
        var meanwhile = new Steps();
        // In "film 3 shot fly 5" the words from index 3 on, "fly 5", are a command of their own.
        if (w.Length > 3)
            meanwhile.Begin(Begin(who, w[3..]));
        // Advance must stand first: behind the other condition it would be skipped while the time
        // runs, and the command would not move. The loop lasts until both are over.
        for (int taken = 0; meanwhile.Advance() || who.World.Clock.RealTime < end;)
        {
            // Picture n is due n/10 seconds after the beginning, and none is taken from the end
            // on: 3 seconds give at most 30, numbered 000 to 029. A command that takes longer goes
            // on without pictures. After a slow frame, late pictures follow one per frame.
            if (who.World.Clock.RealTime is var now && now < end && now >= begin + taken / Rate)
            {
                who.Picture($"{w[2]}-{taken:000}", moving: taken > 0);
                taken++;
            }
            yield return null;
        }
    }

    static IEnumerator Give(Traveller who, string[] w)
    {
        int item = (int)Number(w[1]);
        // Must be read before the message goes out, or the change could already be in it.
        object before = Owned(item);
        TcpManager.SendMsg(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = item, nNum = (int)Number(w[2]) });
        // Equals compares the values in the boxed tuples; != on two objects would compare
        // references and end the wait at once.
        return Until(who, 0f, () => !Owned(item).Equals(before), () => $"the server did not give {w[1]}");

        // Level and experience are compared together, so a change in either is noticed. For other
        // items, a new entry among the planes counts as well as a new amount.
        static object Owned(int item) => item == 0
            ? (GameDataManager.basicPlayerInfo.nLevel, GameDataManager.basicPlayerInfo.nExp)
            : (GameDataManager.planeInfoDic.ContainsKey(item), GameDataManager.GetItemCount(item));
    }

    /// <summary>Moves the server's clock on by some days, while the player stays logged in.</summary>
    static IEnumerator Days(Traveller who, string[] w)
    {
        const int Day = 86400, Patience = 10;
        // The target is fixed before the clock moves; read afterwards, it could already contain
        // the skipped days. Two days add 172800 seconds.
        int days = (int)Number(w[1]), then = TimeUtil.ServerNow() + days * Day;
        (who.Server ?? throw new JourneyFailure("only the game's own server moves its clock")).Skip(days);
        // Measured on the wall clock, because a game that runs faster than real time would use up
        // the patience before the server could answer.
        double end = who.World.Clock.Wall + Patience;
        while (TimeUtil.ServerNow() < then)
        {
            if (who.World.Clock.Wall > end)
                throw new JourneyFailure("the server did not tell a new day: is the player logged in?");
            yield return null;
        }
    }

    static IEnumerator KillServer(Traveller who, string[] w)
    {
        if (who.Server is not { } server)
            throw new JourneyFailure("this game has no server of its own");
        server.Kill();
        // windows and tests must be able to notice the missing server, and the battle must not run on until then
        who.World.Clock.Awaited++;
        // Ends when the connection is reported as lost; there is no time limit. The counter raised
        // above is lowered only after that.
        while (TcpManager.ServerConnectState)
            yield return null;
        who.World.Clock.Awaited--;
    }

    static IEnumerator Meet(Traveller who, string name)
    {
        // Come is asked again in each frame until it stops returning false. Without Meetings the
        // comparison of null with false is not true, so the player goes straight on.
        while (who.Meetings?.Come(name, who) == false)
            yield return null;
    }

    /// <summary>Searches for a multiplayer battle, whatever the player's level allows, and waits until the player flies in it.</summary>
    static IEnumerator Match(Traveller who, int mode, float seconds)
    {
        const byte Team = 1;
        Requests.NetSendCreateTeam((ushort)mode, 0, Team);
        Requests.NetSendStartMatch();
        // Both conditions are needed, since PilotFlies also becomes true in a mission, as
        // WaitBattle uses it. The two requests above have gone out by the time this iterator is
        // returned.
        return Until(who, seconds, static () => PreFightInfo.Instance.PvpMode && PlayerPlaneGenReady.PilotFlies,
            () => $"no battle of mode {mode} began within {seconds} seconds");
    }

    static IEnumerator Say(Traveller who, string[] w)
    {
        Console.WriteLine(string.Join(' ', w[1..]));
        yield break;
    }

    static IEnumerator Places(Traveller who, string[] w)
    {
        foreach (UnitWrap unit in Portrait.Units)
        {
            Vector3 place = unit.Object.Position;
            // The coordinates are written in full and in the invariant culture, so that the lines
            // of two players can be compared as text.
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"place {unit.unitAction.specificType} {place.X},{place.Y},{place.Z}"));
        }
        yield break;
    }

    static IEnumerator Clock(Traveller who, string[] w)
    {
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"clock {who.World.Clock.RealTime:0.###} {who.World.Clock.Wall:0.###}"));
        yield break;
    }

    static IEnumerator Restart(Traveller who, string[] w)
    {
        World old = who.World;
        // Set before Quit, so that the wish is already known when the world ends.
        who.WantsRestart = true;
        old.Quit();
        // The iterator outlives the world it started in: it waits until the Traveller has a
        // different one, so the next command meets the new game.
        while (who.World == old)
            yield return null;
    }

    static IEnumerator Quit(Traveller who, string[] w)
    {
        who.World.Quit();
        yield break;
    }
}

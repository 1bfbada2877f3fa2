/*
 * Sends random requests from two players to one server and then compares what the database says
 * they own with the sum of their ledger entries. Reflection collects the request types, Wish picks
 * one, and Invent and Fill create its values, calling each other for nested types. Wrong runs
 * inside the server and returns a sentence for each mismatch, so an empty list means success. All
 * choices come from one seeded Random, so adding or removing a draw changes every request after
 * it.
 */
using System.Collections;
using System.Reflection;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server.Tests;

/// <summary>After any requests in any order, what players own must match the ledger, and nobody may have less than nothing.</summary>
public sealed class LedgerTests
{
    const int WishesARound = 400;

    static readonly int Rounds = Environment.GetEnvironmentVariable("SALTWING_LONG") == "1" ? 60 : 2;

    /// <summary>Values that are valid for some requests, and a few that are not valid at all.</summary>
    static readonly int[] Numbers =
    [
        -1, 0, 0, 0, 0, 1, 1, 1, 1, 2, 3, 5, 6, 21, 41, 100, 101, 1001, 1002, 1012, 1012, 1013, 1101, 1201, 2001, 2003, 3001, 4001, 4002, 5000001,
        6001200, 6001203, 7000201, 8001, 8002, 10001, 10002, 50001, 900011, 900012, 900041, int.MaxValue, int.MinValue,
    ];

    /// <summary>Valid values for some fields. All other fields get small numbers.</summary>
    static readonly Dictionary<string, int[]> Sensible = new()
    {
        ["nPlaneId"] = [1012, 1013], ["nChipId"] = [900011, 900012, 900041], ["nTZId"] = [7000201], ["nItemId"] = [5, 101, 8001, 8002, 900011, 900012],
        ["nStage"] = [10001, 10002], ["wModelId"] = [10004],
    };

    /// <summary>Requests that delete the account or set its money.</summary>
    static readonly string[] Except = ["LOGIN", "LOGOFF", "MODIFY_GOLD_DIA"];

    /// <summary>
    /// GetTypes promises no order, so sorting by name keeps the choices of a seed the same. Static
    /// fields are initialized from top to bottom: Except has to stand above this field, and
    /// Workshop below it.
    /// </summary>
    static readonly Type[] Requests =
    [
        .. typeof(MSG_QX_GAME_USER_STAGE).Assembly.GetTypes()
            .Where(type => type.IsAssignableTo(typeof(BasicMsgStruct)) && !type.IsInterface && !type.Name.EndsWith("_R") && !Except.Any(type.Name.Contains))
            .OrderBy(type => type.Name, StringComparer.Ordinal),
    ];

    /// <summary>Half of all requests are about things that players build in, buy or win.</summary>
    static readonly Type[] Workshop = [.. Requests.Where(type => new[] { "CHIP", "PLANE", "BOX", "SHOP", "LOTTERY" }.Any(type.Name.Contains))];

    static BasicMsgStruct Wish(Random luck)
    {
        Type[] some = luck.Next(2) == 0 ? Requests : Workshop;
        return (BasicMsgStruct)Invent(some[luck.Next(some.Length)], luck);
    }

    static object Invent(Type type, Random luck, string name = "")
    {
        // One number in four comes from Numbers. Otherwise a known field name decides, so nPlaneId
        // is mostly 1012 or 1013, and a field without an entry gets 0, 1 or 2.
        int number = luck.Next(4) == 0 ? Numbers[luck.Next(Numbers.Length)] : Sensible.TryGetValue(name, out int[]? some) ? some[luck.Next(some.Length)]
            : luck.Next(3);
        if (type == typeof(int))
            return number;
        if (type == typeof(string))
            return luck.Next(3) == 0 ? "" : "WELCOME";
        // ChangeType throws on overflow, so the number is clamped first: 10001 stays as it is in a
        // ushort, becomes 100 in a byte, and -1 becomes 0. Negative and huge values thus reach the
        // server in int fields alone.
        if (type.IsPrimitive)
            return Convert.ChangeType(type == typeof(bool) ? luck.Next(2) : Math.Clamp(number, 0, type == typeof(ushort) ? ushort.MaxValue : 100), type);
        return Fill(Activator.CreateInstance(type)!, luck);
    }

    static object Fill(object made, Random luck)
    {
        if (made is Array array)
        {
            for (int i = 0; i < array.Length; i++)
                array.SetValue(Invent(array.GetType().GetElementType()!, luck), i);
        }
        else if (made is IList list)
        {
            for (int count = luck.Next(4); count > 0; count--)
                list.Add(Invent(made.GetType().GenericTypeArguments[0], luck));
        }
        else
        {
            // Arrays are filled in place and keep the length that the constructor gave them, so
            // they must not be null. Lists are created anew with up to three elements.
            foreach (FieldInfo field in made.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
                field.SetValue(made, field.FieldType.IsArray ? Fill(field.GetValue(made)!, luck) : Invent(field.FieldType, luck, field.Name));
        }
        return made;
    }

    [Fact]
    public void TheBooksBalance()
    {
        using var server = new RunningServer(developer: true, wholeGame: true);
        var luck = new Random(11);
        for (int round = 0; round < Rounds; round++)
        {
            using Client one = server.Play("lea"), other = server.Play("max");
            foreach (Client game in new[] { one, other })
            {
                // A stock of 30 of each valid or invalid id lets later requests spend something
                // instead of failing for want of items.
                foreach (int item in Numbers.Where(number => number > 0 && number < int.MaxValue).Distinct())
                    game.Send(new MSG_QX_GAME_USER_GET_ITEM_5001 { nItemId = item, nNum = 30 });
            }
            for (int wish = 0; wish < WishesARound; wish++)
            {
                Client game = luck.Next(2) == 0 ? one : other;
                game.Send(Wish(luck));
                // Waiting for an answer after every tenth wish keeps unread requests from piling
                // up.
                if (wish % 10 == 0)
                    game.Ask<MSG_QX_GAME_USER_STAGE_R>(new MSG_QX_GAME_USER_STAGE { nStage = 77 });
            }
            Assert.Empty(server.Ask(Wrong));
            // The accounts live on, so the next round also tests what was loaded from the
            // database.
            server.Restart();
        }
    }

    /// <summary>
    /// Ledger entries are set against items, planes, diamonds (1) and gold (2). The 200 diamonds
    /// and 3000 gold of a new player have no entry and are added as changes: after a purchase for
    /// 40, 3000 - 40 must equal the 2960 held. The other two queries look for a refit that sits in
    /// two parts, and for a page that uses more chips of one kind than the player holds. Pages are
    /// checked one by one, so several may use the same chip.
    /// </summary>
    static List<string> Wrong(World world) =>
    [
        .. world.Data.Rows($"""
            SELECT player, item, SUM(change), SUM(held) FROM (
                SELECT player, item, change, 0 AS held FROM ledger
                UNION ALL SELECT player, id, 0, count FROM item
                UNION ALL SELECT player, id, 0, 1 FROM plane
                UNION ALL SELECT id, 1, 200, diamonds FROM player
                UNION ALL SELECT id, 2, 3000, gold FROM player)
            GROUP BY player, item HAVING SUM(change) <> SUM(held) OR SUM(held) < -1
            """, row => $"player {row.GetInt32(0)} has {row.GetInt64(3)} of {row.GetInt32(1)}, but got {row.GetInt64(2)}"),
        .. world.Data.Rows($"SELECT player, refit FROM part WHERE refit <> 0 GROUP BY player, refit HAVING COUNT(*) > 1",
            row => $"player {row.GetInt32(0)} has refit {row.GetInt32(1)} in two places"),
        .. world.Data.Rows($"SELECT player, page, chips FROM chip_page",
            row => (Player: new Player(world, null, row.GetInt32(0)), Page: row.GetInt32(1), Chips: row.GetString(2)))
            .SelectMany(page => page.Chips.Split(',').Where(chip => chip is not ("" or "0")).GroupBy(int.Parse)
                .Where(chip => chip.Count() > page.Player.Holds(chip.Key)).Select(chip =>
                    $"player {page.Player.Id} uses {chip.Count()} chips {chip.Key} on page {page.Page}")),
    ];
}

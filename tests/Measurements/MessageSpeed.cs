/*
 * Compares the game's own message codec with MessagePack by sending the same login data through
 * both and returning the ratio of their processor times. Ours and Theirs build two parallel
 * sequences, one of game messages and one of delegates that each hold an equivalent object.
 * Milliseconds turns both into arrays, warms both codecs up and then times a full encode and
 * decode of each sequence. The classes at the end exist only as the MessagePack side of the
 * comparison, so a change to one sequence needs the same change in the other.
 */
using System.Buffers;
using MessagePack;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Measurements;

/// <summary>
/// Time to encode and decode the messages of a login, relative to the same data in MessagePack. The goal is a quarter, but a quarter of our time is only needed
/// to create the objects.
/// </summary>
public sealed class MessageSpeed : Measurement
{
    /// <summary>
    /// One round handles 4 single messages, 40 items, 3 planes, 3 loadouts and 20 stages, 70 in
    /// all, so each side makes 210,000 round trips in the timed part.
    /// </summary>
    const int Rounds = 3000;

    public override string Name => "login messages";
    public override string Unit => "of msgpack";
    public override double Limit => 0.45;

    /// <summary>
    /// Below 1 the game's codec is faster; 0.45 means that it needs 45 % of the time that
    /// MessagePack takes.
    /// </summary>
    public override double Run()
    {
        (double ours, double theirs) = Milliseconds();
        return ours / theirs;
    }

    public static (double Ours, double MessagePack) Milliseconds()
    {
        // Both sequences are lazy iterators. Copying them into arrays runs them once here, so that
        // building the messages is not part of either time.
        BasicMsgStruct[] ours = [.. Ours()];
        Func<ArrayBufferWriter<byte>, object>[] theirs = [.. Theirs()];
        // As large as the highest length that a ushort can hold. The buffer and the writer are
        // reused for all messages, so neither side pays for a new one in each turn.
        byte[] buffer = new byte[ushort.MaxValue];
        var writer = new ArrayBufferWriter<byte>(ushort.MaxValue);

        void RunOurs(int rounds)
        {
            for (int round = 0; round < rounds; round++)
                foreach (BasicMsgStruct message in ours)
                {
                    // Pack receives the length by reference, so each message starts again from
                    // zero instead of from the end of the one before.
                    ushort length = 0;
                    // The decoder gets a new object, chosen by message number, and only the bytes
                    // just written. Creating that object is part of the time, as it is in
                    // Deserialize. If either call returns false the measurement stops, so a codec
                    // that gives up early does not pass for a fast one.
                    if (!message.Pack(buffer, ref length) || !MessageCatalog.Create(message.MsgId)!.Unpack(buffer.AsSpan(0, length)))
                        throw new InvalidOperationException($"{message.GetType().Name} does not survive its own codec");
                }
        }

        void RunTheirs(int rounds)
        {
            for (int round = 0; round < rounds; round++)
                foreach (Func<ArrayBufferWriter<byte>, object> turn in theirs)
                {
                    // Without this the writer would grow with every turn, and WrittenMemory would
                    // still begin with the first message. The reset keeps the memory and does not
                    // clear it, which would cost time.
                    writer.ResetWrittenCount();
                    turn(writer);
                }
        }

        // The runtime replaces its first, slow code in the background while both run.
        for (int warm = 0; warm < 10; warm++)
        {
            // Short alternating blocks give both codecs 2,000 rounds before the clock starts, and
            // the pause leaves the background compiler time to finish.
            RunOurs(200);
            RunTheirs(200);
            Thread.Sleep(50);
        }
        return (Cpu.Time(() => RunOurs(Rounds)), Cpu.Time(() => RunTheirs(Rounds)));
    }

    const int Items = 40, Planes = 3, Slots = 3, Stages = 20;

    /// <summary>
    /// Order, number and values must match Theirs, because the ratio only means something for equal
    /// data.
    /// </summary>
    static IEnumerable<BasicMsgStruct> Ours()
    {
        yield return new MSG_QX_LOGIN_USER_OPENID { strOpenId = "5f2b7c1e9a60" };
        yield return new MSG_QX_LOGIN_USER_OPENID_R { nUserId = 100_001, nGameId = 1, nCheckId = 918_273_645, wPort = 20_001, strURL = "127.0.0.1" };
        yield return new MSG_QX_GAME_USER_LOGIN { nUserId = 100_001, nCheckId = 918_273_645, nVersion = 1, nSId = 1, nLangId = 1, nAge = 20 };
        yield return new MSG_QX_GAME_USER_LOGIN_R { nUserId = 100_001, nCheckId = 918_273_645 };
        for (int i = 0; i < Items; i++)
            yield return new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = 2001 + i, nNum = i * 7, nCTimer = 1_767_000_000, nType = 12 };
        for (int i = 0; i < Planes; i++)
        {
            var plane = new MSG_QX_GAME_UPDATE_PLANE_R
            {
                nItemId = 1001 + i, nLevel = 5, nExp = 250, nSkinId = 6_000_101, nDefMisId = 2001, nDefCanId = 3001, nDefSkinId = 6_000_101,
            };
            // Seven parts with levels 0 to 6 make this the only message here with a nested list.
            for (int part = 0; part < 7; part++)
                plane.ltData.Add(new() { nLevel = part });
            yield return plane;
        }
        for (int i = 0; i < Slots; i++)
            yield return new MSG_QX_PLANE_CFG_DATA_R
            {
                nPos = i, strNick = "Loadout 1", nPlaneId = 1001, nMisId = 2001, nCanId = 3001, nSpecId0 = 5_000_001, nManAct0 = 4001, nManAct1 = 4002,
                nSkin = 6_000_101,
            };
        for (int i = 0; i < Stages; i++)
            yield return new MSG_QX_GAME_DATA_STAGE_R { nStage = 10_001 + i };
    }

    /// <summary>
    /// T is fixed when the delegate is made, so serializer calls are typed although the array holds
    /// different messages. The object is captured once and only read later; each call returns a
    /// newly decoded copy.
    /// </summary>
    static Func<ArrayBufferWriter<byte>, object> Turn<T>(T message) => writer =>
    {
        MessagePackSerializer.Serialize(writer, message);
        return MessagePackSerializer.Deserialize<T>(writer.WrittenMemory)!;
    };

    static IEnumerable<Func<ArrayBufferWriter<byte>, object>> Theirs()
    {
        yield return Turn(new Login { OpenId = "5f2b7c1e9a60" });
        yield return Turn(new LoginAnswer { UserId = 100_001, GameId = 1, CheckId = 918_273_645, Port = 20_001, Url = "127.0.0.1" });
        yield return Turn(new Enter { UserId = 100_001, CheckId = 918_273_645, Version = 1, ServerId = 1, Language = 1, Age = 20 });
        yield return Turn(new EnterAnswer { UserId = 100_001, CheckId = 918_273_645 });
        // MessagePack stores small numbers in fewer bytes, so the values matter: i * 7 takes one
        // byte up to 126 (i = 18), two from 133 and three from 259 (i = 37).
        for (int i = 0; i < Items; i++)
            yield return Turn(new Item { Id = 2001 + i, Number = i * 7, Since = 1_767_000_000, Type = 12 });
        for (int i = 0; i < Planes; i++)
        {
            var plane = new Plane { Id = 1001 + i, Level = 5, Exp = 250, Skin = 6_000_101, Missile = 2001, Cannon = 3001, FirstSkin = 6_000_101 };
            for (int part = 0; part < 7; part++)
                plane.Parts.Add(new Part { Level = part });
            yield return Turn(plane);
        }
        for (int i = 0; i < Slots; i++)
            yield return Turn(new Loadout
            {
                Position = i, Name = "Loadout 1", Plane = 1001, Missile = 2001, Cannon = 3001, Special0 = 5_000_001, Manoeuvre0 = 4001, Manoeuvre1 = 4002,
                Skin = 6_000_101,
            });
        for (int i = 0; i < Stages; i++)
            yield return Turn(new Stage { Id = 10_001 + i });
    }

    /// <summary>
    /// Integer keys make MessagePack write an array without field names, in which the key is the
    /// position. Fields left at their defaults are still written, such as one byte for an empty
    /// text or a zero.
    /// </summary>
    [MessagePackObject]
    public sealed class Login
    {
        [Key(0)] public string OpenId = "";
        [Key(1)] public string Token = "";
    }

    [MessagePackObject]
    public sealed class LoginAnswer
    {
        [Key(0)] public int Result;
        [Key(1)] public int UserId;
        [Key(2)] public int GameId;
        [Key(3)] public int CheckId;
        [Key(4)] public ushort Port;
        [Key(5)] public string Address4 = "";
        [Key(6)] public string Address6 = "";
        [Key(7)] public string Url = "";
    }

    [MessagePackObject]
    public sealed class Enter
    {
        [Key(0)] public int UserId;
        [Key(1)] public int CheckId;
        [Key(2)] public int Version;
        [Key(3)] public int ServerId;
        [Key(4)] public int Language;
        [Key(5)] public int Age;
        [Key(6)] public string Token = "";
        [Key(7)] public string AuthUrl = "";
        [Key(8)] public string Account = "";
        [Key(9)] public int Platform;
    }

    [MessagePackObject]
    public sealed class EnterAnswer
    {
        [Key(0)] public int Result;
        [Key(1)] public int UserId;
        [Key(2)] public int CheckId;
    }

    /// <summary>
    /// The first item takes 11 bytes: 1 for the array header, 3 for 2001, 1 for 0, 5 for
    /// 1,767,000,000 and 1 for 12.
    /// </summary>
    [MessagePackObject]
    public sealed class Item
    {
        [Key(0)] public int Id;
        [Key(1)] public int Number;
        [Key(2)] public int Since;
        [Key(3)] public int Type;
    }

    [MessagePackObject]
    public sealed class Part
    {
        [Key(0)] public int Refit;
        [Key(1)] public int Level;
    }

    [MessagePackObject]
    public sealed class Plane
    {
        [Key(0)] public int Id;
        [Key(1)] public int Level;
        [Key(2)] public int Exp;
        [Key(3)] public int Skin;
        [Key(4)] public int Missile;
        [Key(5)] public int Cannon;
        [Key(6)] public int FirstSkin;
        [Key(7)] public List<Part> Parts = [];
        [Key(8)] public int Since;
    }

    [MessagePackObject]
    public sealed class Loadout
    {
        [Key(0)] public int Position;
        [Key(1)] public string Name = "";
        [Key(2)] public int Used;
        [Key(3)] public int Plane;
        [Key(4)] public int Missile;
        [Key(5)] public int Cannon;
        [Key(6)] public int Special0;
        [Key(7)] public int Special1;
        [Key(8)] public int Manoeuvre0;
        [Key(9)] public int Manoeuvre1;
        [Key(10)] public int Manoeuvre2;
        [Key(11)] public int Manoeuvre3;
        [Key(12)] public int ChipPage;
        [Key(13)] public int Skin;
    }

    [MessagePackObject]
    public sealed class Stage
    {
        [Key(0)] public int Id;
    }
}

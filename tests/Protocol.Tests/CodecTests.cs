/*
 * Checks the binary form of messages by packing them and reading them back, and by feeding
 * hand-made or random bytes to the readers. Most tests go through whole messages, with Pack as the
 * shared helper, while one calls the reading and writing of single numbers directly. Together they
 * fix the limits of texts and lists, the exact bytes of some numbers, and that unknown fields are
 * skipped.
 */
using qxmsg;

namespace Saltwing.Protocol.Tests;

public sealed class CodecTests
{
    /// <summary>
    /// The buffer is larger than the 65,535 bytes that the length can express, so its size is never
    /// what limits a message here. Only the used part is returned.
    /// </summary>
    static byte[] Pack(BasicMsgStruct message)
    {
        byte[] buffer = new byte[70_000];
        ushort length = 0;
        Assert.True(message.Pack(buffer, ref length));
        return buffer[..length];
    }

    public static TheoryData<BasicMsgStruct> Kinds =>
    [
        new MSG_QX_GAME_QIANDAO(), new MSG_QX_FIGHT_ORD_TEAM_LEAVE(), new MSG_QX_GAME_USER_STAGE { nStage = 10001 },
        new MSG_QX_FRIEND_SET_FOLLOW { nFriendId = -5, byFollow = 1 },
        new MSG_QX_CHIP_LEVEL { nPlaneId = 1001, ltData = [new() { nPlaneGrade = 3 }, new() { nPlaneGradePos = 2 }] },
    ];

    [Theory, MemberData(nameof(Kinds))]
    public void ANumberTravelsWithAnyMessageAndDisturbsNoReader(BasicMsgStruct message)
    {
        // The copy has spare room at its end, because the number is added behind the finished
        // message.
        byte[] plain = Pack(message), buffer = [.. plain, .. new byte[RequestNumber.Room]];
        ushort length = (ushort)plain.Length;
        // Zero means that a message has no number.
        Assert.Equal(0, RequestNumber.Read(message, plain));
        // This number is 0x7FFFFFFFFFFFFF00, so it fills all eight bytes and has a zero as its
        // lowest one.
        Assert.True(RequestNumber.Write(message, buffer, ref length, long.MaxValue - 255));
        byte[] frame = buffer[..length];
        // The length at the start of the frame must have grown along with the number.
        Assert.Equal((long.MaxValue - 255, length), (RequestNumber.Read(message, frame), CQXMSGIO.ReadUInt16At(frame, 0)));
        BasicMsgStruct read = MessageCatalog.Create(message.MsgId)!;
        Assert.True(read.Unpack(frame));
        // Packing what was read gives the plain bytes again, so the number has changed no field.
        Assert.Equal(plain, Pack(read));
    }

    [Theory]
    [InlineData(0), InlineData(1), InlineData(127), InlineData(128), InlineData(32_767)]
    public void TextsOfEveryLengthSurvive(int letters)
    {
        // The parameter counts UTF-8 bytes, as ß takes two: 127 gives 63 times ß and one x.
        string text = new('ß', letters / 2);
        text += new string('x', letters % 2);
        var read = new MSG_QX_GAME_USER_CHECK_NICK();
        Assert.True(read.Unpack(Pack(new MSG_QX_GAME_USER_CHECK_NICK { strNick = text })));
        Assert.Equal(text, read.strNick);
    }

    [Fact]
    public void TooLongTextsAndListsAreRefused()
    {
        // Any value other than zero would do. It shows at the end that a refused message leaves
        // the length alone.
        ushort length = 7;
        Assert.False(new MSG_QX_GAME_USER_CHECK_NICK { strNick = new string('x', 32_768) }.Pack(new byte[70_000], ref length));
        var list = new MSG_QX_CHIP_SELL_LIST();
        for (int i = 0; i < 32_768; i++)
            list.ltData.Add(new());
        Assert.False(list.Pack(new byte[70_000], ref length));
        Assert.Equal(7, length);
    }

    /// <summary>
    /// Zero bytes occur at different places: 256 has its lowest byte zero, and 0x01000001 the two
    /// in the middle. Shifted by 31 bits, 256 becomes 2 to the power of 39, which needs more than
    /// 32 bits.
    /// </summary>
    [Theory]
    [InlineData(int.MinValue), InlineData(-1), InlineData(256), InlineData(0x01000001), InlineData(int.MaxValue)]
    public void NumbersWithZeroBytesSurvive(int number)
    {
        var read = new MSG_QX_GAME_DATA_USER_GOLD_R();
        Assert.True(read.Unpack(Pack(new MSG_QX_GAME_DATA_USER_GOLD_R { llGold = (long)number << 31, nModify = number })));
        Assert.Equal((number, (long)number << 31), (read.nModify, read.llGold));
    }

    /// <summary>Types of numbers that no message uses yet.</summary>
    [Fact]
    public void SmallAndFractionalNumbersHaveTheirOwnForm()
    {
        byte[] buffer = new byte[64];
        int pos = 0, count = 0;
        Assert.True(CQXMSGIO.WriteSByte(buffer, ref pos, -2, 0, 0, ref count) && CQXMSGIO.WriteInt16(buffer, ref pos, -2, 0, 1, ref count)
            && CQXMSGIO.WriteUInt64(buffer, ref pos, ulong.MaxValue, 0, 2, ref count) && CQXMSGIO.WriteSingle(buffer, ref pos, 1f, 3, ref count)
            && CQXMSGIO.WriteDouble(buffer, ref pos, 0, 4, ref count));
        // A tag has the type in its upper three bits and the field in the lower five. Numbers of
        // four and eight bytes then have a mask of their bytes that are not zero, and only those
        // follow, lowest first: 1f is 00 00 80 3F, so its mask is 0C, followed by 80 3F. The
        // double zero is just a tag and an empty mask.
        Assert.Equal("60FE" + "81FEFF" + "C2FFFFFFFFFFFFFFFFFF" + "A30C803F" + "C400", Convert.ToHexString(buffer.AsSpan(0, pos)));
        Assert.Equal(5, count);

        (pos, sbyte tiny, short small, ulong large, float single, double real) = (0, 0, 0, 0, 0f, 9d);
        // The count still stands at 5 from writing, and each read takes one off. The double starts
        // at 9, so that reading a zero is noticed.
        Assert.True(CQXMSGIO.ReadSByte(buffer, ref pos, ref tiny, 0, ref count) && CQXMSGIO.ReadInt16(buffer, ref pos, ref small, 1, ref count)
            && CQXMSGIO.ReadUInt64(buffer, ref pos, ref large, 2, ref count) && CQXMSGIO.ReadSingle(buffer, ref pos, ref single, 3, ref count)
            && CQXMSGIO.ReadDouble(buffer, ref pos, ref real, 4, ref count));
        Assert.Equal((-2, -2, ulong.MaxValue, 1f, 0d, 0), (tiny, small, large, single, real, count));
        pos = 0;
        Assert.True(CQXMSGIO.ReadTag(buffer, ref pos, out int type, out int field));
        Assert.Equal((CQXMSGIO.TYPE_BYTE, 0, 1), (type, field, pos));
    }

    [Fact]
    public void FieldsOfANewerPeerAreSkippedAtEveryLevel()
    {
        // A purchase list in which the elements and the message itself have fields that this build does not know: a text, a structure and a list after the
        // known ones.
        byte[] body = [
            2, 0x20, 2,
            3, 0xA0, 1, 7, 0xA1, 1, 2, 0x5F, 1, 65,
            2, 0xA0, 1, 8, 0x1E, 1, 0x7F, 9,
            0x3F, 1, 1, 0xA0, 1, 1];
        // The first element has the fields 0 and 1 and a text as field 31. The second lacks field
        // 1, so its amount stays 0, and has a structure as field 30. The list after them is field
        // 31 of the message.
        var read = new MSG_QX_CHIP_SELL_LIST();
        Assert.True(read.Unpack([(byte)(body.Length + 4), 0, 0, 0, .. body]));
        Assert.Equal([(7, 2), (8, 0)], read.ltData.Select(i => (i.nItemId, i.nItemNum)));
    }

    [Fact]
    public void EndlessNestingFailsInsteadOfExhaustingTheStack()
    {
        // Each pair of bytes announces one field, which is a structure again, so 29,998 levels lie
        // within each other.
        byte[] frame = new byte[60_000];
        for (int i = 4; i < frame.Length; i += 2)
            (frame[i], frame[i + 1]) = (1, 0x1F);
        Assert.False(new MSG_QX_GAME_USER_CHECK_NICK().Unpack(frame));
    }

    [Fact]
    public void RandomBytesNeverThrow()
    {
        // The fixed seed gives the same bytes in each run, so a failure can be repeated.
        var random = new Random(1);
        byte[] frame = new byte[200];
        int[] ids = [.. Enumerable.Range(0, ushort.MaxValue).Where(id => MessageCatalog.Create(id) is not null)];
        // This number must be changed whenever the catalogue gains or loses a message.
        Assert.Equal(277, ids.Length);
        foreach (int id in ids)
            for (int round = 0; round < 50; round++)
            {
                random.NextBytes(frame);
                // The result does not matter, as random bytes may happen to be valid. The length
                // runs from 0 to 199, so empty frames occur too.
                MessageCatalog.Create(id)!.Unpack(frame.AsSpan(0, random.Next(frame.Length)));
            }
    }
}

/*
 * Checks the encoding against frames from an embedded JSON file, each stored as hexadecimal text
 * with its message's name and fields. For each record, the frame is decoded and compared with the
 * fields, and then a new message is filled from the same fields and must give the same bytes.
 * AssertFields and Fill walk through the JSON in the same way, and find the members of a message
 * by name through reflection.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace Saltwing.Protocol.Tests;

/// <summary>Recorded frames with the fields that they contain. Encoding and decoding must both agree with them.</summary>
public sealed class RecordedFrameTests
{
    static readonly JsonElement[] Recorded = JsonSerializer.Deserialize<JsonElement[]>(
        typeof(RecordedFrameTests).Assembly.GetManifestResourceStream("frames.json")!)!;

    public static TheoryData<int> All => new(Enumerable.Range(0, Recorded.Length));

    [Theory, MemberData(nameof(All))]
    public void EncodesAndDecodes(int index)
    {
        JsonElement record = Recorded[index];
        byte[] frame = Convert.FromHexString(record.GetProperty("hex").GetString()!);
        BasicMsgStruct decoded = MessageCatalog.Create(FrameReader.IdOf(frame))!;
        Assert.Equal(record.GetProperty("message").GetString(), decoded.GetType().Name);
        Assert.True(decoded.Unpack(frame));
        AssertFields(record.GetProperty("fields"), decoded);

        BasicMsgStruct built = MessageCatalog.Create(decoded.MsgId)!;
        Fill(record.GetProperty("fields"), built);
        // The buffer has exactly the size of the frame, so packing must manage without spare room.
        byte[] buffer = new byte[frame.Length];
        ushort length = 0;
        Assert.True(built.Pack(buffer, ref length));
        Assert.Equal(frame, buffer[..length]);

        // One byte less is not enough, because the last byte is always used.
        Assert.False(built.Pack(buffer.AsSpan(0, frame.Length - 1), ref length));
        Assert.Equal(frame.Length, length);
    }

    /// <summary>
    /// Only fields named in the JSON are compared. One that is left out there is noticed only if
    /// the message built by Fill then has other bytes. A name that the message lacks ends the test
    /// with an exception.
    /// </summary>
    static void AssertFields(JsonElement fields, object target)
    {
        foreach (JsonProperty field in fields.EnumerateObject())
        {
            object value = target.GetType().GetField(field.Name)!.GetValue(target)!;
            switch (field.Value.ValueKind)
            {
                case JsonValueKind.Array:
                    var list = (IList)value;
                    Assert.Equal(field.Value.GetArrayLength(), list.Count);
                    for (int i = 0; i < list.Count; i++)
                        AssertFields(field.Value[i], list[i]!);
                    break;
                case JsonValueKind.Object: AssertFields(field.Value, value); break;
                case JsonValueKind.String: Assert.Equal(field.Value.GetString(), value); break;
                // Enums and integers of each size are compared as long, so a number with a
                // fraction in the JSON would throw.
                default: Assert.Equal(field.Value.GetInt64(), Convert.ToInt64(value)); break;
            }
        }
    }

    static void Fill(JsonElement fields, object target)
    {
        foreach (JsonProperty field in fields.EnumerateObject())
        {
            FieldInfo member = target.GetType().GetField(field.Name)!;
            switch (field.Value.ValueKind)
            {
                case JsonValueKind.Array:
                    foreach (JsonElement item in field.Value.EnumerateArray())
                    {
                        // The list's type argument tells what to create. The list itself must
                        // already exist in the new message.
                        object element = Activator.CreateInstance(member.FieldType.GenericTypeArguments[0])!;
                        Fill(item, element);
                        ((IList)member.GetValue(target)!).Add(element);
                    }
                    break;
                // The structure is filled in place, so it must be an object of a class that its
                // owner has created. Changes to a value type would be lost with its boxed copy.
                case JsonValueKind.Object: Fill(field.Value, member.GetValue(target)!); break;
                case JsonValueKind.String: member.SetValue(target, field.Value.GetString()); break;
                default:
                    long value = field.Value.GetInt64();
                    // Reflection does not narrow a long by itself. ChangeType does, and throws if
                    // the value does not fit, such as 300 for a byte, but it cannot make enums,
                    // which therefore go through ToObject.
                    member.SetValue(target, member.FieldType.IsEnum
                        ? Enum.ToObject(member.FieldType, value) : Convert.ChangeType(value, member.FieldType));
                    break;
            }
        }
    }
}

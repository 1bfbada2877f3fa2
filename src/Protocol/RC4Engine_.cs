using System.Text;

namespace Saltwing.Protocol;

/// <summary>The cipher that the promotion server requires. It is not secure, so do not use it for secrets.</summary>
public static class RC4Engine_
{
    /// <summary>Encrypts a text and returns it as lower-case hexadecimal digits.</summary>
    public static string EncryptToHex(string key, string data) =>
        Convert.ToHexStringLower(Encrypt(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(data)));

    /// <summary>Encrypts data. A second call with the same key decrypts it.</summary>
    public static byte[] Encrypt(byte[] key, byte[] data) => [.. Crypt(key, data)];

    /// <summary>Encrypts or decrypts a stream byte by byte.</summary>
    public static IEnumerable<byte> Crypt(byte[] key, IEnumerable<byte> data)
    {
        byte[] state = KeySchedule(key);
        int i = 0, j = 0;
        foreach (byte next in data)
        {
            i = (i + 1) & 255;
            j = (j + state[i]) & 255;
            Swap(state, i, j);
            yield return (byte)(next ^ state[(state[i] + state[j]) & 255]);
        }
    }

    public static byte[] KeySchedule(byte[] key)
    {
        if (key.Length == 0)
            throw new ArgumentException("a key needs at least one byte", nameof(key));
        byte[] state = [.. Enumerable.Range(0, 256).Select(n => (byte)n)];
        for (int i = 0, j = 0; i < 256; i++)
        {
            j = (j + state[i] + key[i % key.Length]) & 255;
            Swap(state, i, j);
        }
        return state;
    }

    static void Swap(byte[] state, int i, int j) => (state[i], state[j]) = (state[j], state[i]);
}

using System.Text;

namespace Saltwing.Game;

/// <summary>The cipher that the promotion server expects. It hides nothing from anybody who tries: no secrets in it.</summary>
public static class RC4Engine_
{
    /// <summary>As lower-case digits, which is how the text travels.</summary>
    public static string EncryptToHex(string key, string data) =>
        Convert.ToHexStringLower(Encrypt(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(data)));

    /// <summary>Done twice with the same key it gives back what was there.</summary>
    public static byte[] Encrypt(byte[] key, byte[] data)
    {
        byte[] state = KeySchedule(key);
        byte[] result = new byte[data.Length];
        int i = 0, j = 0;
        for (int n = 0; n < data.Length; n++)
        {
            i = (i + 1) & 255;
            j = (j + state[i]) & 255;
            (state[i], state[j]) = (state[j], state[i]);
            result[n] = (byte)(data[n] ^ state[(state[i] + state[j]) & 255]);
        }
        return result;
    }

    static byte[] KeySchedule(byte[] key)
    {
        if (key.Length == 0)
            throw new ArgumentException("a key needs at least one byte", nameof(key));
        byte[] state = [.. Enumerable.Range(0, 256).Select(n => (byte)n)];
        for (int i = 0, j = 0; i < 256; i++)
        {
            j = (j + state[i] + key[i % key.Length]) & 255;
            (state[i], state[j]) = (state[j], state[i]);
        }
        return state;
    }
}

using System.Security.Cryptography;
using System.Text;

namespace Saltwing.Tables;

/// <summary>DES in CBC mode. The first 8 characters of the password are both key and initialisation vector.</summary>
public sealed class DESEncryption : Encryption
{
    public byte[] Encrypt(byte[] bytes, string pass)
    {
        using DES des = Create(pass);
        return des.EncryptCbc(bytes, des.IV);
    }

    /// <summary>Decrypts data. If that fails, an error is logged and the data is returned unchanged.</summary>
    public byte[] Decrypt(byte[] bytes, string pass)
    {
        try
        {
            return Decipher(bytes, pass);
        }
        catch (Exception error) when (error is CryptographicException or ArgumentException)
        {
            TableSet.Current.LogError($"{bytes.Length} bytes cannot be deciphered: {error.Message}");
            return bytes;
        }
    }

    public string? EncryptToHex(string? text, string pass) =>
        string.IsNullOrEmpty(text) ? text : Convert.ToHexString(Encrypt(Encoding.UTF8.GetBytes(text), pass));

    public string? DecryptHex(string? hex, string pass)
    {
        if (string.IsNullOrEmpty(hex))
            return hex;
        try
        {
            return Encoding.UTF8.GetString(Decipher(Convert.FromHexString(hex), pass));
        }
        catch (Exception error) when (error is CryptographicException or ArgumentException or FormatException)
        {
            TableSet.Current.LogError($"a text of {hex.Length} digits cannot be deciphered: {error.Message}");
            return hex;
        }
    }

    /// <summary>Decrypts data without handling errors, for callers that report them with the name of the file.</summary>
    internal static byte[] Decipher(byte[] bytes, string pass)
    {
        using DES des = Create(pass);
        return des.DecryptCbc(bytes, des.IV);
    }

    static DES Create(string pass)
    {
        DES des = DES.Create();
        des.Key = des.IV = Encoding.ASCII.GetBytes(pass, 0, 8);
        return des;
    }
}

using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>
/// Asset names and encryption of the tables. The settings come from a file that the content build uses and copies next to the tables, so
/// both sides always agree.
/// </summary>
public sealed record TableCipher(
    string nameKey, string nameIV, string pass, string pathPrefix, string pathSuffix, string replace, string with)
{
    public const string AssetName = "tables/cipher.json";

    // read by hand, because the serializer would take a third of the time allowed for loading all tables
    public static TableCipher Read(byte[] settings)
    {
        using JsonDocument document = JsonDocument.Parse(settings);
        JsonElement root = document.RootElement;
        string Value(string name) => root.GetProperty(name).GetString()!;
        return new(Value(nameof(nameKey)), Value(nameof(nameIV)), Value(nameof(pass)),
            Value(nameof(pathPrefix)), Value(nameof(pathSuffix)), Value(nameof(replace)), Value(nameof(with)));
    }

    public string AssetPath(string table) => pathPrefix + CipherName(table) + pathSuffix;

    public string CipherName(string table)
    {
        using DES des = NameCipher();
        return Convert.ToBase64String(des.EncryptCbc(Encoding.UTF8.GetBytes(table), des.IV)).Replace(replace, with);
    }

    public string DecipherName(string name)
    {
        using DES des = NameCipher();
        return Encoding.UTF8.GetString(des.DecryptCbc(Convert.FromBase64String(name.Replace(with, replace)), des.IV));
    }

    /// <summary>Creates the asset of a table: its text in a zip archive, which is then encrypted.</summary>
    public byte[] Pack(string table, string json)
    {
        var stream = new MemoryStream();
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            ZipArchiveEntry entry = zip.CreateEntry(table + ".json", CompressionLevel.SmallestSize);
            // fixed date, because the same table would otherwise result in a different asset in each build
            entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
            using Stream content = entry.Open();
            content.Write(Encoding.UTF8.GetBytes(json));
        }
        return new DESEncryption().Encrypt(stream.ToArray(), pass);
    }

    /// <summary>Returns the last entry of the decrypted archive; empty when it has none.</summary>
    public byte[] Unpack(byte[] asset)
    {
        using var zip = new ZipArchive(new MemoryStream(DESEncryption.Decipher(asset, pass)));
        if (zip.Entries.Count == 0)
            return [];
        ZipArchiveEntry last = zip.Entries[^1];
        var content = new byte[last.Length];
        using Stream stream = last.Open();
        stream.ReadExactly(content);
        return content;
    }

    DES NameCipher()
    {
        DES des = DES.Create();
        des.Key = Convert.FromHexString(nameKey);
        des.IV = Convert.FromHexString(nameIV);
        return des;
    }
}

using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;

namespace Saltwing.Server;

/// <summary>
/// The shop for real money that the owner of this server has set up. It signs each payment with a key. The key is read from a file, and is never shown, sent or
/// stored anywhere else.
/// </summary>
public sealed class Store
{
    /// <summary>Shortest key that is accepted. Shorter ones could be guessed.</summary>
    const int ShortestKey = 32;

    const UnixFileMode Others = UnixFileMode.GroupRead | UnixFileMode.GroupWrite | UnixFileMode.OtherRead | UnixFileMode.OtherWrite;

    readonly byte[] key;

    Store(string address, byte[] key) => (Address, this.key) = (address, key);

    /// <summary>Address of the page where players pay.</summary>
    public string Address { get; }

    /// <summary>Products that each player who is online has not bought yet, for the web pages.</summary>
    public ConcurrentDictionary<int, int[]> Doubled { get; } = [];

    /// <summary>
    /// Opens the store that the options name, or returns null when they name none. Wrong settings are reported here, at the start of the server.
    /// </summary>
    public static Store? Open(string? address, string? keyFile)
    {
        if (address is null && keyFile is null)
            return null;
        if (address is null || keyFile is null)
            throw new FormatException("--store and --store-key need each other");
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? page) || !IsSafe(page))
            throw new FormatException("--store needs an address that begins with https://; http:// is good on this machine only");
        if (!File.Exists(keyFile))
            throw new FormatException($"--store-key: there is no file {keyFile}");
        using var file = new StreamReader(keyFile);
        if (!OperatingSystem.IsWindows() && (File.GetUnixFileMode(((FileStream)file.BaseStream).SafeFileHandle) & Others) != 0)
            throw new FormatException($"--store-key: others can read or change {keyFile}; \"chmod 600\" keeps it to you");
        string key = file.ReadToEnd().Trim();
        if (key.Length < ShortestKey)
            throw new FormatException($"--store-key: the key in {keyFile} needs {ShortestKey} characters or more");
        return new(page.AbsoluteUri, Encoding.UTF8.GetBytes(key));
    }

    static bool IsSafe(Uri page) =>
        page.UserInfo.Length == 0 && page.Fragment.Length == 0 && (page.Scheme == Uri.UriSchemeHttps || (page.Scheme == Uri.UriSchemeHttp && page.IsLoopback));

    /// <param name="signature">HMAC-SHA256 in hexadecimal digits</param>
    public bool HasSigned(ReadOnlySpan<byte> message, string signature)
    {
        Span<byte> given = stackalloc byte[HMACSHA256.HashSizeInBytes];
        return signature.Length == given.Length * 2 && Convert.FromHexString(signature, given, out _, out _) == System.Buffers.OperationStatus.Done
            && CryptographicOperations.FixedTimeEquals(given, HMACSHA256.HashData(key, message));
    }

    /// <summary>The key with which a player's game asks for products that give double diamonds. The store's own key cannot be found from it.</summary>
    public string QuestionKey(int player) => Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes($"questions of player {player}")));
}

using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Saltwing.Protocol;

/// <summary>
/// Who a server is: its key, which no other server can show. Each server gets a secret of its own from the same player, so no
/// server can play as him on another one.
/// </summary>
public static class ServerIdentity
{
    public static string Of(X509Certificate certificate) =>
        Convert.ToHexStringLower(SHA256.HashData(new X509Certificate2(certificate).PublicKey.ExportSubjectPublicKeyInfo()));

    /// <param name="secret">the player's own, which never leaves his machine</param>
    public static string SecretFor(string server, string secret) => Code(Encoding.UTF8.GetBytes(secret), server);

    /// <summary>Shows to one server that the player knows the secret of an account from the days when all servers got the
    /// same. It says nothing to any other.</summary>
    /// <param name="hash">of that secret, as servers keep it</param>
    public static string ProofFor(string server, byte[] hash) => Code(hash, server);

    static string Code(byte[] key, string server) => Convert.ToHexStringLower(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(server)));
}

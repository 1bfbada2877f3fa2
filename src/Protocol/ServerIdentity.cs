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
    public static string SecretFor(string server, string secret) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(server)));
}

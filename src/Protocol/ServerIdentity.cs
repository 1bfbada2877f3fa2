using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;

namespace Saltwing.Protocol;

/// <summary>
/// Identifies a server by its public key. A player has a different secret for each server, so that no server can use the player's account on
/// another one.
/// </summary>
public static class ServerIdentity
{
    public static string Of(X509Certificate certificate) =>
        Convert.ToHexStringLower(SHA256.HashData(new X509Certificate2(certificate).PublicKey.ExportSubjectPublicKeyInfo()));

    /// <param name="secret">the player's own secret, which never leaves the player's machine</param>
    public static string SecretFor(string server, string secret) =>
        Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(secret), Encoding.UTF8.GetBytes(server)));
}

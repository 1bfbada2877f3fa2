using System.Security.Cryptography;
using System.Text;

namespace Saltwing.Content;

/// <summary>Short hashes, which are equal only when the hashed contents are equal.</summary>
static class Fingerprint
{
    const int Digits = 16;

    public static string Of(byte[] bytes) => Convert.ToHexStringLower(SHA256.HashData(bytes))[..Digits];

    public static string Of(params IEnumerable<string> texts) => Of(Encoding.UTF8.GetBytes(string.Join('\n', texts)));

    public static int Number(IEnumerable<string> texts) => Convert.ToInt32(Of(texts)[..8], 16);

    /// <summary>Hash of the assemblies of these types. Compilers give an assembly the same id as long as its source is unchanged.</summary>
    public static string OfCode(IEnumerable<Type> types) =>
        Of(types.Select(type => type.Module.ModuleVersionId.ToString()).Distinct().Order());
}

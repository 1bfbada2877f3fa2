namespace Saltwing.Content;

/// <param name="Path">below the asset folder, with forward slashes</param>
/// <param name="Recipe">fingerprint of everything that a slow asset is made from; empty for other assets</param>
/// <param name="Bytes">null when the file of an earlier build is still valid</param>
sealed record Asset(string Path, long Size, string Hash, string Recipe, byte[]? Bytes = null)
{
    public static Asset Of(string path, byte[] bytes, string recipe) => new(path, bytes.Length, Fingerprint.Of(bytes), recipe, bytes);
}

using System.Reflection;

namespace Saltwing.Content.Fonts;

/// <summary>The package keeps its files in one embedded resource: an index (name, offset, size), then the files.</summary>
static class ResourceBlob
{
    const string Resource = "!AvaloniaResources";

    public static Dictionary<string, byte[]> Read(string assembly)
    {
        using var blob = Assembly.Load(File.ReadAllBytes(assembly)).GetManifestResourceStream(Resource)!;
        using var reader = new BinaryReader(blob);
        int filesStart = sizeof(int) + reader.ReadInt32();
        reader.ReadInt32(); // version of the index
        var index = new (string Name, int Offset, int Size)[reader.ReadInt32()];
        for (int i = 0; i < index.Length; i++) index[i] = (reader.ReadString(), reader.ReadInt32(), reader.ReadInt32());

        var files = new Dictionary<string, byte[]>();
        foreach (var (name, offset, size) in index)
        {
            blob.Position = filesStart + offset;
            files[Path.GetFileName(name)] = reader.ReadBytes(size);
        }
        return files;
    }
}

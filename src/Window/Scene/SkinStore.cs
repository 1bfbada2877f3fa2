using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Painted skins in the card's memory. Until one is there, grey stands in for it.</summary>
sealed class SkinStore(BakeCache cache)
{
    readonly Dictionary<string, Entry> skins = [];
    readonly uint white = Rlgl.GetTextureIdDefault();
    readonly Texture2D unpainted = Textures.Load(new Picture(1, 1, [150, 156, 162, 200]));

    public uint Of(Skin? skin) => skin is null ? white : Look(skin).Texture;

    /// <summary>Asks for skins that will be needed.</summary>
    /// <returns>the share that is there</returns>
    public float Prepare(IReadOnlyCollection<Skin> ahead) => ahead.Count == 0 ? 1f : ahead.Count(s => Look(s).Loading is null) / (float)ahead.Count;

    /// <summary>Goes on with the first that is not there yet.</summary>
    public void PrepareOne(IEnumerable<Skin> later) => _ = later.FirstOrDefault(s => Look(s).Loading is not null);

    Entry Look(Skin skin)
    {
        if (!skins.TryGetValue(skin.Name, out Entry? entry))
            skins[skin.Name] = entry = new Entry { Loading = Begin(skin), Texture = unpainted.Id };
        if (entry.Loading is { IsCompleted: true } done)
        {
            (entry.Texture, entry.Loading) = (Textures.Load(done.GetAwaiter().GetResult(), repeats: true).Id, null);
        }
        return entry;
    }

    Task<Mipmaps> Begin(Skin skin) => Task.Run(() => Mipmaps.Of(Load(skin)));

    Picture Load(Skin skin)
    {
        string name = "skin-" + skin.Name;
        if (cache.Read(name, skin.Version) is { } kept)
            return kept;
        Picture painted = skin.Paint();
        cache.Write(name, skin.Version, painted);
        return painted;
    }

    sealed class Entry
    {
        public Task<Mipmaps>? Loading;
        public uint Texture;
    }
}

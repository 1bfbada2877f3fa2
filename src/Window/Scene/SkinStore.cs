using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Painted skins in the card's memory. Until one is there, grey stands in for it. In the air nobody comes so near to a
/// plane that he could see all of its paint: that is loaded when it stands in a hall.</summary>
sealed class SkinStore(BakeCache cache)
{
    readonly Dictionary<string, Entry> skins = [];
    readonly uint white = Rlgl.GetTextureIdDefault();
    readonly Texture2D unpainted = Textures.Load(new Picture(1, 1, [150, 156, 162, 200]));

    /// <summary>What is drawn now stands right before the eye.</summary>
    public bool IsNear { get; set; }

    public uint Of(Skin? skin)
    {
        if (skin is null)
            return white;
        Entry entry = Look(skin);
        if (IsNear && entry is { Loading: null, IsWhole: false })
            (entry.Loading, entry.IsWhole) = (Task.Run(() => Load(skin, whole: true)), true);
        return entry.Texture.Id;
    }

    /// <summary>Asks for skins that will be needed.</summary>
    /// <returns>the share that is there</returns>
    public float Prepare(IReadOnlyCollection<Skin> ahead) => ahead.Count == 0 ? 1f : ahead.Count(s => Look(s).IsPainted) / (float)ahead.Count;

    /// <summary>Goes on with the first that is not there yet.</summary>
    public void PrepareOne(IEnumerable<Skin> later) => _ = later.FirstOrDefault(s => !Look(s).IsPainted);

    Entry Look(Skin skin)
    {
        if (!skins.TryGetValue(skin.Name, out Entry? entry))
            skins[skin.Name] = entry = new Entry { Loading = Task.Run(() => Load(skin, whole: false)), Texture = unpainted };
        if (entry.Loading is { IsCompleted: true } done)
        {
            Texture2D old = entry.Texture;
            (entry.Texture, entry.Loading) = (Textures.Load(done.GetAwaiter().GetResult(), repeats: true), null);
            if (entry.IsPainted)
                Raylib.UnloadTexture(old);
            entry.IsPainted = true;
        }
        return entry;
    }

    Mipmaps Load(Skin skin, bool whole)
    {
        string name = "skin-" + skin.Name, wholeName = name + "-whole";
        if (cache.Read(whole ? wholeName : name, skin.Version) is { } kept)
            return kept;
        Mipmaps painted = Mipmaps.Of(skin.Paint()), smaller = painted.Smaller();
        cache.Write(wholeName, skin.Version, painted);
        cache.Write(name, skin.Version, smaller);
        return whole ? painted : smaller;
    }

    sealed class Entry
    {
        public Task<Mipmaps>? Loading;
        public Texture2D Texture;
        public bool IsPainted, IsWhole;
    }
}

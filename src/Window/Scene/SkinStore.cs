using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Painted skins in the card's memory, each as fine as somebody can see. Until one is there, grey stands in for it.</summary>
sealed class SkinStore(BakeCache cache)
{
    /// <summary>How often a skin is halved: for a plane in a hall, for one that flies before the eye, for all others.</summary>
    const int Whole = 0, Beside = 1, Far = 2;

    /// <summary>Metres from which a pixel of the screen holds more than one of a skin that is halved twice.</summary>
    const float FarFrom = 60f;

    readonly Dictionary<string, Entry> skins = [];
    readonly uint white = Rlgl.GetTextureIdDefault();
    readonly Texture2D unpainted = Textures.Load(new Picture(1, 1, [150, 156, 162, 200]));

    /// <summary>What is drawn now stands right before the eye.</summary>
    public bool IsNear { get; set; }

    /// <param name="distance">metres from the eye</param>
    public uint Of(Skin? skin, float distance = 0f)
    {
        if (skin is null)
            return white;
        int wanted = IsNear ? Whole : distance < FarFrom ? Beside : Far;
        Entry entry = Look(skin, wanted);
        if (wanted < entry.Halved)
            Change(entry, wanted);
        return entry.Texture.Id;
    }

    /// <summary>Asks for skins that will be needed.</summary>
    /// <returns>the share that is there</returns>
    public float Prepare(IReadOnlyCollection<Skin> ahead, bool inAir)
    {
        if (inAir)
            LeaveHall();
        return ahead.Count == 0 ? 1f : ahead.Count(s => Look(s, inAir ? Far : Beside).IsPainted) / (float)ahead.Count;
    }

    /// <summary>Goes on with the first that is not there yet; it will be seen in the air.</summary>
    public void PrepareOne(IEnumerable<Skin> later) => _ = later.FirstOrDefault(s => !Look(s, Far).IsPainted);

    /// <summary>In the air nobody comes so near to a plane that he could see all of its paint.</summary>
    void LeaveHall()
    {
        foreach (Entry entry in skins.Values)
        {
            if (entry.Halved == Whole)
                Change(entry, Beside);
        }
    }

    /// <param name="halved">when it is not there yet</param>
    Entry Look(Skin skin, int halved)
    {
        if (!skins.TryGetValue(skin.Name, out Entry? entry))
        {
            skins[skin.Name] = entry = new Entry(skin) { Texture = unpainted };
            Change(entry, halved);
        }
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

    /// <summary>The old one stays until the new one is there.</summary>
    void Change(Entry entry, int halved)
    {
        if (entry.Loading is null)
            (entry.Loading, entry.Halved) = (Task.Run(() => Load(entry.Skin, halved)), halved);
    }

    Mipmaps Load(Skin skin, int halved)
    {
        if (halved == Far)
            return Load(skin, Beside).Smaller();
        string name = "skin-" + skin.Name, wholeName = name + "-whole";
        if (cache.Read(halved == Whole ? wholeName : name, skin.Version) is { } kept)
            return kept;
        Mipmaps painted = Mipmaps.Of(skin.Paint()), smaller = painted.Smaller();
        cache.Write(wholeName, skin.Version, painted);
        cache.Write(name, skin.Version, smaller);
        return halved == Whole ? painted : smaller;
    }

    sealed class Entry(Skin skin)
    {
        public readonly Skin Skin = skin;
        public Task<Mipmaps>? Loading;
        public Texture2D Texture;
        public bool IsPainted;
        public int Halved;
    }
}

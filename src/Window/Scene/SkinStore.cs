using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Painted skins in the card's memory. Until one is there, its draft, the last one or grey stands in for it. In the air no eye
/// comes near enough to see all of a plane's paint: that is there only while it stands in a hall.</summary>
sealed class SkinStore(BakeCache cache)
{
    readonly Dictionary<string, Paint> drafts = [], flying = [], whole = [];
    readonly bool packs = Textures.CanPack();
    readonly uint white = Rlgl.GetTextureIdDefault();
    readonly Texture2D unpainted = Textures.Load(new Picture(1, 1, [150, 156, 162, 200]));
    bool isNear;

    string FlyingKind => packs ? "packed" : "flying";

    /// <summary>What is drawn now stands right before the eye.</summary>
    public bool IsNear
    {
        get => isNear;
        set
        {
            if (isNear && !value)
                LeaveHall();
            isNear = value;
        }
    }

    public uint Of(Material material)
    {
        if (material.Skin is not { } skin)
            return white;
        // the draft first: side by side, both would take long
        bool waits = IsNear && skin.Draft is not null && !flying.ContainsKey(skin.Name) && !Look(drafts, skin, LoadDraft).IsThere;
        if (!waits && Flying(skin).IsThere && IsNear)
            _ = Look(whole, skin, LoadWhole);
        return Finest(skin) ?? Finest(material.LastSkin) ?? unpainted.Id;
    }

    /// <summary>Asks for skins that will be needed.</summary>
    /// <returns>the share that is there</returns>
    public float Prepare(IReadOnlyCollection<Skin> ahead) => ahead.Count == 0 ? 1f : ahead.Count(s => Flying(s).IsThere) / (float)ahead.Count;

    /// <summary>Goes on with the first that is not there yet.</summary>
    public void PrepareOne(IEnumerable<Skin> later) => _ = later.FirstOrDefault(s => !Flying(s).IsThere);

    void LeaveHall()
    {
        foreach (Dictionary<string, Paint> paints in (Dictionary<string, Paint>[])[drafts, whole])
        {
            foreach (Paint paint in paints.Values)
                paint.Unload();
            paints.Clear();
        }
    }

    /// <summary>The best of a skin that is there already.</summary>
    uint? Finest(Skin? skin)
    {
        if (skin is null)
            return null;
        return IsNear && whole.TryGetValue(skin.Name, out Paint? paint) && paint.IsThere || flying.TryGetValue(skin.Name, out paint) && paint.IsThere
            || drafts.TryGetValue(skin.Name, out paint) && paint.IsThere
            ? paint.Texture.Id : null;
    }

    Paint Flying(Skin skin) => Look(flying, skin, LoadFlying);

    static Paint Look(Dictionary<string, Paint> paints, Skin skin, Func<Skin, Mipmaps> load)
    {
        if (!paints.TryGetValue(skin.Name, out Paint? paint))
            paints[skin.Name] = paint = new Paint(Task.Run(() => load(skin)));
        paint.Step();
        return paint;
    }

    Mipmaps LoadWhole(Skin skin) => Kept("whole", skin, () => Mipmaps.Of(skin.Paint()));

    Mipmaps LoadFlying(Skin skin) => Kept(FlyingKind, skin, () => packs ? LoadWhole(skin).Smaller().Pack() : LoadWhole(skin).Smaller());

    /// <summary>Waits for no other skin, and is not painted when the real one only has to be read.</summary>
    Mipmaps LoadDraft(Skin skin) => cache.Read(NameOf(FlyingKind, skin), skin.Version) ?? Mipmaps.Of(skin.Draft!());

    static string NameOf(string kind, Skin skin) => $"skin-{skin.Name}-{kind}";

    Mipmaps Kept(string kind, Skin skin, Func<Mipmaps> make)
    {
        string name = NameOf(kind, skin);
        if (cache.Read(name, skin.Version) is { } kept)
            return kept;
        // one after the other: each takes 100 MB for a moment
        lock (cache)
        {
            Mipmaps made = make();
            cache.Write(name, skin.Version, made);
            return made;
        }
    }

    /// <summary>On its way into the card's memory, or there.</summary>
    sealed class Paint(Task<Mipmaps> loading)
    {
        Task<Mipmaps>? loading = loading;

        public Texture2D Texture { get; private set; }

        public bool IsThere => Texture.Id != 0;

        public void Step()
        {
            if (loading is { IsCompleted: true } done)
                (Texture, loading) = (Textures.Load(done.GetAwaiter().GetResult(), repeats: true), null);
        }

        public void Unload()
        {
            if (IsThere)
                Raylib.UnloadTexture(Texture);
        }
    }
}

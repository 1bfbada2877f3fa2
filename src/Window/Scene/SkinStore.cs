using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Textures of painted skins. Until one is ready, a draft, the previous skin or plain grey is shown. The full resolution is only loaded for
/// planes in a hall, because no camera gets that close in the air.</summary>
sealed class SkinStore(BakeCache cache)
{
    readonly Dictionary<string, Paint> drafts = [], flying = [], whole = [];
    readonly bool packs = Textures.CanPack();
    readonly uint white = Rlgl.GetTextureIdDefault();
    readonly Texture2D unpainted = Textures.Load(new Picture(1, 1, [150, 156, 162, 200]));
    bool isNear;

    string FlyingKind => packs ? "packed" : "flying";

    /// <summary>True while the camera is close to the planes, as in a hall.</summary>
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
        // load the draft first, because both at the same time would take long
        bool waits = IsNear && skin.Draft is not null && !flying.ContainsKey(skin.Name) && !Look(drafts, skin, LoadDraft).IsThere;
        if (!waits && Flying(skin).IsThere && IsNear)
            _ = Look(whole, skin, LoadWhole);
        return Finest(skin) ?? Finest(material.LastSkin) ?? unpainted.Id;
    }

    /// <summary>Requests skins that will be needed soon.</summary>
    /// <returns>share of them that is ready</returns>
    public float Prepare(IReadOnlyCollection<Skin> ahead) => ahead.Count == 0 ? 1f : ahead.Count(s => Flying(s).IsThere) / (float)ahead.Count;

    /// <summary>Requests the first skin that is not ready.</summary>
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

    /// <summary>The best available texture of a skin.</summary>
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

    /// <summary>Loads the draft of a skin. If the finished skin is in the cache, that is used instead.</summary>
    Mipmaps LoadDraft(Skin skin) => cache.Read(NameOf(FlyingKind, skin), skin.Version) ?? Mipmaps.Of(skin.Draft!());

    static string NameOf(string kind, Skin skin) => $"skin-{skin.Name}-{kind}";

    Mipmaps Kept(string kind, Skin skin, Func<Mipmaps> make)
    {
        string name = NameOf(kind, skin);
        if (cache.Read(name, skin.Version) is { } kept)
            return kept;
        // one at a time, because each needs 100 MB while it is painted
        lock (cache)
        {
            Mipmaps made = make();
            cache.Write(name, skin.Version, made);
            return made;
        }
    }

    /// <summary>A texture that is being loaded or is ready.</summary>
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

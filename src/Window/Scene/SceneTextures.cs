using System.Diagnostics;
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Textures of the whole scene: sky, land, waves and smoke. They are created when first needed and cached for the next start.</summary>
sealed class SceneTextures
{
    const int SkySize = 2048, SmokeSize = 1024;

    /// <summary>Milliseconds per frame for painting: while the scene is visible, and while a loading screen hides it. Painting in advance gets a
    /// share of the frame time, between a least and a greatest value.</summary>
    const double Beside = 25, Waiting = 100, AheadShare = 0.5, LeastAhead = 8, MostAhead = 60;

    readonly AssetFolder assets;
    readonly Stopwatch frame = new();
    readonly BakedTexture sky, above, land, waves, smoke, detail, trees, puffs;
    readonly Texture2D noSky, noLand;
    Mood? skyMood, aboveMood;
    (Landscape, Mood)? paintedLand;
    Landscape? measured;
    Task<Ground>? measuring;

    public SceneTextures(AssetFolder assets, BakeCache cache)
    {
        this.assets = assets;
        sky = new BakedTexture(cache, "sky");
        above = new BakedTexture(cache, "above");
        land = new BakedTexture(cache, "land");
        waves = new BakedTexture(cache, "waves", repeats: true);
        smoke = new BakedTexture(cache, "smoke");
        noSky = Textures.Load(new Picture(1, 1, [90, 110, 130, 255]));
        noLand = Textures.Load(new Picture(1, 1, [0, 0, 0, 0]));
        detail = new BakedTexture(cache, "detail", repeats: true);
        trees = new BakedTexture(cache, "trees");
        puffs = new BakedTexture(cache, "puffs");
        detail.Want(DetailPainter.Version, () => new WorkerPainting(DetailPainter.Paint));
        trees.Want(TreePainter.Version, () => new WorkerPainting(TreePainter.Paint));
        puffs.Want(Version("bake/puffs.frag"), () => new ShaderPainting(assets, "bake/puffs.frag", SmokeSize));
        waves.Want(WavePainter.Version, () => new WorkerPainting(WavePainter.Paint));
        smoke.Want(Version("bake/smoke.frag"), () => new ShaderPainting(assets, "bake/smoke.frag", SmokeSize));
    }

    public uint Sky => Or(AboveClouds ? above : sky, noSky);

    /// <summary>True when the camera is above a closed layer of cloud.</summary>
    public bool AboveClouds { get; set; }

    public uint Land => Or(land, noLand);

    public uint Waves => Or(waves, noLand);

    public uint Detail => Or(detail, noLand);

    public uint Trees => Or(trees, noLand);

    public uint Puffs => Or(puffs, noLand);

    public uint Smoke => Or(smoke, noLand);

    public HazePicture Haze { get; } = new();

    /// <summary>Progress of all textures that the scene needs, 0 to 1.</summary>
    public float Progress { get; private set; }

    /// <summary>Requests the textures that the scene needs, and works on them for a moment.</summary>
    /// <param name="hidden">true when the scene is not visible yet</param>
    public void Step(View view, bool hidden)
    {
        // halls do not use these textures
        if (view.Sky is null && view.Ahead is null)
        {
            Progress = 1f;
            return;
        }
        float done = waves.Progress + smoke.Progress + detail.Progress + trees.Progress + puffs.Progress, all = 5f;
        if (view.Sky is { } seen)
        {
            Want(sky, ref skyMood, seen.Mood);
            (done, all) = (done + 3f * sky.Progress, all + 3f);
            if (seen.Overcast is { } layer)
            {
                Want(above, ref aboveMood, layer.Above);
                (done, all) = (done + 3f * above.Progress, all + 3f);
            }
            if (view.Terrain?.Land is { } shown)
                (done, all) = (done + (WantLand(shown, seen.Mood) ? 3f * land.Progress : 0f), all + 3f);
        }
        else if (view.Ahead is { Land: { IsCompletedSuccessfully: true, Result: var shaped } } next)
        {
            Want(sky, ref skyMood, next.Mood);
            WantLand(shaped, next.Mood);
        }
        double time = view.Sky is null ? Math.Clamp(frame.Elapsed.TotalMilliseconds * AheadShare, LeastAhead, MostAhead) : hidden ? Waiting : Beside;
        frame.Restart();
        // only one texture at a time is painted on the graphics card
        BakedTexture onCard = !smoke.Ready ? smoke : !puffs.Ready ? puffs : !sky.Ready ? sky : above;
        foreach (BakedTexture texture in (ReadOnlySpan<BakedTexture>)[waves, land, detail, trees, onCard])
        {
            if (texture.Ready)
                continue;
            texture.Step(time);
            // finishing one texture is enough for a frame
            if (texture.Ready)
                break;
        }
        Progress = done / all;
    }

    /// <summary>Requests a sky texture, but only if the mood has changed, because describing the mood in every frame would be slow.</summary>
    void Want(BakedTexture picture, ref Mood? painted, Mood mood)
    {
        if (mood == painted)
            return;
        painted = mood;
        PaintSky(picture, mood);
    }

    /// <summary>In a separate method, because the lambda would otherwise allocate memory in every frame.</summary>
    void PaintSky(BakedTexture picture, Mood mood) =>
        picture.Want(Version("bake/sky.frag") + mood, () => new ShaderPainting(assets, "bake/sky.frag", SkySize, s => Prepare(s, mood)));

    /// <returns>false while the ground is still being computed</returns>
    bool WantLand(Landscape shaped, Mood mood)
    {
        if (paintedLand == (shaped, mood))
            return true;
        if (GroundOf(shaped) is not { } ground)
            return false;
        PaintLand(ground, mood);
        return true;
    }

    void PaintLand(Ground ground, Mood mood)
    {
        paintedLand = (ground.Land, mood);
        land.Want($"{LandPainter.Version} {ground.Print} {mood}", () => new WorkerPainting(new LandPainter(ground, mood).Paint));
    }

    /// <summary>Ground of a landscape. Null for the first frames, until it has been computed.</summary>
    public Ground? GroundOf(Landscape shaped)
    {
        if (measured != shaped)
            (measured, measuring) = (shaped, Task.Run(() => new Ground(shaped)));
        return measuring!.IsCompleted ? measuring.GetAwaiter().GetResult() : null;
    }

    static void Prepare(ShaderProgram shader, Mood mood)
    {
        new Air(mood, Vector3.One, Vector3.One, Vector3.One, mood.HazeDensity, 0f).Send(shader, default, null);
        shader.Set("cloudCover", mood.CloudCover);
        shader.Set("cloudBase", mood.CloudBase);
        shader.Set("cloudTop", mood.CloudTop);
        shader.Set("cloudShade", mood.CloudShade);
        shader.Set("cirrus", mood.Cirrus);
        shader.Set("seed", mood.CloudSeed);
    }

    static uint Or(BakedTexture texture, Texture2D missing) => texture.Texture.Id != 0 ? texture.Texture.Id : missing.Id;

    string Version(string shader) => assets.Version("shaders/" + shader) ?? "";
}

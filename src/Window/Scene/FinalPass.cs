using System.Diagnostics;
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws the finished scene on the screen, with bloom, smooth edges and contrast.</summary>
sealed class FinalPass
{
    const int BloomWidth = 192, BloomHeight = 108;
    const float BloomStrength = 0.85f;

    /// <summary>Time limit for smoothing eight small pictures. Within it, the whole screen can be smoothed. Graphics cards achieve that, software
    /// renderers do not.</summary>
    const double QuickMilliseconds = 2;
    const int Trials = 8;

    public static readonly Vector4 WholeScreen = new(0, 0, 1, 1);

    readonly GpuMesh quad = ScreenQuad.Upright();
    readonly AssetFolder assets;
    readonly ShaderProgram bright, blur, copy;

    /// <summary>Variants of the shader, compiled when first needed, because most battles are in dry weather by day.</summary>
    readonly Dictionary<(bool Wet, bool Dark), ShaderProgram[]> variants = [];
    float run;
    Vector4 lens;
    bool? quick;
    readonly DrawSurface bloom = DrawSurface.Make(BloomWidth, BloomHeight), between = DrawSurface.Make(BloomWidth, BloomHeight);

    public FinalPass(AssetFolder assets)
    {
        this.assets = assets;
        bright = new ShaderProgram(assets, "screen/whole.vert", "screen/bright.frag");
        blur = new ShaderProgram(assets, "screen/whole.vert", "screen/blur.frag");
        copy = new ShaderProgram(assets, "screen/whole.vert", "screen/copy.frag");
        VariantsFor(wet: false, dark: false);
    }

    /// <param name="smooth">parts of the picture whose edges are smoothed: lower left and upper right corner, 0 to 1</param>
    public void Draw(DrawSurface scene, DrawSurface target, Quality quality, Mood mood, LensDrops drops, float seconds, IReadOnlyList<Vector4> smooth)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        quick ??= IsQuick(scene, mood);
        if (quality.Bloom)
            Shine(scene);
        target.Begin();
        int glow = quality.Bloom ? 1 : 0;
        bool dry = drops.Amount <= 0f;
        ShaderProgram[] shaders = VariantsFor(!dry, mood.DarkSaturation < 1f);
        ShaderProgram whole = shaders[glow];
        if (!dry)
            run = (run + drops.Speed * seconds) % 1000f;
        lens = new Vector4(drops.Amount, drops.Count, run, scene.Width / (float)scene.Height);
        Prepare(whole, scene, mood);
        bool smooths = quality.SmoothEdges && smooth.Count > 0, everywhere = smooths && (quick == true || smooth[0] == WholeScreen);
        if (smooths)
            Smooth(shaders[glow + 2], scene, mood, everywhere ? [WholeScreen] : smooth);
        if (!everywhere)
            Plain(whole, scene, target, dry);
        Rlgl.DisableDepthTest();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>Draws the parts without smoothed edges.</summary>
    void Plain(ShaderProgram whole, DrawSurface scene, DrawSurface target, bool dry)
    {
        // at the same size no filtering is needed, which saves time with a software renderer
        bool same = dry && scene.Width == target.Width && scene.Height == target.Height;
        if (same)
            Raylib.SetTextureFilter(scene.Picture, TextureFilter.Point);
        whole.Use();
        // changing the filter has unbound the texture
        whole.Set("scene", 0, scene.Texture);
        Cover(whole, WholeScreen, 0.9f);
        if (same)
            Raylib.SetTextureFilter(scene.Picture, TextureFilter.Bilinear);
    }

    /// <summary>Draws a finished picture again.</summary>
    public void Show(DrawSurface finished, DrawSurface target)
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        quad.Fill(target, copy, finished);
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    /// <summary>Draws the smoothed parts. They write to the depth buffer, so that the other pass skips their pixels.</summary>
    void Smooth(ShaderProgram shader, DrawSurface scene, Mood mood, IReadOnlyList<Vector4> areas)
    {
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        DrawSurface.ClearDepth();
        Prepare(shader, scene, mood);
        for (int i = 0; i < areas.Count; i++)
            Cover(shader, areas[i], 0.8f * i / areas.Count);
    }

    bool IsQuick(DrawSurface scene, Mood mood)
    {
        ShaderProgram smooth = VariantsFor(wet: false, dark: false)[2];
        double Time(int trials)
        {
            Stopwatch watch = Stopwatch.StartNew();
            for (int i = 0; i < trials; i++)
                Cover(smooth, WholeScreen);
            Textures.Wait();
            return watch.Elapsed.TotalMilliseconds;
        }

        between.Begin();
        Prepare(smooth, scene, mood);
        Time(1);
        return Time(Trials) < QuickMilliseconds;
    }

    void Shine(DrawSurface scene)
    {
        quad.Fill(bloom, bright, scene, new Vector2(1f / scene.Width, 1f / scene.Height));
        quad.Fill(between, blur, bloom, new Vector2(1f / BloomWidth, 0f));
        quad.Fill(bloom, blur, between, new Vector2(0f, 1f / BloomHeight));
    }

    void Prepare(ShaderProgram shader, DrawSurface scene, Mood mood)
    {
        shader.Use();
        shader.Set("scene", 0, scene.Texture);
        shader.Set("bloom", 1, bloom.Texture);
        shader.Set("pixel", new Vector2(1f / scene.Width, 1f / scene.Height));
        shader.Set("bloomStrength", BloomStrength);
        shader.Set("saturation", mood.Saturation);
        shader.Set("darkSaturation", mood.DarkSaturation);
        shader.Set("contrast", mood.Contrast);
        shader.Set("drops", lens);
    }

    void Cover(ShaderProgram shader, Vector4 area, float layer = 0f)
    {
        shader.Set("area", area);
        shader.Set("layer", layer);
        quad.Draw();
    }

    /// <summary>The four shaders for a kind of weather: plain, with bloom, with smooth edges, and with both.</summary>
    ShaderProgram[] VariantsFor(bool wet, bool dark)
    {
        if (variants.TryGetValue((wet, dark), out ShaderProgram[]? known))
            return known;
        string[] always = [.. wet ? ["DROPS"] : Array.Empty<string>(), .. dark ? ["NIGHT"] : Array.Empty<string>()];
        ShaderProgram With(params string[] defines) => new(assets, "screen/part.vert", "screen/final.frag", [.. always, .. defines]);
        return variants[(wet, dark)] = [With(), With("BLOOM"), With("SMOOTH_EDGES"), With("SMOOTH_EDGES", "BLOOM")];
    }
}

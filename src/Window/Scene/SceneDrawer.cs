using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;
using Saltwing.Window.Interface;

namespace Saltwing.Window;

/// <summary>Draws the scenes of all cameras of a world: solid objects first, then sea, sky and transparent effects.</summary>
sealed class SceneDrawer
{
    const int MostSmoothed = 640 * 360;

    /// <summary>Progress reported while all pictures are finished but the terrain is not.</summary>
    const float AlmostPainted = 0.99f;

    readonly SceneTextures textures;
    readonly MeshStore store = new();
    readonly SkinStore skins;
    readonly ShadowPass shadows;
    readonly MeshPass meshes;
    readonly HallPass hall;
    readonly GlassBlurRenderPass glass;
    readonly LandPass land;
    readonly TreePass trees;
    readonly GroundShadowPass groundShadow;
    readonly WakePass wake;
    readonly InsideClouds inside = new();
    readonly SeaPass sea;
    readonly CloudFloorPass cloudFloor;
    readonly MirrorPass mirror;
    readonly SkyPass sky;
    readonly SpeckPass specks;
    readonly FinalPass final;
    readonly StillHall still;

    /// <summary>The picture of each render target, by the target's name, and the camera that draws it.</summary>
    readonly Dictionary<string, (DrawSurface Surface, Camera Camera)> targets = [];

    readonly List<Vector4> edges = [];
    DrawSurface? scene, finished;
    Ground? ground;

    public SceneDrawer(AssetFolder assets, BakeCache cache)
    {
        textures = new SceneTextures(assets, cache);
        shadows = new ShadowPass(assets, store);
        skins = new SkinStore(cache);
        meshes = new MeshPass(assets, store, skins);
        hall = new HallPass(assets, store, skins);
        glass = new GlassBlurRenderPass(assets);
        land = new LandPass(assets);
        trees = new TreePass(assets);
        groundShadow = new GroundShadowPass(assets);
        wake = new WakePass(assets);
        sea = new SeaPass(assets);
        cloudFloor = new CloudFloorPass(assets);
        sky = new SkyPass(assets);
        specks = new SpeckPass(assets);
        mirror = new MirrorPass(meshes, land, sky, specks, hall, (picture, camera) => SurfaceOf(picture, camera));
        meshes.FindPicture = picture => targets.GetValueOrDefault(picture.Name).Surface?.Texture ?? 0;
        final = new FinalPass(assets);
        still = new StillHall(meshes, skins);
    }

    /// <summary>Finds the textures of pictures in the scene by their address.</summary>
    public Func<string, TexturePart?> FindPicture
    {
        set => specks.FindPicture = value;
    }

    /// <summary>The scene before contrast and bloom, used as background of frosted glass.</summary>
    public DrawSurface? Scene => scene;

    /// <summary>False when the last picture was shown again.</summary>
    public bool IsNew { get; private set; }

    /// <summary>Picture of a render target, by its address.</summary>
    public Texture2D? Target(string address) =>
        address.StartsWith(RenderTarget.Prefix) && targets.TryGetValue(address[RenderTarget.Prefix.Length..], out var found) ? found.Surface.Picture : null;

    /// <summary>Paints textures for a moment. A battle begins when all are painted, so this goes on while nothing is drawn.</summary>
    /// <param name="hidden">true when the scene is not visible</param>
    public void Paint(View view, bool hidden)
    {
        textures.Step(view, hidden);
        skins.IsNear = view.Hall is { IsPassed: false };
        if (view.Sky is null && view.Hall is not null && view.Ahead is { } next)
            skins.PrepareOne(next.Skins);
        view.Painted = (textures.Progress + skins.Prepare(view.SkinsAhead)) / 2f;
        ground = view.Terrain?.Land is { } shape ? textures.GroundOf(shape) : null;
        if (view.Terrain?.Land is not null && (ground is null || !land.Prepare(ground)))
            view.Painted = MathF.Min(view.Painted, AlmostPainted);
    }

    /// <param name="hidden">true when frosted glass covers the screen, so that only the render targets are drawn</param>
    public void Draw(World world, DrawSurface screen, bool hidden = false)
    {
        View view = world.View;
        Paint(view, hidden);
        UnloadOrphans();
        foreach (Camera camera in view.Cameras)
        {
            if (camera.Target is { } target)
                DrawFrom(world, camera, SurfaceOf(target, camera, FinenessOf(target, view.Quality)));
        }
        Size(screen, view);
        IsNew = hidden || view.Hall is null || !still.Holds(view, view.Hall, scene!, finished!);
        if (!IsNew)
        {
            final.Show(finished!, screen);
            return;
        }
        edges.Clear();
        bool drawn = false;
        foreach (Camera camera in view.Cameras)
        {
            if (camera.Target is not null || hidden)
                continue;
            Eye eye = DrawFrom(world, camera, scene!);
            // a hall has visible edges everywhere and is rarely redrawn, so all of it is smoothed
            if (view.Quality.SmoothEdges && view.Hall is not null)
                edges.Add(FinalPass.WholeScreen);
            else if (view.Quality.SmoothEdges)
                EdgeAreas.Find(edges, meshes.Seen, eye, scene!.Width, scene.Height);
            drawn = true;
        }
        if (drawn)
        {
            Finish(world, view.Hall is null ? screen : finished!);
            if (view.Hall is not null)
                final.Show(finished!, screen);
        }
        else
        {
            if (!hidden)
                scene!.Clear(Colour.Black);
            // the screen comes last, because the interface is drawn on it next
            screen.Clear(Colour.Black);
        }
        store.EndFrame();
    }

    void Finish(World world, DrawSurface onto)
    {
        View view = world.View;
        Mood mood = Air.Of(world, view.Current?.Object.Position.Y ?? 0f).Mood;
        final.Draw(scene!, onto, view.Quality, mood, view.Drops, world.Clock.Delta, edges);
    }

    Eye DrawFrom(World world, Camera camera, DrawSurface surface)
    {
        View view = world.View;
        float height = camera.Object.Position.Y;
        Air air = Air.Of(world, height);
        bool aboveClouds = textures.AboveClouds = view.Sky?.Overcast?.IsBelow(height) == true;
        air = inside.Change(air, view, camera, world.Clock.Time);
        // no haze for models in windows, which are far away from their camera
        if (camera is { Target: not null, FlatSize: > 0f })
            air = air with { HazeDensity = 0f };
        var eye = new Eye(camera, surface.Width / (float)surface.Height, surface.Height);
        uint? mirrored = view.Quality.Reflections && !aboveClouds && camera is { Clear: CameraClear.Sky, Target: null, FlatSize: 0f } && view.Hall is null
            ? mirror.DrawSea(view, air, camera, eye, textures, shadows)
            : null;
        Hall? indoors = camera.Clear == CameraClear.Sky ? view.Hall : null;
        bool behindGlass = indoors is not null && view.Glass is not null && glass.Ready;
        if (camera is { Target: null, Clear: CameraClear.Sky } && !behindGlass)
            mirror.Draw(view, indoors, air, camera, eye, textures, shadows);
        meshes.Collect(view, camera);
        if (view.Quality.Shadows)
            shadows.Draw(meshes, air.Mood);
        else
            shadows.Skip();
        if (indoors is not null && !behindGlass)
            hall.DrawShadow(indoors, shadows);

        surface.Begin();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        // sky and halls cover everything, but the sea reads the alpha of the picture, so it must be cleared
        if (camera.Clear == CameraClear.Sky && view.Sea is not null && indoors is null)
            surface.Clear(Colour.Black);
        else if (camera.Clear == CameraClear.Nothing || camera.Clear == CameraClear.Sky && (view.Sky is not null || indoors is not null))
            DrawSurface.ClearDepth();
        else
            surface.Clear(camera.Background);
        if (behindGlass)
        {
            glass.Draw(surface);
            hall.DrawThings(indoors!, meshes, eye);
            hall.DrawGlass(indoors!, meshes, eye);
        }
        else if (indoors is not null)
        {
            hall.Draw(indoors, meshes, eye, surface, empty: view.GlassShot);
        }
        else
        {
            meshes.Draw(air, eye, textures, shadows);
        }
        if (camera.Clear == CameraClear.Sky && indoors is null && aboveClouds)
        {
            cloudFloor.Draw(view.Sky!.Overcast!, air, eye, textures);
            sky.Draw(view.Sky, air, eye, textures);
        }
        else if (camera.Clear == CameraClear.Sky && indoors is null)
            DrawOutdoors(view, air, camera, eye, surface, mirrored);
        if (!behindGlass)
            specks.Draw(view, air, camera, eye, textures);
        Rlgl.DisableDepthTest();
        if (indoors is not null && view.GlassShot)
        {
            view.GlassShot = false;
            glass.Take(surface, finished!);
        }
        Rlgl.EnableColorBlend();
        return eye;
    }

    void DrawOutdoors(View view, Air air, Camera camera, in Eye eye, DrawSurface surface, uint? mirrored)
    {
        TerrainRenderer? terrain = view.Terrain;
        bool wooded = terrain is not null && ground is not null && view.Quality != Quality.Low;
        // trees are drawn before the land, so that the pixels behind them are skipped
        if (wooded)
            trees.Draw(ground!, terrain!, air, camera, eye, textures, view.Quality);
        bool shore = terrain is not null && land.Draw(terrain, air, camera, eye, textures);
        if (wooded)
            trees.DrawShadows(terrain!, air, eye, textures, view.Quality);
        if (view.Sea is { } water)
            sea.Draw(water, air, eye, textures, terrain, surface, mirrored, shore);
        if (view.Sky is { } above)
            sky.Draw(above, air, eye, textures);
        if (view.Sea is { } torn)
            wake.Draw(view.Wake, torn, air, eye, textures);
        if (shadows.Ready)
            groundShadow.Draw(shadows, view, air, eye, textures);
    }

    void Size(DrawSurface screen, View view)
    {
        Quality quality = view.Quality;
        int height = quality.SceneHeightIn(screen.Width, screen.Height);
        if (view.Hall is not null)
            height *= quality.HallFineness;
        int width = (int)MathF.Round(height * screen.Width / (float)screen.Height);
        Fit(ref scene, width, height);
        if (view.Hall is not null)
            Fit(ref finished, screen.Width, screen.Height);
    }

    /// <summary>Removes the pictures whose cameras are destroyed. Each window with a model and each mirror has a camera and a picture of its own.</summary>
    void UnloadOrphans()
    {
        foreach (var (name, (surface, camera)) in targets)
        {
            if (camera.Exists())
                continue;
            surface.Unload();
            targets.Remove(name);
        }
    }

    static void Fit([NotNull] ref DrawSurface? surface, int width, int height)
    {
        if (surface is { } old && old.Width == width && old.Height == height)
            return;
        surface?.Unload();
        surface = DrawSurface.Make(width, height);
    }

    /// <summary>Factor by which a picture is drawn larger than it is shown. Small ones get smooth edges that way.</summary>
    static int FinenessOf(RenderTarget target, Quality quality) => quality.SmoothEdges && target.Width * target.Height <= MostSmoothed ? 2 : 1;

    DrawSurface SurfaceOf(RenderTarget target, Camera camera, int fineness = 1)
    {
        DrawSurface? surface = targets.GetValueOrDefault(target.Name).Surface;
        Fit(ref surface, target.Width * fineness, target.Height * fineness);
        targets[target.Name] = (surface, camera);
        return surface;
    }
}

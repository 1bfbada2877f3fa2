/*
 * Builds small worlds, draws them with a SceneDrawer and checks what comes out: pixels read back
 * from the card, the size of the picture, or whether a picture was drawn anew or released. The
 * tests run inside WindowThread.Run, because drawing is tied to the window's thread. The world is
 * created first, since the scene objects that follow are never handed one. To test a pixel, a
 * place in the world is projected with the camera's ToViewport, and the resulting fractions are
 * scaled to a column and a row. Put and Box supply the plain boxes that serve as lamps, obstacles
 * and halls.
 */
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;
using Mesh = Saltwing.Engine.Mesh;
using Material = Saltwing.Engine.Material;

namespace Saltwing.Window.Tests;

public sealed class SceneTests
{
    /// <summary>x is right, y is up, z is away from the camera, and near objects hide those behind them.</summary>
    [Fact]
    public void ThePictureIsTheWorldTheRightWayRound() => WindowThread.Run(() =>
    {
        using var world = new World();
        new SceneObject("eye").Add(new Camera { Clear = CameraClear.Colour, Target = new RenderTarget("test", 400, 200), FieldOfView = 60f });
        Put(new Vector3(6, 3, 20), 1f);
        Put(new Vector3(-6, -3, 20), 1f);
        // Half of (-6, -3, 20) is (-3, -1.5, 10), so this dark box stands on the line from the
        // origin to the second lamp and must cover it.
        Put(new Vector3(-3, -1.5f, 10), 0f);
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));
        drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));

        Picture picture = Textures.Read(drawer.Target("target:test")!.Value);
        float Light(float across, float up)
        {
            // Both casts come before the row is multiplied, so the index stays on a whole pixel.
            // In a picture of 400 by 200, the middle (0.5, 0.5) gives (100 * 400 + 200) * 4 =
            // 160800, the first of that pixel's four bytes.
            int k = ((int)(up * picture.Height) * picture.Width + (int)(across * picture.Width)) * 4;
            return picture.Pixels[k] / 255f;
        }

        Vector3 seen = world.View.Cameras[0].ToViewport(new Vector3(6, 3, 20));
        Assert.True(Light(seen.X, seen.Y) > 0.8f);
        // Turning the point about the middle of the picture leads to the second lamp, which is
        // dark only if the nearer box hides it. The next check flips the height alone and must hit
        // empty background, which fails if the picture is upside down.
        Assert.True(Light(1f - seen.X, 1f - seen.Y) < 0.3f);
        Assert.True(Light(seen.X, 1f - seen.Y) < 0.05f);
    });

    /// <summary>At the high setting the sea reflects a lamp above it, but not one below its surface.</summary>
    [Fact]
    public void TheSeaMirrorsWhatIsOverIt() => WindowThread.Run(() =>
    {
        using var world = new World();
        Camera eye = new SceneObject("eye") { Position = new Vector3(0, 8, 0) }.Add(new Camera { FieldOfView = 60f });
        var sea = new SceneObject("sea");
        sea.Add<Sea>();
        sea.Add<WScreenReflection>();
        // The lamps differ in the sign of x as well as y, so the mirror image of the upper one, at
        // (-12, -8, 40), does not fall on the lower one at (12, -8, 40).
        Vector3 above = new(-12, 8, 40), below = new(12, -8, 40);
        Put(above, 1f, 3f);
        Put(below, 1f, 3f);
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));

        float Light(Quality quality, Vector3 place)
        {
            // The same world is drawn again on each call, so two results differ only by the
            // quality and the place asked for.
            world.View.Quality = quality;
            drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));
            Picture picture = Textures.Read(drawer.Scene!.Picture);
            Vector3 seen = eye.ToViewport(place);
            return picture.Pixels[((int)(seen.Y * picture.Height) * picture.Width + (int)(seen.X * picture.Width)) * 4] / 255f;
        }

        Vector3 image = above with { Y = -above.Y };
        // The normal setting serves as the measure: at the high one the image must add at least
        // 0.1, while the lamp under water may change by no more than 0.02.
        Assert.True(Light(Quality.High, image) > Light(Quality.Normal, image) + 0.1f);
        Assert.Equal(Light(Quality.Normal, below), Light(Quality.High, below), 0.02f);
    });

    /// <summary>The light of a fire is wider than its height over the water.</summary>
    [Fact]
    public void TheSeaMirrorsAFireCloseToIt() => WindowThread.Run(() =>
    {
        using var world = new World();
        world.View.Quality = Quality.High;
        Camera eye = new SceneObject("eye") { Position = new Vector3(0, 30, 0), EulerAngles = new Vector3(30, 0, 0) }.Add(new Camera());
        var sea = new SceneObject("sea");
        sea.Add<Sea>();
        // The address is the key under which the drawer is later asked for the reflection, so that
        // it can be read by itself and not as part of the finished sea.
        string picture = sea.Add<WScreenReflection>().Texture.Address;
        Vector3 fire = new(0, 10, 60);
        new SceneObject("fire") { Position = fire }.Add(new Billboard { Shape = SpeckShape.Glow, Size = 30f });
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));
        drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));

        Picture reflection = Textures.Read(drawer.Target(picture)!.Value);
        // The image lies at (0, -10, 60), which is 40 below the eye and 60 ahead, about 34 degrees
        // down. With the camera tilted by 30 degrees it is near the middle of the view.
        Vector3 image = eye.ToViewport(fire with { Y = -fire.Y });
        Assert.True(reflection.Pixels[((int)(image.Y * reflection.Height) * reflection.Width + (int)(image.X * reflection.Width)) * 4] > 100);
    });

    /// <summary>The wake of a ship lies on the water, also for a pilot who flies low beside it.</summary>
    [Fact]
    public void ALevelTrailDoesNotStandUpright() => WindowThread.Run(() =>
    {
        using var world = new World { View = { Watched = true } };
        Camera eye = new SceneObject("eye") { Position = new Vector3(0, 5, 0) }.Add(new Camera());
        var ship = new SceneObject("ship") { Position = new Vector3(-50, 0, 60) };
        ship.Add(new Trail { Lifetime = 9f, StartWidth = 20f, EndWidth = 20f, Colour = Colour.White, Level = true });
        // The world steps once while the ship is at x = -50, and then the ship moves to x = 50.
        // The trail between the two has to cross x = 0, where Light looks.
        world.Step(0.1f);
        ship.Position += new Vector3(100, 0, 0);
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));
        drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));

        Picture picture = Textures.Read(drawer.Scene!.Picture);
        int Light(float height)
        {
            Vector3 seen = eye.ToViewport(new Vector3(0, height, 60));
            return picture.Pixels[((int)(seen.Y * picture.Height) * picture.Width + (int)(seen.X * picture.Width)) * 4];
        }

        // The trail is 20 wide, so an upright one would reach 10 above the water and light the
        // point at height 8. A level one leaves that point entirely black.
        Assert.InRange(Light(0), 100, 255);
        Assert.Equal(0, Light(8));
    });

    /// <summary>A lamp behind the camera is visible in a mirror in front of it, but not in a wall that is no mirror.</summary>
    [Fact]
    public void AMirrorShowsWhatIsBeforeItWhicheverWayItFaces() => WindowThread.Run(() =>
    {
        using var world = new World();
        Camera eye = new SceneObject("eye").Add(new Camera { FieldOfView = 60f });
        var board = new MeshBuilder { Surface = new Surface(1f, 0.05f), Colour = Vector3.One };
        board.Box(Vector3.Zero, new Vector3(9f, 0.1f, 9f));
        var wall = new SceneObject("wall") { Position = new Vector3(0f, 0f, 20f) };
        // The board is thin along y, so turning the y axis towards the camera makes its broad side
        // face the eye. The small x part sets it slightly askew, so a reflection that ignores the
        // wall's rotation would put the lamp in the wrong place.
        wall.Rotation = Space.Between(Vector3.UnitY, Space.Normal(new Vector3(0.1f, 0f, -1f)));
        wall.Add(new MeshRenderer(board.Build(), new Material()));
        Mirror mirror = wall.Add(new Mirror());
        Vector3 lamp = new(4, 3, -12);
        Put(lamp, 1f, 3f);
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));

        float Light(Vector3 place)
        {
            drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));
            Picture picture = Textures.Read(drawer.Scene!.Picture);
            Vector3 seen = eye.ToViewport(place);
            return picture.Pixels[((int)(seen.Y * picture.Height) * picture.Width + (int)(seen.X * picture.Width)) * 4] / 255f;
        }

        // Reflecting the lamp in the wall's plane gives the point behind the wall where its image
        // seems to stand, here about (-2.4, 3, 52).
        Vector3 image = Vector3.Transform(lamp, Mirror.ReflectionMatrix(mirror.PlaneFor(eye)));
        float shown = Light(image);
        // Noted while the mirror is still on, so that the last check can ask the drawer for this
        // very picture.
        string picture = mirror.m_ReflectionTexture!.Address;
        Assert.True(shown > Light(image + new Vector3(-14f, 0f, 0f)) + 0.3f);
        mirror.Enabled = false;
        Assert.True(Light(image) < shown - 0.3f);
        // The call to Light just above made the first draw without the mirror, and by then the
        // drawer must have let the picture go.
        Assert.Null(drawer.Target(picture));
    });

    /// <summary>The camera of a hall sways all the time. The hall is only drawn again when a difference would be visible.</summary>
    [Fact]
    public void AHallIsDrawnAnewWhenSomethingInItChanges() => WindowThread.Run(() =>
    {
        using var world = new World();
        new SceneObject("hall").Add(new Hall(Box(0f, 20f), Box(0f, 5f), new Mood("test")));
        var eye = new SceneObject("eye") { Position = new Vector3(0, 2, -15) };
        eye.Add(new Camera());
        MeshRenderer thing = Put(new Vector3(0, 2, 0), 1f);
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));
        // Applies the change, draws, and tells whether the drawer made a new picture. Changes are
        // never undone, so each check starts from the state that the earlier ones left and their
        // order matters.
        bool IsNew(Action change)
        {
            change();
            drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));
            return drawer.IsNew;
        }

        Assert.True(IsNew(() => { }));
        Assert.False(IsNew(() => { }));
        // A camera shift of 0.001 must be ignored and one of 0.1 must not. For an object in the
        // hall, 0.01 is already enough.
        Assert.False(IsNew(() => eye.Position += new Vector3(0.001f, 0, 0)));
        Assert.True(IsNew(() => eye.Position += new Vector3(0.1f, 0, 0)));
        Assert.True(IsNew(() => thing.Object.Position += new Vector3(0, 0.01f, 0)));
        Assert.True(IsNew(() => thing.Material.Glow = 2f));
        Assert.True(IsNew(() => thing.Object.Active = false));
        // With the object switched off, the drawer must settle again and not redraw every frame.
        Assert.False(IsNew(() => { }));
    });

    /// <summary>A window may grow after the level of detail was chosen, for instance to full screen.</summary>
    [Theory]
    [InlineData(3000, 1400, 1400)]
    [InlineData(3001, 1400, 932)]
    [InlineData(3840, 2160, 1440)]
    [InlineData(4000, 1800, 900)]
    public void WideScreensGetAPictureOfFewerPixels(int width, int height, int drawn) => WindowThread.Run(() =>
    {
        using var world = new World();
        new SceneObject("eye").Add(new Camera());
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));
        // The size is passed in, so no window this large is needed. Up to a width of 3000 the full
        // height is drawn; 3001 and 3840 give about two thirds of it, and 4000 gives half.
        drawer.Draw(world, DrawSurface.Screen(width, height));
        Assert.Equal(drawn, drawer.Scene!.Height);
    });

    /// <summary>The finest detail draws a hall twice as large. Its glass must not get clearer by that.</summary>
    [Fact]
    public void FrostedGlassIsEquallyBlurredAtEveryDetail() => WindowThread.Run(() =>
    {
        using var world = new World();
        new SceneObject("hall").Add(new Hall(Box(1f, 4f), Box(0f, 0.1f), new Mood("test")));
        new SceneObject("eye") { Position = new Vector3(0, 0, -20) }.Add(new Camera());
        SceneObject pane = new("pane") { Active = false };
        pane.Add<FrostedGlass>();
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));

        // light of the wall that the glass scatters to a place beside it
        float Scattered(Quality quality)
        {
            (world.View.Quality, pane.Active, world.View.GlassShot) = (quality, false, true);
            // The pane is off for the first draw and on for the second, so that at each quality
            // the hall has been drawn once without glass before the glass appears.
            drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));
            pane.Active = true;
            drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));
            Picture picture = Textures.Read(drawer.Scene!.Picture);
            // The place is a fraction of the picture, so it stays the same at every detail: the
            // middle row and 21/32 of the width, which is column 840 of 1280.
            return picture.Pixels[(picture.Height / 2 * picture.Width + picture.Width * 21 / 32) * 4] / 255f;
        }

        float usual = Scattered(Quality.Normal);
        Assert.Equal(usual, Scattered(Quality.High), 0.03f);
        Assert.Equal(usual, Scattered(Quality.Low), 0.03f);
    });

    /// <summary>The player sees land far outside the area in which he can fly. A desert has no sea around it.</summary>
    [Fact]
    public void ADesertGoesOnBehindItsEdge() => WindowThread.Run(() =>
    {
        const int Points = 65;
        const float Half = 600f, Height = 300f;
        using var world = new World();
        // The eye is 300 before the edge and 300 above the ground, so the edge lies 45 degrees
        // down. The black background would show wherever the land stopped.
        Camera eye = new SceneObject("eye") { Position = new Vector3(0f, Height, Half - 300f), EulerAngles = new Vector3(30f, 0f, 0f) }
            .Add(new Camera { Background = Colour.Black });
        new SceneObject("land").Add(new TerrainRenderer(new TerrainSurface(new float[Points * Points], new Vector2(-Half), 2f * Half)));
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));
        // SpinUntil runs the condition on the calling thread, so Paint stays on the window's
        // thread. The land is drawn only once all textures are painted; after a minute the test
        // fails.
        Assert.True(SpinWait.SpinUntil(() =>
        {
            drawer.Paint(world.View, hidden: true);
            return world.View.Painted == 1f;
        }, TimeSpan.FromSeconds(60)));
        drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));

        Picture picture = Textures.Read(drawer.Scene!.Picture);
        float Light(float z)
        {
            Vector3 seen = eye.ToViewport(new Vector3(0f, 0f, z));
            return picture.Pixels[((int)(seen.Y * picture.Height) * picture.Width + (int)(seen.X * picture.Width)) * 4] / 255f;
        }

        // Without this check, three equally black places would pass the comparisons below.
        Assert.True(Light(Half - 20f) > 0.1f);
        Assert.Equal(Light(Half - 20f), Light(Half + 20f), 0.1f);
        Assert.Equal(Light(Half - 20f), Light(Half + 400f), 0.2f);
    });

    /// <summary>A battle that loads waits for its textures, also while the window is minimised and shows nothing.</summary>
    [Fact]
    public void TexturesArePaintedWhileNothingIsDrawn() => WindowThread.Run(() =>
    {
        using var world = new World();
        world.View.SkinsAhead.Add(new Skin("test", "1", static () => new Picture(4, 4, new byte[64])));
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));
        Assert.True(SpinWait.SpinUntil(() =>
        {
            // Draw is never called here, so the one skin in the queue can only be finished by
            // Paint.
            drawer.Paint(world.View, hidden: true);
            return world.View.Painted == 1f;
        }, TimeSpan.FromSeconds(10)));
    });

    /// <summary>Each window with a model has a picture. Pictures that are not released would fill the memory in the course of an evening.</summary>
    [Fact]
    public void APictureGoesWithTheCameraThatDrewIt() => WindowThread.Run(() =>
    {
        using var world = new World();
        var eye = new SceneObject("eye");
        eye.Add(new Camera { Target = new RenderTarget("test", 40, 20) });
        var drawer = new SceneDrawer(world.Assets, new BakeCache(null));
        bool IsKept()
        {
            drawer.Draw(world, DrawSurface.Screen(WindowThread.Width, WindowThread.Height));
            return drawer.Target("target:test") is not null;
        }

        Assert.True(IsKept());
        eye.Destroy();
        // IsKept draws before it looks, which gives the drawer one frame without the camera to
        // release the picture.
        Assert.False(IsKept());
    });

    /// <summary>
    /// Returns the renderer, through which a test can later move the box, hide it or change its
    /// material.
    /// </summary>
    static MeshRenderer Put(Vector3 place, float glow, float size = 1f) =>
        new SceneObject("box") { Position = place }.Add(new MeshRenderer(Box(glow, size), new Material()));

    static Mesh Box(float glow, float size)
    {
        // The glow sets both the colour and the surface's third value: 0 makes a black box without
        // light, 1 a white one with 8.
        var m = new MeshBuilder { Surface = new Surface(0f, 1f, glow * 8f), Colour = new Vector3(glow) };
        m.Box(Vector3.Zero, new Vector3(size));
        return m.Build();
    }
}

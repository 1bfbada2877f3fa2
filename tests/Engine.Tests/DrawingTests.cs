/*
 * Checks picture-making code by computing results and comparing them with numbers worked out by
 * hand: camera projection, mirror and haze mathematics, particles, mesh building and material
 * ownership. Tests that need a scene build a World first, then create objects that are not handed
 * that world and yet appear in its view and steps. Time moves only through World.Step, so the
 * number of steps decides what has been born, has ended or has faded. Ball supplies a small closed
 * mesh to several tests. The log test swaps the shared Log.Sink and must put it back.
 */
using System.Collections.Concurrent;
using System.Numerics;

namespace Saltwing.Engine.Tests;

public sealed class DrawingTests
{
    const float Frame = 1f / 60f;

    [Theory]
    [InlineData(0, 0, 100, 0.5f, 0.5f, 100)]
    [InlineData(100, 0, 100, 1f, 0.5f, 100)]
    [InlineData(0, -50, 100, 0.5f, 0f, 100)]
    [InlineData(0, 0, -40, 0.5f, 0.5f, -40)]
    public void ACameraSaysWherePointsAreOnTheScreen(float x, float y, float z, float across, float up, float depth)
    {
        // The temp folder only satisfies the option, as nothing in this test names an asset.
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        world.Ui.Resize(1440, 720);
        var eye = new SceneObject("eye");
        eye.SetPose(new Vector3(10, 20, 30), Space.Euler(0, 90, 0));
        // Half the field of view has a slope of 0.5, so at depth 100 the picture reaches 50 up and
        // down. The window is twice as wide as high, so it reaches 100 to each side. That is why x
        // = 100 lands on the right edge (1) and y = -50 on the bottom edge (0).
        Camera camera = eye.Add(new Camera { FieldOfView = 2f * MathF.Atan(0.5f) * Space.ToDegrees });
        // turned to the right, the camera's own x, y, z are the world's −z, y, x
        Vector3 seen = camera.ToViewport(new Vector3(10 + z, 20 + y, 30 - x));
        Assert.Equal(across, seen.X, 3);
        Assert.Equal(up, seen.Y, 3);
        // Depth keeps its sign: a point 40 behind the eye gives -40 and is still centred at 0.5,
        // 0.5, so across and up alone do not tell whether a point is in front.
        Assert.Equal(depth, seen.Z, 2);
    }

    [Fact]
    public void WhatIsBehindAMirrorIsNeverInItsPicture()
    {
        const float Slope = 0.5f, Far = 1000f;
        // a projection from one metre to a kilometre, in the form that graphics cards use
        var projection = new Matrix4x4(1f / Slope, 0, 0, 0, 0, 1f / Slope, 0, 0, 0, 0, -1.002f, -1, 0, 0, -2.002f, 0);
        Vector3 point = new(0f, -3f, -20f), normal = Space.Normal(new Vector3(0.3f, 1f, 0.2f));
        Vector4 plane = Mirror.ClipPlaneInView(Matrix4x4.Identity, point, normal);
        // The last argument is the corner of the far plane on the side the mirror plane leans to,
        // divided by Far: (±500, ±500, -1000, 1) becomes (±0.5, ±0.5, -1, 0.001).
        Matrix4x4 laid = Mirror.ObliqueProjection(projection, plane, new Vector4(MathF.Sign(plane.X) * Slope, MathF.Sign(plane.Y) * Slope, -1f, 1f / Far));
        foreach (float side in (float[])[-0.5f, 0.5f])
        {
            // The place lies half a metre before or behind the mirror, and is moved along its
            // surface so that the check does not rest on the plane's own reference point.
            Vector3 place = point + normal * side + Vector3.Cross(normal, Vector3.UnitX) * 2f;
            Vector4 before = Vector4.Transform(new Vector4(place, 1f), projection), after = Vector4.Transform(new Vector4(place, 1f), laid);
            // Only depth may change. If x, y or w did, the mirrored picture would shift against
            // the projection it started from.
            Assert.Equal((before.X, before.Y, before.W), (after.X, after.Y, after.W));
            // Points before the mirror pass the near limit of -w, and points behind it fall below
            // that limit and are cut off.
            Assert.Equal(side > 0f, after.Z > -after.W);
        }
        // A plane holds the points where normal · p + D = 0, hence the minus sign. A point four
        // metres before the mirror must land four metres behind it.
        Matrix4x4 turned = Mirror.ReflectionMatrix(new Plane(normal, -Vector3.Dot(normal, point)));
        Assert.True(Vector3.Distance(point - normal * 4f, Vector3.Transform(point + normal * 4f, turned)) < 1e-4f);
    }

    [Fact]
    public void HazeIsAPictureOfItsColoursAndOfWhatDistanceHides()
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        WColorBlend blend = new SceneObject("air").Add(new WColorBlend { fogColor = new((0f, Vector3.Zero), (0.5f, Vector3.UnitX), (1f, new Vector3(2f))) });
        world.Step(Frame);
        // Two rows lie one after the other in a single array: the colours from index 0, what
        // distance hides from index Width.
        Vector3[] picture = world.View.ColorBlend!.blendTexture!;
        Assert.Equal(new Vector3(2f), picture[WColorBlend.Width - 1]);
        Assert.Equal(new Vector3(1f, 0f, 0f), picture[WColorBlend.Width]);
        // The hidden share is in Y and rises evenly here: 51 / 255 = 0.2.
        Assert.Equal(0.2f, picture[WColorBlend.Width + 51].Y, 0.0001f);
        blend.Destroy();
        // The view lets go of the blend as soon as it is destroyed, without another step.
        Assert.Null(world.View.ColorBlend);

        var mood = new Mood("test") { HazeDensity = 0.0002f };
        // This blend belongs to no scene object, and its texture is filled without a step.
        WColorBlend own = WColorBlend.Of(mood);
        // The distances must stay below fogEndDistance, because the column after the computed one
        // is read as well.
        foreach (float metres in (float[])[0f, 700f, 9000f, 30000f])
        {
            // The whole part of the column picks an entry and the rest mixes it with its
            // neighbour, much as a filtered texture read does.
            float column = metres / own.fogEndDistance * (WColorBlend.Width - 1), rest = column % 1f;
            Vector3 from = own.blendTexture![WColorBlend.Width + (int)column], to = own.blendTexture[WColorBlend.Width + (int)column + 1];
            // At 700 metres the density gives 1 - e^-0.14, about 0.13 hidden, and at 9000 metres 1
            // - e^-1.8, about 0.83. The tolerance covers the straight line between two columns of
            // a curved function.
            Assert.Equal(1f - MathF.Exp(-metres * mood.HazeDensity), Smooth.Lerp(from.Y, to.Y, rest), 0.002f);
        }
    }

    [Fact]
    public void MeshesAreDrawnOnlyWithinThePicture()
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        var eye = new SceneObject("eye");
        Camera camera = eye.Add(new Camera { Far = 500f });
        var thing = new SceneObject("thing") { Position = new Vector3(0, 0, -50) };
        MeshRenderer ball = thing.Add(new MeshRenderer(Ball(new MeshBuilder()), new Material()));
        // The eye stands at the origin and looks along +z, so z = -50 is behind it. For answers
        // null when there is nothing to draw, and uses the position at the time of the call, so no
        // step is needed between moves.
        Assert.Null(ball.For(camera));
        thing.Position = new Vector3(0, 0, 50);
        Assert.Equal(ball.Mesh, ball.For(camera));
        // This is straight ahead, but beyond Far = 500.
        thing.Position = new Vector3(0, 0, 600);
        Assert.Null(ball.For(camera));
    }

    [Fact]
    public void ParticlesAreBornWhereTheEffectWasPutAndOnlyWhenThereIsAPicture()
    {
        foreach (bool watched in (bool[])[true, false])
        {
            using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
            world.View.Watched = watched;
            Camera camera = new SceneObject("eye").Add(new Camera());
            var effect = new SceneObject("effect");
            // The system is added while the effect is still at the origin and the effect is moved
            // afterwards. Specks born at the moment of adding would fail the check for z = 90.
            ParticleSystem system = effect.Add(new ParticleSystem(new ParticleKind { Burst = 5, Duration = 0.1f, Life = 0.5f }));
            effect.Position = new Vector3(0, 0, 90);
            world.Step(Frame);
            var specks = new List<Speck>();
            // Add appends to the list and does not clear it, so the counts below pile up.
            system.Add(specks, camera);
            Assert.Equal(watched ? 5 : 0, specks.Count);
            Assert.All(specks, s => Assert.Equal(90f, s.Position.Z, 2));
            for (int i = 0; i < 20; i++)
                world.Step(Frame);
            // After 21 frames (0.35 s) the Duration of 0.1 s is over, but specks with a Life of
            // 0.5 s are still drawn. The watched run therefore appends five more and reaches 10.
            Assert.False(system.IsPlaying);
            system.Add(specks, camera);
            Assert.Equal(watched ? 10 : 0, specks.Count);
            for (int i = 0; i < 12; i++)
                world.Step(Frame);
            // After 33 frames (0.55 s) the specks have outlived their Life, so nothing is
            // appended.
            system.Add(specks, camera);
            Assert.Equal(watched ? 10 : 0, specks.Count);
        }
    }

    /// <summary>Smoke that began before it was visible must not start anew: after two seconds, the first picture shows a column two seconds high.</summary>
    [Fact]
    public void SmokeThatRoseBeforeIsThereAtOnce()
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        world.View.Watched = true;
        Camera camera = new SceneObject("eye").Add(new Camera());
        // Grown = 2 gives the smoke two seconds of past at its first step: 10 specks a second make
        // 20.
        ParticleSystem smoke = new SceneObject("smoke").Add(new ParticleSystem(new ParticleKind { Rate = 10f, Life = 5f, Push = Vector3.UnitY, Grown = 2f },
            looping: true));
        world.Step(Frame);
        var specks = new List<Speck>();
        smoke.Add(specks, camera);
        float[] heights = [.. specks.Select(static s => s.Position.Y).Order()];
        Assert.Equal(20, heights.Length);
        // Specks are born 0.1 s apart and rise one metre a second, so the sorted heights are 0.1,
        // 0.2 and so on up to 2.0. The tolerance of half a gap covers the one frame that was
        // stepped.
        Assert.All(heights.Select(static (height, i) => (height, i)), static at => Assert.Equal((at.i + 1) * 0.1f, at.height, 0.05f));
    }

    [Fact]
    public void ShapesShowTheirOutsideOnBothSides()
    {
        var m = new MeshBuilder();
        // Ball also builds a mesh here, which is dropped. The builder goes on taking shapes after
        // that, and the Build below holds them all.
        m.OnBothSides(() => Ball(m, 4f));
        m.OnOtherSide(() => m.Box(new Vector3(9, 0, 0), Vector3.One));
        Mesh mesh = m.Build();
        // Box takes half sizes: mirrored to x = -9 with a half size of 1, it reaches -10.
        Assert.Equal(-10f, mesh.Low.X, 3);
        for (int i = 0; i < mesh.Indices.Length; i += 3)
        {
            // Mirroring reverses the winding of a triangle, so the builder has to turn the index
            // order round. The cross product shows which way the face looks.
            Vector3 a = At(i), b = At(i + 1), c = At(i + 2), face = Vector3.Cross(b - a, c - a);
            // The mirrored box fills x from -10 to -8 and the balls stay within 0.8 of ±4, so -7
            // separates them and the sign of x tells the balls apart.
            Vector3 middle = a.X < -7f ? new Vector3(-9, 0, 0) : new Vector3(MathF.Sign(a.X) * 4f, 0, 0);
            // the smallest faces at the tips have no exact direction
            if (face.LengthSquared() > 1e-6f)
                Assert.True(Vector3.Dot(face, (a + b + c) / 3f - middle) > 0f);
        }

        Vector3 At(int index) => mesh.Vertices[mesh.Indices[index]].Position;
    }

    [Fact]
    public void CornersAreDarkerThanOpenPlaces()
    {
        var m = new MeshBuilder();
        m.Box(new Vector3(0, -1, 0), new Vector3(10, 1, 10));
        // The underside is at 2.1 - 2 = 0.1, a narrow gap above the floor's top at y = 0.
        m.Box(new Vector3(0, 2.1f, 0), new Vector3(1, 2, 1));
        // Shading looks at the shapes added so far, so it comes after both boxes and before Build.
        m.ContactShade(5f);
        Mesh mesh = m.Build();
        // Colour.W holds how open a vertex is, with 1 for fully open. Average throws on an empty
        // sequence, so a filter that matches no vertex fails the test instead of passing it.
        float Open(Func<Vertex, bool> which) => mesh.Vertices.Where(which).Average(v => v.Colour.W);
        Assert.True(Open(v => v.Normal.X > 0.9f && v.Position is { X: 1f, Y: < 1f }) < 0.75f);
        Assert.True(Open(v => v.Normal.Y > 0.9f && v.Position.Y > 4f) > 0.99f);
    }

    [Fact]
    public void APictureThatCannotBePaintedIsNamedInTheLog()
    {
        // The painter may log from another thread, hence a queue that allows it.
        var log = new ConcurrentQueue<string>();
        // Log.Sink is shared by everything in the process, so it is restored even when the test
        // fails.
        Action<LogLevel, string> before = Log.Sink;
        Log.Sink = (_, text) => log.Enqueue(text);
        try
        {
            var view = new View { Watched = true };
            view.PaintOnce("chart", 8, 8, static _ => throw new InvalidOperationException("no such land"));
            // The log line has to be written before IsPainting turns false, as the check below
            // reads the log right after the wait.
            SpinWait.SpinUntil(() => !view.IsPainting);
        }
        finally
        {
            Log.Sink = before;
        }
        Assert.Contains(log, static text => text.Contains("chart") && text.Contains("no such land"));
    }

    [Fact]
    public void EachPlacedModelHasMaterialsOfItsOwn()
    {
        using var world = new World(new WorldOptions { AssetFolder = Path.GetTempPath() });
        var paint = new Material("paint");
        Mesh mesh = Ball(new MeshBuilder());
        var model = new Model("plane") { Mesh = mesh, Material = paint, Parts = [new Model("flap") { Mesh = mesh, Material = paint }] };
        SceneObject first = model.Place(), second = model.Place();
        Material own = first.Get<MeshRenderer>()!.Material;
        // Parts that shared a material in the model share one copy within a placement, so one tint
        // colours the whole plane.
        Assert.Same(own, first.Find("flap")!.Get<MeshRenderer>()!.Material);
        own.Tint = Colour.Black;
        // The second placement keeps the default white, so a tint on one plane does not reach
        // another.
        Assert.Equal(Colour.White, second.Get<MeshRenderer>()!.Material.Tint);
    }

    /// <summary>
    /// The tips are rings of radius 0.01 instead of points, which leaves tiny faces there. Callers
    /// that look at face directions have to skip those.
    /// </summary>
    static Mesh Ball(MeshBuilder m, float x = 0f)
    {
        m.Loft([Ring.Round(1f, x, 0, 0.01f), Ring.Round(0.6f, x, 0, 0.8f), Ring.Round(-0.6f, x, 0, 0.8f), Ring.Round(-1f, x, 0, 0.01f)], 8, 12);
        return m.Build();
    }

    /// <summary>Text on a missile must not be upside down on either side.</summary>
    [Theory]
    [InlineData(1f)]
    [InlineData(-1f)]
    public void WhatIsPrintedOnALyingBodyReadsUprightFromBothSides(float side)
    {
        var body = new MeshBuilder { Sheet = 2f };
        body.Post(new(0f, 0f, -3f), new(0f, 0f, 3f), 1f, 1f, 16);
        // Keeps the vertices that face the given side. The limit on Normal.Z leaves out the end
        // caps, whose normals point along the body.
        Vertex[] wall = [.. body.Build().Vertices.Where(v => v.Normal.X * side > 0.9f && MathF.Abs(v.Normal.Z) < 0.1f)];
        // High is taken at the same end as low, so only height differs between them. Exact
        // equality works because both belong to one ring.
        Vertex low = wall.MinBy(static v => v.Position.Y), high = wall.Where(v => v.Position.Z == low.Position.Z).MaxBy(static v => v.Position.Y);
        Assert.True(high.Skin.Y > low.Skin.Y);
        // seen from the right side, the nose is on the right
        Vertex beside = wall.First(v => MathF.Abs(v.Position.Y - low.Position.Y) < 0.01f && v.Position.Z != low.Position.Z);
        // Skin.X must grow from the viewer's left to right. From +x that is towards +z and from -x
        // towards -z, so multiplying by side makes both cases positive.
        Assert.True((beside.Skin.X - low.Skin.X) * (beside.Position.Z - low.Position.Z) * side > 0f);
    }
}

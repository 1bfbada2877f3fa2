using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Engine.Noise;

namespace Saltwing.Game.Maps;

/// <summary>Small picture of the place of a mission, at the time of day of its battle. It is drawn from the land's height field.</summary>
public sealed class PlacePicture
{
    /// <summary>Widths in pixels: on a card, and on a screen of its own. The height is half the width.</summary>
    const int Small = 564, Large = 1568;

    /// <summary>Half the width of the view, in metres for each metre ahead.</summary>
    const float Slope = 0.62f;

    /// <summary>Share of the battle's haze, because a small picture has to be clear.</summary>
    const float Clear = 0.6f;

    /// <summary>Exposure above which the light counts as night, so that the picture shows stars.</summary>
    const float Night = 1.5f;

    /// <summary>Share of the picture's height above the horizon.</summary>
    const float SkyShare = 0.40f;

    const float Nearest = 90f, Farthest = 26000f, Stride = 0.0035f;

    /// <summary>Position of the camera: metres away from the place, metres above it, and least height above the ground.</summary>
    const float Away = 2700f, Above = 330f, LeastAir = 130f;

    /// <summary>Number of directions that are compared. The one with the best mountains in the background is taken.</summary>
    const int Sides = 24;

    readonly BattleMap map;
    readonly Mood mood;
    readonly TerrainSurface land;
    readonly Vector3 eye, ahead, right, sun;
    readonly LivePicture picture;

    /// <summary>Row of the horizon, counted from the top, and pixels for a metre at a distance of one metre.</summary>
    readonly float horizon, pixels;

    PlacePicture(LivePicture picture, BattleMap map, Vector2 at, int mission)
    {
        (this.picture, horizon, pixels) = (picture, SkyShare * picture.Height, picture.Width / (2f * Slope));
        (this.map, mood, land, sun) = (map, map.Mood, LandShaper.Shape(map.Land), map.Mood.SunDirection);
        ahead = Enumerable.Range(0, Sides).Select(static side => Space.Rotate(Space.Euler(0f, side * 360f / Sides, 0f), Vector3.UnitZ))
            .MaxBy(way => Beauty(at, way, mission));
        right = new Vector3(ahead.Z, 0f, -ahead.X);
        Vector3 place = new Vector3(at.X, 0f, at.Y) - ahead * Away;
        float ground = land.HighestIn(place.X - 400f, place.Z - 400f, place.X + 400f, place.Z + 400f);
        eye = place with { Y = MathF.Max(MathF.Max(land.HeightAt(at.X, at.Y), 0f) + Above, ground + LeastAir) };
    }

    /// <summary>Rates a direction: peaks behind the place and the sun at a side are good. The mission's number adds some variation, so that pictures of
    /// one land differ.</summary>
    float Beauty(Vector2 at, Vector3 way, int mission)
    {
        Vector3 from = new Vector3(at.X, 0f, at.Y) - way * Away, across = new(way.Z, 0f, -way.X);
        if (MathF.Max(MathF.Abs(from.X), MathF.Abs(from.Z)) > LandPlan.Half - 800f)
            return -1f;
        float peaks = 0f;
        for (float side = -0.45f; side <= 0.46f; side += 0.15f)
        {
            float most = 0f;
            for (float far = 2000f; far < 11000f; far += 220f)
                most = MathF.Max(most, (HeightAt(from + (way + across * side) * far) - 60f) / far);
            peaks += MathF.Min(most, 0.16f);
        }
        float towardsSun = Vector3.Dot(way, Space.Normal(sun with { Y = 0f }));
        return peaks + 0.22f * Step(-0.2f, 0.85f, towardsSun) * Step(1f, 0.93f, towardsSun) + 0.2f * Random(mission, (int)(way.X * 50f), 5);
    }

    /// <summary>Draws the place of a mission.</summary>
    /// <returns>address of the picture</returns>
    public static string Show(View view, Configs.GamestageData stage) =>
        Show(view, $"place-{stage.stageId}", stage.terrainName, Goal(stage.missionIndex) ?? Vector2.Zero, stage.missionIndex);

    /// <summary>Draws the middle of a land.</summary>
    public static string Show(View view, string terrain) => Show(view, $"place-{terrain}", terrain, Vector2.Zero, 0);

    /// <summary>Draws the middle of a land as a large picture.</summary>
    public static string ShowLarge(View view, string terrain) => Show(view, $"place-{terrain}-large", terrain, Vector2.Zero, 0, Large);

    static string Show(View view, string name, string terrain, Vector2 at, int mission, int width = Small)
    {
        if (BattleMaps.All.TryGetValue(terrain, out BattleMap? map))
            view.PaintOnce(name, width, width / 2, picture => new PlacePicture(picture, map, at, mission).Paint());
        return name;
    }

    /// <summary>Position of the first ground unit or ship that the mission is about.</summary>
    static Vector2? Goal(int mission)
    {
        foreach (Configs.MapStroyCombatData row in MapStroyCombatMgr.Instance.OfMission(mission))
        {
            if (row.placementMode == 0 && UnitFactoryMgr.Find((UnitSpecificType)row.unitSpecificType) is { Footing: not Footing.Air })
                return new Vector2(row.posX[0], row.posZ[0]);
        }
        return null;
    }

    void Paint() => Parallel.For(0, picture.Width, i =>
    {
        float side = (i * 2f / picture.Width - 1f) * Slope;
        int row = picture.Height;
        float before = 0f, heightBefore = HeightAt(eye);
        for (float way = Nearest; way < Farthest && row > 0; way += way * Stride)
        {
            float height = HeightAt(eye + (ahead + right * side) * way), rise = (height - heightBefore) / (way - before);
            int top = Math.Max(0, (int)(horizon + (eye.Y - height) / way * pixels));
            for (; row > top; row--)
            {
                // in cliffs and near hills one step covers many rows, each of which gets a position of its own
                float there = Math.Clamp((eye.Y - heightBefore + rise * before) / ((row - 0.5f - horizon) / pixels + rise), before, way);
                Vector3 point = (eye + (ahead + right * side) * there) with { Y = heightBefore + rise * (there - before) };
                picture.Pixels[(row - 1) * picture.Width + i] = Develop(Through(Ground(point), point));
            }
            (before, heightBefore) = (way, height);
        }
        for (; row > 0; row--)
            picture.Pixels[(row - 1) * picture.Width + i] = Develop(Sky(Space.Normal(ahead + right * side + Vector3.UnitY * ((horizon - row) / pixels))));
    });

    /// <summary>Height of the visible surface: the land, or the sea above it.</summary>
    float HeightAt(Vector3 at) => map.Land.Sea ? MathF.Max(Floor(at), 0f) : Floor(at);

    /// <summary>Height of the land and the sea floor. Beyond the map it is that of an open sea or a plain.</summary>
    float Floor(Vector3 at) => MathF.Abs(at.X) < LandPlan.Half && MathF.Abs(at.Z) < LandPlan.Half ? land.HeightAt(at.X, at.Z) : map.Land.Sea ? -60f : 20f;

    Vector3 Ground(Vector3 at)
    {
        const float Surf = 0.3f;
        return map.Land.Sea && Floor(at) is <= Surf and var floor ? Water(at, -floor) : Land(at);
    }

    Vector3 Land(Vector3 at)
    {
        float step = 14f + (at - eye).Length() * 0.006f;
        float riseX = (HeightAt(at + Vector3.UnitX * step) - HeightAt(at - Vector3.UnitX * step)) / (2f * step);
        float riseZ = (HeightAt(at + Vector3.UnitZ * step) - HeightAt(at - Vector3.UnitZ * step)) / (2f * step);
        // details smaller than a pixel would only be noise
        float rough = MathF.Exp(-(at - eye).Length() / 2500f);
        float slope = MathF.Sqrt(riseX * riseX + riseZ * riseZ), fine = 0.5f + (Layers(at.X / 90f, at.Z / 90f, 4, 61) - 0.5f) * rough,
            broad = Layers(at.X / 700f, at.Z / 700f, 3, 62);
        LandColours c = map.Colours;
        Vector3 rock = Vector3.Lerp(c.DarkRock, c.LightRock, Smooth.Clamp01(fine * 1.5f - 0.25f)), sand = Vector3.Lerp(c.DarkSand, c.LightSand, fine);
        Vector3 paint = Vector3.Lerp(c.DarkGrass, c.LightGrass, Smooth.Clamp01(broad * 1.6f - 0.35f + fine * 0.4f));
        float wood = Step(0.44f, 0.56f, Layers(at.X / 520f, at.Z / 520f, 4, 63) + 0.1f * c.Woods - 0.06f) * Step(0.7f, 0.45f, slope) * Step(8f, 16f, at.Y)
            * Step(520f, 380f, at.Y) * c.Woods;
        paint = Vector3.Lerp(paint, Vector3.Lerp(c.DarkWood, c.LightWood, fine), wood * 0.93f);
        paint = Vector3.Lerp(paint, rock, Step(0.55f, 0.95f, slope + (fine - 0.5f) * 0.4f));
        paint = Vector3.Lerp(sand, paint, Step(5f, 9.5f, at.Y + fine * 5f));
        // leaves and rocks get random normals
        Vector3 normal = Space.Normal(new Vector3(-riseX + (fine - 0.5f) * 0.7f, 1f, -riseZ + (broad - 0.5f) * 0.5f * rough));
        Vector3 ambient = Vector3.Lerp(mood.Horizon, mood.Zenith, 0.5f + 0.3f * normal.Y) * (0.75f * (0.5f + 0.5f * normal.Y));
        return paint * (mood.Sun * (MathF.Max(Vector3.Dot(normal, sun), 0f) * Sunny(at)) + ambient);
    }

    float Sunny(Vector3 at)
    {
        float lit = 1f;
        for (float way = 60f; way < 4000f && lit > 0f; way *= 1.35f)
        {
            Vector3 there = at + sun * way;
            lit = MathF.Min(lit, Smooth.Clamp01(0.5f - (HeightAt(there) - there.Y) / (way * 0.06f)));
        }
        return lit;
    }

    Vector3 Water(Vector3 at, float depth)
    {
        float waves = Layers(at.X / 26f, at.Z / 60f, 3, 71) - 0.5f, swell = Layers(at.X / 260f, at.Z / 420f, 3, 72) - 0.5f;
        Vector3 v = Space.Normal(at - eye);
        Vector3 normal = Space.Normal(new Vector3((waves * 0.5f + swell * 0.2f) * mood.Wind * 0.35f, 1f, (swell * 0.4f - waves * 0.3f) * mood.Wind * 0.35f));
        float mirror = 0.03f + 0.9f * MathF.Pow(1f - MathF.Max(Vector3.Dot(normal, -v), 0f), 5f);
        Vector3 back = Vector3.Reflect(v, normal), between = Space.Normal(sun - v);
        Vector3 body = Vector3.Lerp(mood.DeepSea, mood.ShallowSea, MathF.Exp(-depth * 0.11f)) * (0.85f + swell);
        float glitter = MathF.Pow(MathF.Max(Vector3.Dot(between, normal), 0f), 260f) * (0.6f + waves * 2.2f);
        Vector3 seen = Vector3.Lerp(body, Sky(back with { Y = MathF.Abs(back.Y) + 0.03f }, disc: 0f), mirror) + mood.Sun * (MathF.Max(glitter, 0f) * 1.1f);
        float surf = Step(2.2f, 0.4f, depth) * Step(0.45f, 0.6f, waves + 0.5f);
        return Vector3.Lerp(seen, mood.Sun * 0.3f + mood.Horizon * 0.4f, surf * 0.7f);
    }

    /// <param name="disc">brightness of the sun's disc; 0 for reflections in water, where waves break it up</param>
    Vector3 Sky(Vector3 look, float disc = 4f)
    {
        float height = MathF.Max(look.Y, 0f), sunward = MathF.Max(Vector3.Dot(look, sun), 0f);
        Vector3 far = HazeTowards(look);
        Vector3 light = Vector3.Lerp(Vector3.Lerp(mood.Horizon, mood.Zenith, 1f - MathF.Exp(-height * 3.6f)), far, MathF.Exp(-height * 9f));
        light += mood.Sun * (MathF.Pow(sunward, 6f) * 0.035f + MathF.Pow(sunward, 48f) * 0.09f + MathF.Pow(sunward, 400f) * 0.25f
            + disc * Step(0.99962f, 0.99972f, sunward));
        if (mood.Exposure > Night && Random((int)(look.X * 520f), (int)(look.Y * 520f), (int)(look.Z * 520f)) > 0.9985f)
            light += new Vector3(0.5f * Step(0.02f, 0.2f, height));
        // clouds lie on a plane, so that they become denser towards the horizon
        Vector2 floor = new Vector2(look.X, look.Z) / (height + 0.09f);
        float heaps = Layers(floor.X * 0.9f + mood.CloudSeed, floor.Y * 0.9f, 5, 81);
        float beside = Layers((floor.X + sun.X * 0.25f) * 0.9f + mood.CloudSeed, (floor.Y + sun.Z * 0.25f) * 0.9f, 5, 81);
        float cover = Step(0.80f - mood.CloudCover * 0.62f, 0.98f - mood.CloudCover * 0.62f, heaps);
        Vector3 cloud = mood.Sun * Math.Clamp(0.30f + (heaps - beside) * 2.6f + MathF.Pow(sunward, 8f) * 0.4f, 0.06f, 0.8f) + mood.CloudShade * 0.7f;
        return Vector3.Lerp(light, Vector3.Lerp(far, cloud, Step(0f, 0.16f, height)), cover * 0.92f * Step(0.005f, 0.05f, height));
    }

    Vector3 HazeTowards(Vector3 look)
    {
        float sunward = MathF.Max(Vector3.Dot(look, sun), 0f);
        return Vector3.Lerp(mood.Haze, mood.SunHaze, MathF.Pow(sunward, 4f) * 0.9f);
    }

    Vector3 Through(Vector3 light, Vector3 at)
    {
        Vector3 way = at - eye;
        float distance = way.Length();
        return Vector3.Lerp(light, HazeTowards(way / distance), 1f - MathF.Exp(-distance * mood.HazeDensity * Clear));
    }

    uint Develop(Vector3 light)
    {
        Vector3 seen = Vector3.SquareRoot(Vector3.One
            - new Vector3(MathF.Exp(-light.X * mood.Exposure), MathF.Exp(-light.Y * mood.Exposure), MathF.Exp(-light.Z * mood.Exposure)));
        float grey = Vector3.Dot(seen, new Vector3(0.3f, 0.59f, 0.11f));
        seen = Vector3.Clamp(Vector3.Lerp(new Vector3(grey), seen, mood.Saturation), Vector3.Zero, Vector3.One);
        return 0xFF000000u | (uint)(255f * seen.Z) << 16 | (uint)(255f * seen.Y) << 8 | (uint)(255f * seen.X);
    }
}

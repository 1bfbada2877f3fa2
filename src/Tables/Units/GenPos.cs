/*
 * Chooses start positions for the player and for enemy planes from the GenPos config, which
 * LoadTableData reads into spawn points, player areas and AI rules. The player gets a random
 * offset around the centre of the terrain's area. An enemy plane gets a spawn point beyond a given
 * distance from the player, plus a random offset from its rule. Both kinds of offset come from
 * GenPosMgr.Around. Missing areas or rules are logged and answered with a fallback, so the table
 * must be loaded before positions are requested.
 */
using System.Globalization;
using System.Numerics;
using System.Text.Json;

namespace Saltwing.Tables;

/// <summary>Start area of the player on a terrain.</summary>
public class GenPlayerPosInfo
{
    public Vector3 center;
    public float minRadius;
    public float maxRadius;
    public Quaternion rotation = Quaternion.Identity;

    /// <summary>
    /// The offset is horizontal, so the height is that of center.
    /// </summary>
    public Vector3 RandomPosition(Random random) => center + GenPosMgr.Around(random, minRadius, maxRadius, false);
}

/// <summary>Start positions of enemy planes around the player.</summary>
public class GenAiPosInfo
{
    /// <summary>least distance of the spawn points that are used</summary>
    public float pointDistance;
    public float minRadius;
    public float maxRadius;
    /// <summary>
    /// Sends the planes with index 3, 6, 9 and so on to the second nearest suitable point instead
    /// of the nearest.
    /// </summary>
    public bool everyThirdFarther;
    public bool inSphere;

    /// <summary>Not called by the game.</summary>
    public Vector3 PositionAround(GenPosMgr points, Vector3 center, int index) => Position(points, center, pointDistance, index);

    /// <summary>
    /// Takes the distance from the caller, which may differ from pointDistance; the radii and flags
    /// still come from this rule.
    /// </summary>
    public Vector3 Position(GenPosMgr points, Vector3 center, float distance, int index)
    {
        // Index 0 needs its own check because 0 % 3 is also 0; without it the first plane would
        // start farther away too.
        int rank = everyThirdFarther && index > 0 && index % 3 == 0 ? 1 : 0;
        // The offset is added after the point is chosen, so a plane can end up nearer to center
        // than distance, by up to maxRadius.
        return points.PointBeyond(center, distance, rank) + GenPosMgr.Around(points.Random, minRadius, maxRadius, inSphere);
    }
}

public class GenPosMgr : OldDataMgrSlt<GenPosMgr>
{
    const string AreaPrefix = "Player_";
    const string AiRule = "AI";

    public List<Vector3> spawnPoints = [];
    public Dictionary<string, GenPlayerPosInfo> playerPosInfos = [];
    public Dictionary<string, GenAiPosInfo> aiPosInfos = [];

    internal Random Random => Set.Random;

    /// <summary>
    /// Each call draws a new position, while GetPlayerSpawnRot returns the fixed rotation of the
    /// same area.
    /// </summary>
    public Vector3 GetPlayerSpawnPos(GameModes mode, TerrainNames terrain)
    {
        if (GetPlayerInfo(mode, terrain) is { } area)
            return area.RandomPosition(Random);
        Set.LogError($"no start area for {mode} on {terrain}");
        return FirstPoint();
    }

    public Quaternion GetPlayerSpawnRot(GameModes mode, TerrainNames terrain)
    {
        if (GetPlayerInfo(mode, terrain) is { } area)
            return area.rotation;
        Set.LogError($"no start area for {mode} on {terrain}");
        return Quaternion.Identity;
    }

    /// <summary>Start position for an enemy plane by its index, away from the player.</summary>
    public Vector3 GetAiSpawnPos(GameModes mode, int index) =>
        GetAiSpawnPosAt(mode, GetAiInfo(mode)?.pointDistance ?? 0, index);

    /// <summary>
    /// The distance applies around the player's position at the time of the call. Without a rule
    /// the result is any spawn point, however near the player.
    /// </summary>
    public Vector3 GetAiSpawnPosAt(GameModes mode, float distance, int index)
    {
        if (GetAiInfo(mode) is { } rule)
            return rule.Position(this, Set.Player.Position, distance, index);
        Set.LogError($"no rule for enemy planes in {mode}");
        return RandomPoint();
    }

    public GenPlayerPosInfo? GetPlayerInfo(string key) => playerPosInfos.GetValueOrDefault(key);

    /// <summary>
    /// The key depends on the terrain alone, so all modes share its area; mode appears in the
    /// callers' error messages.
    /// </summary>
    public GenPlayerPosInfo? GetPlayerInfo(GameModes mode, TerrainNames terrain) => GetPlayerInfo(AreaPrefix + terrain);

    public GenAiPosInfo? GetAiInfo(string key) => aiPosInfos.GetValueOrDefault(key);

    /// <summary>
    /// One rule, stored under the key AI, serves every mode.
    /// </summary>
    public GenAiPosInfo? GetAiInfo(GameModes mode) => GetAiInfo(AiRule);

    /// <summary>All spawn points beyond a distance, nearest first.</summary>
    public List<Vector3> PointsBeyond(Vector3 center, float distance) =>
        [.. spawnPoints.Where(point => Vector3.DistanceSquared(point, center) > distance * distance)
            .OrderBy(point => Vector3.DistanceSquared(point, center))];

    /// <summary>
    /// Rank 0 is the nearest point beyond the distance, 1 the next.
    /// </summary>
    public Vector3 PointBeyond(Vector3 center, float distance, int rank)
    {
        List<Vector3> points = PointsBeyond(center, distance);
        // A rank past the end takes the farthest point: with one point left, rank 1 becomes index
        // 0. If no point is far enough, the first of the table is used regardless of distance.
        return points.Count == 0 ? FirstPoint() : points[Math.Min(rank, points.Count - 1)];
    }

    /// <summary>
    /// First in the order of the config; without spawn points the result is the zero vector.
    /// </summary>
    public Vector3 FirstPoint() => spawnPoints.Count > 0 ? spawnPoints[0] : default;

    public Vector3 RandomPoint() => spawnPoints.Count > 0 ? spawnPoints[Random.Next(spawnPoints.Count)] : default;

    // The following three methods are not called by the game.

    public Vector3 NearestPointBeyond(Vector3 center, float distance) => PointBeyond(center, distance, 0);

    public Vector3 SecondPointBeyond(Vector3 center, float distance) => PointBeyond(center, distance, 1);

    /// <summary>Returns random points. None is repeated before all have been used.</summary>
    public List<Vector3> RandomPoints(int count)
    {
        // Shuffles a copy, because FirstPoint relies on the order of spawnPoints.
        Vector3[] mixed = [.. spawnPoints];
        Random.Shuffle(mixed);
        List<Vector3> picked = [.. mixed.Take(count)];
        // Asking for 5 of 3 points gives the 3 in mixed order and then 2 random repeats. Without
        // any points the list stays empty instead of being filled with zero vectors.
        while (picked.Count < count && mixed.Length > 0)
            picked.Add(RandomPoint());
        return picked;
    }

    protected override void LoadTableData()
    {
        // New collections replace the old ones, so loading again leaves no entries from the
        // previous load.
        spawnPoints = [];
        playerPosInfos = [];
        aiPosInfos = [];
        using JsonDocument document = JsonDocument.Parse(CfgDataReader.ReadConfig(Set, "GenPos"));
        JsonElement root = document.RootElement;
        // Each section is optional and leaves its collection empty when absent. The names of the
        // points are ignored, but their order is kept.
        if (root.TryGetProperty("points", out JsonElement points))
            spawnPoints.AddRange(points.EnumerateObject().Select(point => Cells.ParseVector3(point.Value.ToString())));
        if (root.TryGetProperty("playerAreas", out JsonElement areas))
        {
            // Assigning by key lets a later area of the same name replace the earlier one, where
            // Add would throw.
            foreach (JsonProperty area in areas.EnumerateObject())
                playerPosInfos[area.Name] = Area(area.Value);
        }
        if (root.TryGetProperty("aiRules", out JsonElement rules))
        {
            foreach (JsonProperty rule in rules.EnumerateObject())
                aiPosInfos[rule.Name] = Rule(rule.Value);
        }
    }

    static GenPlayerPosInfo Area(JsonElement area)
    {
        // The config has degrees and the quaternion needs radians: 90 becomes about 1.571.
        Vector3 angles = Cells.ParseVector3(area.GetProperty("rotation").ToString()) * (MathF.PI / 180);
        // Yaw turns about Y, pitch about X and roll about Z, hence the order Y, X, Z in the call
        // below.
        return new()
        {
            center = Cells.ParseVector3(area.GetProperty("center").ToString()),
            minRadius = Number(area, "minRadius"),
            maxRadius = Number(area, "maxRadius"),
            rotation = Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z),
        };
    }

    /// <summary>
    /// Flags are written as numbers, and only 1 switches them on. All five keys are required, since
    /// Number throws on a missing one.
    /// </summary>
    static GenAiPosInfo Rule(JsonElement rule) => new()
    {
        pointDistance = Number(rule, "pointDistance"),
        minRadius = Number(rule, "minRadius"),
        maxRadius = Number(rule, "maxRadius"),
        everyThirdFarther = Number(rule, "everyThirdFarther") == 1,
        inSphere = Number(rule, "inSphere") == 1,
    };

    /// <summary>
    /// Going through text accepts both 2.5 and "2.5", and the invariant culture keeps the point a
    /// decimal separator on every system.
    /// </summary>
    static float Number(JsonElement row, string key) => float.Parse(row.GetProperty(key).ToString(), CultureInfo.InvariantCulture);

    /// <summary>Random offset between two radii, horizontal or in all directions.</summary>
    internal static Vector3 Around(Random random, float minRadius, float maxRadius, bool inSphere)
    {
        // Spread evenly over the radius, not the area, so positions are denser towards the inner
        // edge.
        float radius = minRadius + random.NextSingle() * (maxRadius - minRadius);
        float y = inSphere ? random.NextSingle() * 2 - 1 : 0;
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        // Shrinks the horizontal part so that the direction has length 1: y = 0.6 gives 0.8, as
        // 0.36 + 0.64 = 1. With y = 0 it is 1 and the offset stays horizontal.
        float level = MathF.Sqrt(1 - y * y);
        return new Vector3(cos * level, y, sin * level) * radius;
    }
}

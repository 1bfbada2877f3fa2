/*
 * Shows one unit on an island map, with a camera that follows a timetable. Open splits the name
 * into kind, grade and time of day, and Build furnishes the battlefield before it creates the
 * unit, then gives the camera a Walk. From then on Walk does the work in each update: it circles
 * the unit, opens its weak points once, and finally destroys it.
 */
using System.Globalization;
using System.Numerics;
using Saltwing.Battle;
using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.Maps;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>
/// A single unit as battles create it, in its usual place: "unit-WarShip-1", or "unit-WarShip-1-dusk" for the evening. The camera circles it, moves away and
/// comes back; then the unit is destroyed, to show what remains.
/// </summary>
static class UnitStage
{
    const string Prefix = "unit-", Evening = "-dusk";

    const float Away = 8f, Back = 12f, Death = 16f, Weak = 4f;

    static readonly Vector3 place = new(-4000f, 0f, 3000f), ground = new(-1050f, 0f, -4750f);

    public static string Names => string.Join(", ", UnitFactoryMgr.Ordered.Select(kind => Prefix + kind.Kind));

    public static bool Open(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal))
            return false;
        bool dusk = name.EndsWith(Evening, StringComparison.Ordinal);
        // "unit-WarShip-1-dusk" becomes "WarShip-1" here, and then the words "WarShip" and "1".
        string[] words = name[Prefix.Length..].Replace(Evening, "").Split('-');
        if (!Enum.TryParse(words[0], true, out UnitSpecificType kind) || UnitFactoryMgr.Find(kind) is not { } found)
            return false;
        // Without a second word the grade is 1; one that is not a number throws instead of
        // returning false.
        Build(found, words.Length > 1 ? int.Parse(words[1], CultureInfo.InvariantCulture) : 1, BattleMaps.All[dusk ? "Map_Islanddusk" : "Map_Islandday"]);
        return true;
    }

    static void Build(UnitKind kind, int grade, BattleMap map)
    {
        _ = new GameSession(World.Current);
        TerrainScenes.Place(map);
        SceneObject managers = Battlefield.Furnish();
        managers.Add<BurstShow>();
        managers.Add<FallShow>();
        managers.Add<PulseShow>();
        bool hold = kind.Kind == UnitSpecificType.StrongholdPvp;
        Vector3 at = kind.Footing == Footing.Land || hold ? ground : place;
        if (hold)
            at.Y = Ground.HeightAt(at.X, at.Z);
        else if (kind is { Footing: Footing.Air, Kind: not UnitSpecificType.Submarine })
            at.Y = 500f;
        if (kind.Kind == UnitSpecificType.Submarine)
            at.Y = 45f;
        var order = new UnitCreateInfo
        {
            specificType = kind.Kind, grade = grade, code = "1015", position = at, rotation = Space.Euler(0f, -60f, 0f), doAttack = false,
            body = hold ? FightConst.PATH_STRONGHOLD_B : null,
        };
        SceneObject unit = UnitsCreator.CreateUnit(order) ?? throw new InvalidOperationException($"there is no {kind.Kind} {grade}");
        if (unit.Get<PlaneAICtrl>() is { } pilot)
            pilot.Enabled = false;
        new SceneObject("Camera").Add(new Camera { FieldOfView = 45f }).Object.Add(new Walk(unit, SizeOf(unit)));
    }

    /// <summary>
    /// Gives the radius around the unit that holds its colliders, at least 12. A box whose centre
    /// is 30 away and whose scaled diagonal is 20 needs 30 + 10 = 40.
    /// </summary>
    static float SizeOf(SceneObject unit)
    {
        float size = 12f;
        var boxes = new List<Collider>();
        unit.Collect(boxes);
        foreach (Collider box in boxes)
            size = MathF.Max(size, (box.Object.ToWorld(box.Centre) - unit.Position).Length() + (box.Size * box.Object.Scale).Length() / 2f);
        return size;
    }

    sealed class Walk(SceneObject unit, float size) : Component
    {
        readonly SceneObject? looks = unit.GetBelow<Remains>()?.Object;

        /// <summary>
        /// Keeps the last known position, so that the camera still has a centre once the looks are
        /// gone.
        /// </summary>
        Vector3 middle = unit.Position;

        bool opened;

        /// <summary>Opens the weak points of units that are destroyed piece by piece.</summary>
        void Open()
        {
            opened = true;
            switch (unit.Get<UnitWrap>()!.unitAction)
            {
                case BossPlaneUnitAction boat:
                    foreach (int wave in (ReadOnlySpan<int>)[11501, 11502, 11503])
                        boat.SetWeakness(wave);
                    break;
                case SubmarineUnitAction boat:
                    // Whole-number division puts the six points in three pairs, at 28 to either
                    // side: Z is 100, 10 and -80.
                    boat.SetWeakness([.. Enumerable.Range(0, 6).Select(i => new Vector3(i % 2 == 0 ? 28f : -28f, -13f, 100f - i / 2 * 90f))]);
                    break;
            }
        }

        protected override void OnUpdate()
        {
            if (!opened && Clock.Time > Weak)
                Open();
            // Distance in multiples of the size: 12 between seconds 8 and 12, 2 after second 16,
            // otherwise 1.55. The turn of 45 degrees a second makes a full circle in 8 seconds.
            float time = (float)Clock.Time, far = time is > Away and < Back ? 12f : time > Death ? 2f : 1.55f;
            float turn = 220f + 45f * time;
            // Repeats the blow in each update until the unit counts as died, and checks first that
            // it still exists.
            if (time > Death && unit.Exists() && unit.Get<UnitWrap>() is { IsDied: false } alive)
                alive.Damage("", 1e6f, DamageSource.Unknown, fromPlayer: false);
            if (looks.Exists())
                middle = looks.Position;
            Vector3 eye = middle + Space.Rotate(Space.Euler(0f, turn, 0f), new Vector3(0f, 0.32f, 1f)) * (size * far);
            // Keeps the eye at least 4 above the ground, where a hill would otherwise cover it.
            eye.Y = MathF.Max(eye.Y, Ground.HeightAt(eye.X, eye.Z) + 4f);
            Object.SetPose(eye, Space.Look(middle + Vector3.UnitY * (size * 0.05f) - eye));
        }
    }
}

/*
 * Holds the scenes for the special weapons in one table, which Of reads by weapon type. A scene
 * consists of enemies, an optional ship, a function for the plane's own movement, and shots with
 * their times and curves. The small functions at the end compute the middle point of a curve, so
 * that most entries name just the target, the start and the victim. The scenes are created once
 * and shared, so whoever plays one must keep its changing state elsewhere. SpecialFilm repeats
 * after six seconds, and each shot has to end before that.
 */
namespace Saltwing.Game;

/// <summary>A short scene for each special weapon. The plane flies along z, and its enemies fly with it.
/// The scene is about four units wide and two high.</summary>
public sealed record SpecialScript
{
    public enum Flyer { Missile, Rocket, Round, Drone, Flare, Tank, Pulse }

    /// <summary>A projectile that flies along a curve.</summary>
    /// <param name="Start">seconds</param>
    /// <param name="Hits">index of the enemy that it destroys, or one of the constants below</param>
    public readonly record struct Shot(float Start, Vector3 From, Vector3 Past, Vector3 To, int Hits = Nobody, Flyer What = Flyer.Missile,
        float Seconds = 1.2f);

    /// <summary>
    /// Negative, so that they can't be mistaken for an index into Enemies. Nobody ends a shot
    /// without an explosion, Decoy explodes but leaves the enemies alone, and Everybody hides them
    /// all.
    /// </summary>
    public const int Nobody = -1, Everybody = -2, Decoy = -3;

    /// <summary>
    /// These fields must stay above the table. Static fields are initialized in the order of the
    /// text, and the table reads them while it is built.
    /// </summary>
    static readonly Vector3 home = new(0f, 0f, -1.3f), middle = new(0f, 0.1f, 0.5f);

    /// <summary>
    /// The index here is the victim's number only where a scene takes over the whole array. A scene
    /// with flight[0] and flight[3] counts them as 0 and 1.
    /// </summary>
    static readonly Vector3[] flight = [new(0.3f, 0.35f, 1f), new(-0.3f, 0.1f, 1.5f), new(0.3f, -0.2f, 1f), new(-0.3f, -0.45f, 1.5f)];

    /// <summary>
    /// Several numbers depend on each other and must be changed together. In ChainMis the first
    /// missile arrives at 0.6 + 1.2 = 1.8 seconds, when the second starts from the enemy just hit;
    /// the others follow every 0.6 seconds, which is also their flight time. In OilEquipment the
    /// plane has moved 0.2 * 1.8 = 0.36 along z when the tanks drop, so they start at that offset.
    /// In Hover the turn lasts from 1.2 to 2.2 seconds, before the shot at 2.6 flies backwards. In
    /// AntiInvisibleEquipment the enemies appear at 1.2, when the pulse ends.
    /// </summary>
    static readonly Dictionary<SpecialWeaponType, SpecialScript> all = new()
    {
        [SpecialWeaponType.MulLockMis] = new() { Enemies = flight, Shots = [.. flight.Select(static (foe, i) => To(foe, 1f, i))] },
        [SpecialWeaponType.AddMissile] = new() { Enemies = flight, Shots = [.. flight.Select(static (foe, i) => To(foe, 0.6f + 0.9f * i, i))] },
        [SpecialWeaponType.MulFireMis] = new() { Enemies = [flight[0]],
            Shots = [.. Enumerable.Range(0, 4).Select(static i => To(flight[0], 0.8f + 0.35f * i, i == 3 ? 0 : Decoy))] },
        [SpecialWeaponType.RangeDmgMis] = new()
        {
            Enemies = [.. flight.Select(static foe => Vector3.Lerp(foe, new Vector3(0f, 0f, 1.2f), 0.35f))],
            Shots = [To(new Vector3(0f, 0f, 1.2f), 1f, Everybody)],
        },
        [SpecialWeaponType.ChainMis] = new()
        {
            Enemies = flight,
            Shots = [To(flight[0], 0.6f, 0),
                .. Enumerable.Range(1, 3).Select(static i =>
                    new Shot(1.8f + 0.6f * (i - 1), flight[i - 1], Between(flight[i - 1], flight[i]), flight[i], i, Seconds: 0.6f))],
        },
        [SpecialWeaponType.SpeCan] = new()
        {
            Enemies = [new(0f, 0f, 1.4f)],
            Shots = [.. Enumerable.Range(0, 24).Select(static i =>
                    Straight(0.8f + 0.07f * i, home + new Vector3(0f, i % 2 * 0.12f - 0.06f, 0.1f), new Vector3(0f, 0f, 1.4f), i == 23 ? 0 : Nobody,
                        Flyer.Round, 0.45f))],
        },
        [SpecialWeaponType.RocketShell] = new()
        {
            Ship = new Vector3(0f, -0.75f, 1.3f),
            Shots = [.. Enumerable.Range(0, 6).Select(static i =>
                Straight(0.8f + 0.2f * i, home, new Vector3(0f, -0.7f, 1.1f + 0.08f * i), Decoy, Flyer.Rocket, 0.9f))],
        },
        [SpecialWeaponType.SpecialUAV] = new()
        {
            Enemies = [flight[1]],
            Shots = [new(0.6f, home, new Vector3(0f, 1.2f, 0.2f), flight[1], 0, Flyer.Drone, 2.8f)],
        },
        [SpecialWeaponType.AntiInvisibleMis] = new() { Enemies = [flight[0]], SeenAfter = 1.4f, Shots = [To(flight[0], 1.4f, 0)] },
        [SpecialWeaponType.AntiInvisibleEquipment] = new()
        {
            Enemies = [flight[0], flight[3]], SeenAfter = 1.2f,
            Shots = [Straight(1f, home, home, Nobody, Flyer.Pulse, 0.2f), To(flight[0], 2.4f, 0), To(flight[3], 2.8f, 1)],
        },
        [SpecialWeaponType.FlameMis] = new()
        {
            Own = static _ => (middle, 0f),
            Shots =
            [
                .. Enumerable.Range(0, 5).Select(static i =>
                        new Shot(0.9f + 0.12f * i, middle, middle + new Vector3(0f, -0.1f, -0.5f), new Vector3(0.2f * i - 0.4f, -0.55f - 0.06f * i, -0.7f),
                            What: Flyer.Flare, Seconds: 2f)),
                new(0.4f, new Vector3(0f, 0.2f, -2f), new Vector3(0f, 0.1f, -0.5f), new Vector3(0f, -0.6f, -0.65f), Decoy, Seconds: 2f),
            ],
        },
        [SpecialWeaponType.MisJaming] = new()
        {
            Own = static _ => (middle, 0f),
            Shots =
            [
                Straight(1.4f, middle, middle, Nobody, Flyer.Pulse, 0.2f),
                .. Enumerable.Range(0, 3).Select(static i =>
                        new Shot(0.5f + 0.1f * i, new Vector3(0.4f * i - 0.4f, 0.5f - 0.5f * i, -2f), middle,
                            new Vector3(1.6f * i - 1.6f, 1.2f - 1.2f * i, 1.6f), Seconds: 2.6f)),
            ],
        },
        [SpecialWeaponType.UpSpeedInvisible] = new()
        {
            Own = static _ => (middle, 0f), Hides = true,
            Shots = [new(2.8f, new Vector3(0f, 0.1f, -2f), new Vector3(0f, 0.3f, 0f), new Vector3(0f, 0.9f, 2.2f), Seconds: 2.4f)],
        },
        [SpecialWeaponType.Hover] = new()
        {
            Enemies = [new(0f, 0.2f, -1.5f)],
            Own = static time => (Vector3.Lerp(new Vector3(0f, 0f, -1f), middle, Smooth.Clamp01(time)), 180f * Smooth.Clamp01(time - 1.2f)),
            Shots = [new(2.6f, middle, new Vector3(0f, 0.3f, -0.5f), new Vector3(0f, 0.2f, -1.5f), 0)],
        },
        [SpecialWeaponType.OilEquipment] = new()
        {
            Own = static time => (home + Vector3.UnitZ * (0.2f * time + MathF.Max(0f, time - 2f) * MathF.Max(0f, time - 2f) * 0.5f), 0f),
            Shots = [.. ((float[])[-0.12f, 0.12f]).Select(static side =>
                new Shot(1.8f, home + new Vector3(side, 0f, 0.36f), home + new Vector3(side, -0.1f, 0.5f), home + new Vector3(side * 3f, -1.1f, 0.2f),
                    What: Flyer.Tank, Seconds: 1.8f))],
        },
    };

    /// <summary>
    /// Positions relative to the scene. Shot.Hits is an index into this array, so a new order here
    /// needs new numbers in the shots.
    /// </summary>
    public Vector3[] Enemies { get; init; } = [];

    /// <summary>
    /// Null in scenes without a ship. It is not one of the enemies, so shots at it use Decoy and it
    /// stays visible.
    /// </summary>
    public Vector3? Ship { get; init; }

    /// <summary>
    /// Often one victim takes several shots, and the last one destroys it: in SpeCan rounds 0 to 22
    /// hit nobody, and round 23 removes enemy 0.
    /// </summary>
    public Shot[] Shots { get; init; } = [];

    /// <summary>Position and rotation of the plane after a time in seconds.</summary>
    public Func<float, (Vector3 Place, float Turn)> Own { get; init; } = static _ => (home, 0f);

    /// <summary>Whether the plane itself becomes invisible.</summary>
    public bool Hides { get; init; }

    /// <summary>Seconds until the enemies can be seen.</summary>
    public float SeenAfter { get; init; }

    /// <summary>
    /// Throws KeyNotFoundException for a type without a scene.
    /// </summary>
    public static SpecialScript Of(SpecialWeaponType type) => all[type];

    /// <summary>
    /// The midpoint, raised by 0.15, so that the curve has a slight arch.
    /// </summary>
    static Vector3 Between(Vector3 one, Vector3 other) => (one + other) / 2f + new Vector3(0f, 0.15f, 0f);

    /// <summary>
    /// Moves the middle point further to the enemy's own side, so that missiles fan out before they
    /// close in. For flight[0] it goes from (0.15, 0.325, -0.15) to (0.45, 0.605, -0.15).
    /// </summary>
    static Shot To(Vector3 enemy, float start, int hits) => new(start, home, Between(home, enemy) + new Vector3(enemy.X, enemy.Y * 0.8f, 0f), enemy, hits);

    /// <summary>
    /// With the middle point exactly halfway, the curve becomes a line flown at constant speed. If
    /// both ends are equal, the shot stands still, as the pulses do.
    /// </summary>
    static Shot Straight(float start, Vector3 from, Vector3 to, int hits, Flyer what, float seconds) =>
        new(start, from, (from + to) / 2f, to, hits, what, seconds);
}

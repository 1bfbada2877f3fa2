/*
 * Draws a ring of ribbon pieces that follows the ground around a stronghold. OnStarted works out
 * the corner points once and only then registers with World.View, because Add reads those points
 * when the view asks for specks. Add redraws the split between the two colours from the
 * stronghold's present health, and OnDisabled takes the ring out of the view.
 */
namespace Saltwing.Game;

/// <summary>Ring on the ground around a stronghold. The part in the player's colour shows how much of the stronghold he has taken.</summary>
public sealed class HoldRing : Component, ISpeckSource
{
    const int Pieces = 90;

    const float AboveTrees = 22f, Thick = 3.5f, Cover = 0.8f;

    static readonly Vector3 theirs = new(1.1f, 0.12f, 0.06f), ours = new(0.12f, 0.95f, 0.75f);

    Vector3[] knots = [];

    public required StrongholdUnitAction Place { get; init; }

    public void Add(List<Speck> specks, Camera camera)
    {
        if (Place.unitProperty.Hp <= 0f || !camera.SeesLayer(Object.Layer))
            return;
        // With 75 % of the health left, taken is 22.5, so pieces 0 to 22 get the player's colour.
        float taken = (1f - Place.HpPercent()) * Pieces;
        for (int i = 0; i < Pieces; i++)
        {
            specks.Add(new Speck
            {
                Shape = SpeckShape.Ribbon, Position = knots[i], Way = knots[i + 1] - knots[i], Size = Thick, EndSize = Thick,
                Colour = i < taken ? ours : theirs, Cover = Cover,
            });
        }
    }

    protected override void OnStarted()
    {
        Vector3 middle = Object.Position;
        // One point more than there are pieces: the last lies at the full turn and closes the
        // ring.
        knots = [.. Enumerable.Range(0, Pieces + 1).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Pieces);
            float x = middle.X + sin * Place.ZoneRadius, z = middle.Z + cos * Place.ZoneRadius;
            return new Vector3(x, MathF.Max(Ground.HeightAt(x, z), 0f) + AboveTrees, z);
        })];
        World.View.Show(this);
    }

    protected override void OnDisabled() => World.View.Hide(this);
}

/*
 * Builds what remains of a crashed plane as one scene object, which the caller has to destroy.
 * Both kinds of site pass through Burn, which adds the fire column and moves the site into place.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Effects;

/// <summary>Effects at the place where a plane has crashed.</summary>
static class CrashSite
{
    const int Pieces = 5;
    const float Wide = 7f;

    /// <summary>Creates a burning wreck on scorched ground.</summary>
    public static SceneObject OnLand(Vector3 place)
    {
        SceneObject site = Burn(Explosions.Mix("CrashSite", Fumes.Scorch(Wide)), place, 9f, 24f);
        // Depends only on the whole part of place.X and the number, so the same spot gets the same
        // layout.
        float Any(int number) => Noise.Random((int)place.X, number) * 2f - 1f;
        void Lay(Model model, float x, float z, Vector3 angles)
        {
            var piece = new SceneObject("Piece", site);
            // Takes the ground height under the piece itself, so that pieces follow a slope. These
            // are world coordinates, so the site must have its position already.
            piece.SetPose(new Vector3(place.X + x, Ground.HeightAt(place.X + x, place.Z + z) + 0.3f, place.Z + z), Space.Euler(angles));
            model.Place(piece);
        }

        Lay(Vehicles.Wreck, 0f, 0f, new Vector3(Any(1) * 8f, Any(2) * 180f, Any(3) * 15f));
        // Runs through 8, 16, 24 and 32 for pieces 1 to 4. Each uses the numbers i to i + 4, which
        // never meet those of another piece or of the wreck.
        for (int i = 8; i < 8 * Pieces; i += 8)
            Lay(Wreckage.Get(i / 8), Any(i) * Wide, Any(i + 1) * Wide, new Vector3(90f + Any(i + 2) * 35f, Any(i + 3) * 180f, Any(i + 4) * 35f));
        return site;
    }

    /// <summary>Creates foam with burning fuel on it.</summary>
    public static SceneObject AtSea(Vector3 place) => Burn(Explosions.Mix("BurningFuel", Fumes.Foam(9f) with { Life = (5f, 9f) }), place, 6f, 10f);

    static SceneObject Burn(SceneObject site, Vector3 place, float size, float seconds)
    {
        Trails.Column(size, burning: true, seconds).SetParent(site, keepWorldPose: false);
        site.Position = place;
        return site;
    }
}

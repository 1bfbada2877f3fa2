using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>What can be seen for a while of a plane that has come down.</summary>
static class CrashSite
{
    const int Pieces = 5;
    const float Wide = 7f;

    /// <summary>Pieces on black ground, and a fire that takes its time.</summary>
    public static SceneObject OnLand(Vector3 place)
    {
        SceneObject site = Burn(Explosions.Mix("CrashSite", Fumes.Scorch(Wide)), place, 9f, 24f);
        for (int i = 0; i < Pieces; i++)
        {
            float Any(int number) => Noise.Random((int)place.X, i * 8 + number) * 2f - 1f;
            float x = place.X + Any(1) * Wide, z = place.Z + Any(2) * Wide;
            var piece = new SceneObject("Piece", site);
            piece.SetPose(new Vector3(x, Ground.HeightAt(x, z) + 0.3f, z), Space.Euler(90f + Any(3) * 35f, Any(4) * 180f, Any(5) * 35f));
            Wreckage.Get(i).Place(piece);
        }
        return site;
    }

    /// <summary>Foam, and fuel that burns on it.</summary>
    public static SceneObject AtSea(Vector3 place) => Burn(Explosions.Mix("BurningFuel", Fumes.Foam(9f) with { Life = (5f, 9f) }), place, 6f, 10f);

    static SceneObject Burn(SceneObject site, Vector3 place, float size, float seconds)
    {
        Trails.Column(size, burning: true, seconds).SetParent(site, keepWorldPose: false);
        site.Position = place;
        return site;
    }
}

using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>The oxen that pull ships over land.</summary>
static class Oxen
{
    static readonly Finish brown = Finish.Plain(0.27f, 0.16f, 0.09f, 0.9f), pale = Finish.Plain(0.68f, 0.62f, 0.51f, 0.9f),
        horn = Finish.Plain(0.80f, 0.76f, 0.64f);

    /// <param name="places">where their feet are, and 1 for an ox that looks along the z axis, or -1 for one that looks the other way</param>
    public static Model Herd(IEnumerable<(Vector3 Feet, int Ahead)> places) => Kit.Make("Oxen", 1.5f, m =>
    {
        int number = 0;
        foreach (var (feet, ahead) in places)
            m.Ox(feet, ahead, number++ % 3 == 0 ? pale : brown);
    });

    static void Ox(this MeshBuilder m, Vector3 feet, int ahead, Finish hide)
    {
        Vector3 At(float aside, float up, float along) => feet + new Vector3(aside, up, along * ahead);
        m.In(hide).Post(At(0f, 1.7f, -1.4f), At(0f, 1.8f, 1.2f), 0.66f, 0.74f, 8);
        // neck and head
        m.Post(At(0f, 1.9f, 1f), At(0f, 2.3f, 1.9f), 0.5f, 0.32f, 6);
        m.Post(At(0f, 2.35f, 1.75f), At(0f, 1.85f, 2.5f), 0.3f, 0.19f, 6);
        for (int side = -1; side <= 1; side += 2)
        {
            // the legs are long enough for slopes
            m.In(hide).Post(At(0.42f * side, 1.5f, -1.15f), At(0.42f * side, -0.5f, -1.15f), 0.2f, 0.13f, 5);
            m.Post(At(0.42f * side, 1.5f, 0.95f), At(0.42f * side, -0.5f, 0.95f), 0.2f, 0.13f, 5);
            m.In(horn).Post(At(0f, 2.5f, 1.85f), At(0.75f * side, 2.85f, 1.95f), 0.1f, 0.04f, 4);
        }
    }
}

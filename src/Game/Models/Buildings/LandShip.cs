using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Warship on rollers that is pulled over land by oxen.</summary>
static class LandShip
{
    const float Keel = 9f;

    public static Model Build() => Kit.Building("LandShip", 6f, m =>
    {
        for (int i = 0; i < 9; i++)
        {
            float z = -48 + i * 12f;
            m.In(Yard.Wood).Post(new(-13, 1.6f, z), new(13, 1.6f, z), 1.7f, 1.7f, 14);
            m.In(Yard.Iron).Post(new(-13.2f, 1.6f, z), new(-12.4f, 1.6f, z), 1.9f, 1.9f, 14);
            m.Post(new(12.4f, 1.6f, z), new(13.2f, 1.6f, z), 1.9f, 1.9f, 14);
        }
        for (int side = -1; side <= 1; side += 2)
        {
            m.In(Yard.Wood).Box(side * 7.5f, 4, 0, 1.2f, 0.9f, 54);
            for (int i = 0; i < 7; i++)
                m.Post(new(side * 10, 4, -42 + i * 14), new(side * 7.6f, Keel + 3, -42 + i * 14), 0.6f, 0.5f, 6);
        }
        // ropes, and the oxen at their ends
        for (int i = 0; i < 24; i++)
        {
            float x = (i % 4 - 1.5f) * 4.6f, z = 84 + i / 4 * 7f;
            m.Ox(x, z, 1, i);
            if (i < 4)
                m.Post(new(x, 1.9f, z + 34), new(x * 0.3f, Keel + 2, 58), 0.12f, 0.12f, 4);
        }
    }, Ships.Frigate.At(new(0, Keel, 0)));
}

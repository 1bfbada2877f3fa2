/*
 * Builds the ship in one mesh: hull, house, funnel and masts first, then stacks of containers on
 * the deck. Stack heights and colours come from Noise.Random with row and column as seeds, so the
 * load needs no stored state. Below detail 1 a stack is one box instead of separate containers.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Container ship with a length of 150 metres, without guns.</summary>
static class CargoShip
{
    /// <summary>
    /// The index is a random share times 4.99, cut to 0 to 4, so a sixth colour also needs a larger
    /// factor.
    /// </summary>
    static readonly Finish[] boxes = [Finish.Plain(0.50f, 0.17f, 0.10f), Finish.Plain(0.13f, 0.29f, 0.43f), Finish.Plain(0.16f, 0.36f, 0.26f),
        Finish.Plain(0.66f, 0.50f, 0.20f), Finish.Plain(0.47f, 0.49f, 0.50f)];

    static readonly HullPlan hull = new(78f, -75f, 23f, 8.5f, 7f)
    {
        Side = Finish.Plain(0.09f, 0.20f, 0.28f), Planks = Finish.Plain(0.30f, 0.15f, 0.11f, 0.85f), Rust = 0.7f, Sheer = 4f, SternWidth = 0.8f,
        Shoulder = 0.68f, Rake = 5f,
    };

    public static Model Build() => Kit.Make("CargoShip", 3f, m =>
    {
        hull.Build(m);
        m.House(Finish.White, 0, 8.5f, -60, 9f, 9, 6, 3, 0.9f, 0.35f);
        // Stands on the lower house, whose roof is at 8.5 + 9 = 17.5.
        m.House(Finish.White, 0, 17.5f, -59, 10.8f, 3.4f, 4.4f, 1, 1.2f, 0.2f);
        m.In(Finish.White).Box(0, 13f, -67.9f, 2.7f, 4.5f, 2.2f); // carries the funnel behind the house
        m.Funnel(0, 17.5f, -67, 9, 2.2f, 2.6f, Finish.Plain(0.66f, 0.42f, 0.12f), Finish.White);
        m.Mast(-57, 21, 8);
        m.Mast(68, 11, 9);
        for (int row = 0; row < 8; row++)
        {
            for (int column = -3; column <= 3; column++)
            {
                // Gives 1 to 4 containers: a random 0.5 makes 1 + 1 = 2, and 0.9 makes 1 + 3 = 4.
                int high = 1 + (int)(Noise.Random(row, column, 4) * 3.4f);
                if (row == 0 && Math.Abs(column) == 3)
                    continue;
                // The box starts at 8.8 and takes the colour of the lowest container, so a stack
                // changes little between details. Two containers end at 14.3 here and at 14.25
                // when built singly.
                if (m.Detail < 1f)
                    m.In(boxes[(int)(Noise.Random(row, column * 5, 9) * 4.99f)]).Box(column * 2.75f, 8.8f + high * 1.375f, 54 - row * 13.4f, 1.28f,
                        high * 1.375f, 6.1f);
                for (int k = 0; k < high && m.Detail >= 1f; k++)
                    Container(m, boxes[(int)(Noise.Random(row, column * 5 + k, 9) * 4.99f)], new Vector3(column * 2.75f, 10.2f + k * 2.75f, 54 - row * 13.4f));
            }
        }
        for (int side = -1; side <= 1; side += 2)
            m.Boat(side * 10f, 13.5f, -60);
    }, Model.Point("Funnel", new(0, 27, -68)), Model.Point("Stern", new(0, 0.4f, -75)));

    /// <summary>Container with doors at one end.</summary>
    static void Container(MeshBuilder m, Finish paint, Vector3 at)
    {
        m.In(paint).Box(at, new Vector3(1.28f, 1.3f, 6.1f));
        // A dark strip that stands 0.06 out of the end, so it isn't buried in the box.
        m.In(new Finish(paint.Colour * 0.6f, paint.Surface)).Box(at.X, at.Y, at.Z - 6.12f, 0.06f, 1.2f, 0.04f);
    }
}

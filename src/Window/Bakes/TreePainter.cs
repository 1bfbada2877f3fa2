/*
 * Draws sixteen plant and stone cards on the processor and packs them into one square picture.
 * Paint runs a Card for each number in parallel; its constructor picks a shape by row and column,
 * and Write then shrinks the result into that card's square of the shared pixels. Plants are built
 * from many overlapping balls that all end in Leaf, while Stone cuts a block out of planes. Both
 * write to the same per-card arrays, where a depth test keeps the surface nearest to the viewer,
 * so parts may be painted in any order of distance.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Paints the texture of the trees, sixteen cards in one square: broad-leaved trees, firs, palms, bushes, and groups for the distance. Red
/// and green hold the direction of the surface (right, up), blue its openness to the sky, alpha the shape. Sunlight is added in each frame.</summary>
static class TreePainter
{
    /// <summary>
    /// The switch in Card chooses shapes by number / Side and number % Side, so another Side would
    /// also reassign the cards.
    /// </summary>
    const int Size = 1024, Side = 4, Cell = Size / Side;

    /// <summary>Factor by which cards are painted larger than stored, for smooth edges.</summary>
    const int Finer = 3, Drawn = Cell * Finer;

    /// <summary>Distance between leaves in pixels of the larger card.</summary>
    const float LeafSize = Drawn / 84f;

    /// <summary>Version of the formulas, part of the cache key. Increase it when they change.</summary>
    public const string Version = "trees 10";

    /// <summary>Paints all cards. From bottom to top, the rows hold broad-leaved trees; firs and palms; bushes and, as the last card, stones; groups
    /// of trees.</summary>
    public static Picture Paint(Action<float> progress)
    {
        var pixels = new byte[Size * Size * 4];
        var foliage = new Foliage(LeafSize);
        // No locks are needed: the foliage is only read, and each card writes to its own 256 by
        // 256 square.
        Parallel.For(0, Side * Side, n => new Card(n, foliage).Write(pixels));
        return new Picture(Size, Size, pixels);
    }

    sealed class Card
    {
        /// <summary>Radius below which a ball is painted with a smooth edge, not one of whole leaves. Fronds and most trunks are that thin.</summary>
        const float Thin = 0.04f;

        readonly int number;
        readonly Foliage foliage;
        readonly Random random;
        /// <summary>
        /// Indexed by row * Drawn + column, with row 0 at the foot of the card. A larger depth is
        /// nearer to the viewer. The values of open and normal only count where there is true.
        /// </summary>
        readonly float[] depth = new float[Drawn * Drawn], open = new float[Drawn * Drawn];
        readonly Vector3[] normal = new Vector3[Drawn * Drawn];
        readonly bool[] there = new bool[Drawn * Drawn];

        public Card(int number, Foliage foliage)
        {
            (this.number, this.foliage) = (number, foliage);
            // Seeding by number gives a card the same shape in every run and on any thread. The
            // numbers are drawn in sequence, so an extra call to Next changes everything painted
            // after it on that card.
            random = new Random(number * 17 + 3);
            // With the lowest possible depth everywhere, the first surface at a pixel passes the
            // depth test.
            Array.Fill(depth, float.MinValue);
            switch (number / Side)
            {
                case 0:
                    Broad(0f, 0f, 1.3f, 0f);
                    break;
                case 1 when number % Side < 2:
                    Fir(0f, 1f, 0f);
                    break;
                case 1:
                    Palm();
                    break;
                case 2 when number % Side == 3:
                    Stone(0.12f, 0.62f, 0f);
                    Stone(-0.58f, 0.34f, 0.3f);
                    Stone(0.72f, 0.2f, 0.4f);
                    break;
                case 2:
                    for (int i = 0; i < 7; i++)
                    {
                        // The parabola makes the bush highest near the middle. Since x stays
                        // between -0.62 and 0.69, 1 - 2x² remains positive and tall never drops
                        // below 0.20.
                        float x = -0.62f + i * 0.205f + 0.08f * Next(), tall = 0.20f + 0.42f * (1f - x * x * 2f) * (0.5f + 0.6f * Next());
                        Crown(new Vector3(x, tall * 0.55f, Next() * 0.4f), new Vector3(0.20f, tall * 0.6f, 0.2f), 34, 0.060f);
                    }
                    break;
                default:
                    for (int i = 0; i < 6; i++)
                    {
                        // The six trees take the places 0, 2, 4, 1, 3, 5 from left to right while
                        // each stands 0.2 further back than the one before. Neighbours therefore
                        // differ clearly in depth and overlap like a real group.
                        float x = -0.62f + 1.24f * (i * 2 % 6 + i / 3) / 5f, size = 0.52f + 0.2f * Next();
                        if (number % Side == 3)
                            Fir(x, size * 1.25f, -i * 0.2f);
                        else
                            Broad(x, 0f, size, -i * 0.2f);
                    }
                    break;
            }
        }

        float Next() => random.NextSingle();

        void Broad(float x, float y, float size, float far)
        {
            Trunk(x, y, size * 0.5f, 0.035f * size, far - 0.3f);
            int lobes = 5 + random.Next(4);
            for (int i = 0; i < lobes; i++)
            {
                // Turning by 2.4 radians, close to the golden angle, keeps successive lobes apart.
                // The square root spreads them evenly over the area instead of crowding them in
                // the middle.
                float turn = i * 2.4f + Next(), away = MathF.Sqrt((i + 0.3f) / lobes) * 0.42f * size;
                var at = new Vector3(x + MathF.Cos(turn) * away, y + size * (0.62f + 0.26f * Next()) + MathF.Sin(turn) * away * 0.55f,
                    far + (Next() - 0.3f) * 0.5f * size);
                Crown(at, new Vector3(0.36f, 0.28f, 0.34f) * size * (0.75f + 0.4f * Next()), 70, 0.085f * size);
            }
        }

        void Fir(float x, float size, float far)
        {
            Trunk(x, 0f, size * 0.4f, 0.022f * size, far - 0.2f);
            for (int ring = 0; ring < 13; ring++)
            {
                // The rings narrow towards the tip, and the added 0.015 keeps the last one, where
                // 1 - up is 0, from shrinking to a point.
                float up = ring / 12f, wide = size * 0.36f * (1f - up) * (0.85f + 0.3f * Next()) + 0.015f;
                for (int i = 0; i < 30; i++)
                {
                    float turn = Next() * MathF.Tau, off = wide * (0.35f + 0.65f * Next());
                    // Subtracting off * 0.45 lets the branches droop the further they reach from
                    // the trunk. The light passed to Leaf grows with the same distance, so the
                    // inside of the tree is darker.
                    var at = new Vector3(x + MathF.Cos(turn) * off, size * (0.2f + up * 1.62f) - off * 0.45f, far + MathF.Sin(turn) * off);
                    Leaf(at, new Vector3(MathF.Cos(turn) * 0.9f, 0.55f, MathF.Sin(turn)), 0.058f * size * (1.25f - up * 0.7f),
                        0.3f + 0.7f * off / (wide + 0.01f));
                }
            }
        }

        void Palm()
        {
            float lean = (Next() - 0.5f) * 0.5f;
            for (int i = 0; i < 60; i++)
            {
                float t = i / 59f;
                // The sideways shift grows with t², so the trunk starts upright and bends. It ends
                // at (lean, 1.35), which is where the fronds begin.
                Leaf(new Vector3(lean * t * t, t * 1.35f, 0f), new Vector3(0.3f, 0.2f, 0.8f), 0.034f - 0.008f * t, 0.75f);
            }
            for (int frond = 0; frond < 17; frond++)
            {
                float turn = frond * MathF.Tau / 17f + Next() * 0.3f, rise = 0.35f + 0.5f * Next(), reach = 0.75f + 0.15f * Next();
                for (int i = 0; i < 46; i++)
                {
                    float t = i / 45f;
                    // Each frond is an arc that first rises and then falls. With rise = 0.6 its
                    // tip ends at 1.35 + 0.6 - 1.15 = 0.8, below the top of the trunk.
                    var at = new Vector3(lean + MathF.Cos(turn) * reach * t, 1.35f + rise * t - 1.15f * t * t, MathF.Sin(turn) * reach * t);
                    // Length of the leaflets: 0.14 near the middle of the frond and 0 at its tip.
                    // Four balls below each other fill it, darker towards the bottom.
                    float hang = 0.14f * MathF.Sin(MathF.PI * MathF.Min(1f, t * 0.9f + 0.1f));
                    for (int k = 0; k < 4; k++)
                        Leaf(at - new Vector3(0f, hang * k / 3f, 0f), new Vector3(MathF.Cos(turn) * 0.4f, 0.9f - 0.25f * k, MathF.Sin(turn) * 0.5f + 0.3f),
                            0.021f, 1f - 0.2f * k);
                }
            }
        }

        void Trunk(float x, float y, float height, float wide, float far)
        {
            for (int i = 0; i < 24; i++)
                Leaf(new Vector3(x, y + height * i / 23f, far), new Vector3(0.2f, 0f, 0.9f), wide, 0.28f);
        }

        /// <summary>Paints a stone as a block with its corners broken off, partly buried in the ground.</summary>
        void Stone(float x, float size, float near)
        {
            const int Faces = 22;
            const float Buried = 0.35f, Flat = 0.8f, Rough = Drawn / 28f;
            // The block is the space behind all of these planes, each given by its outward
            // direction and its distance from the centre.
            var sides = new (Vector3 Way, float Away)[Faces];
            for (int i = 0; i < Faces; i++)
            {
                float y = 1f - 2f * (i + 0.5f) / Faces, turn = i * Space.GoldenAngle + Next(), r = MathF.Sqrt(1f - y * y);
                sides[i] = (new Vector3(MathF.Cos(turn) * r, y, MathF.Sin(turn) * r), 0.74f + 0.26f * Next());
            }
            for (int j = Finer; j < Drawn - Finer; j++)
            {
                for (int i = Finer; i < Drawn - Finer; i++)
                {
                    // Converts the pixel to the stone's own units. The lower edge of the card
                    // becomes -0.35 / 0.8 = -0.44, so whatever lies below that is cut off as
                    // buried.
                    var at = new Vector3((i * 2f / Drawn - 1f - x) / size, (j * 2f / Drawn / size - Buried) / Flat, 0f);
                    (float front, float back, Vector3 way) = (float.MaxValue, float.MinValue, Vector3.UnitZ);
                    foreach (var side in sides)
                    {
                        // Depth at which the line of sight through this pixel crosses the plane.
                        // Planes that face the viewer limit the block in front, so the smallest
                        // cut counts; the others limit it behind, so the largest counts. If front
                        // does not exceed back, the line misses the stone.
                        float cut = (side.Away - Vector3.Dot(side.Way, at)) / side.Way.Z;
                        if (side.Way.Z < 0f)
                            back = MathF.Max(back, cut);
                        else if (cut < front)
                            (front, way) = (cut, side.Way);
                    }
                    int k = j * Drawn + i;
                    if (front <= back || near + front * size <= depth[k])
                        continue;
                    (depth[k], there[k]) = (near + front * size, true);
                    float grain = Noise.Layers(i / Rough, j / Rough, 3, number);
                    // Darkens the stone towards the ground, down to a factor of 0.72.
                    open[k] = (0.62f + 0.5f * grain) * (0.72f + 0.28f * Smooth.Clamp01(at.Y + Buried));
                    normal[k] = Vector3.Normalize(way + new Vector3(grain - 0.5f, Noise.Layers(i / Rough, j / Rough, 3, number + 1) - 0.5f, 0f) * 0.5f);
                }
            }
        }

        /// <summary>Paints leaves on an egg-shaped surface.</summary>
        void Crown(Vector3 middle, Vector3 half, int leaves, float size)
        {
            for (int i = 0; i < leaves; i++)
            {
                // Equal steps in y cover equal areas of a sphere. With 70 leaves y runs from 0.99
                // to -0.74, which leaves out the underside of the crown.
                float y = 1f - 1.75f * (i + 0.5f) / leaves, turn = i * Space.GoldenAngle + Next(), r = MathF.Sqrt(MathF.Max(0f, 1f - y * y));
                var way = new Vector3(MathF.Cos(turn) * r, y, MathF.Sin(turn) * r);
                Leaf(middle + way * half * (0.8f + 0.3f * Next()), way, size * (0.7f + 0.6f * Next()),
                    0.42f + 0.58f * Smooth.Clamp01(0.55f + 0.6f * y) - 0.12f * Next());
            }
        }

        /// <summary>Paints a ball of leaves. The card goes from -1 to 1 horizontally and from 0 to 2 vertically.</summary>
        void Leaf(Vector3 at, Vector3 way, float radius, float light)
        {
            // A random shift into the pattern keeps balls from showing the same leaves. It must
            // not be negative, because Foliage.At uses plain remainders.
            int shift = random.Next(1000);
            // Whole leaves can stick out of the ball, so the search reaches one leaf further than
            // the radius.
            float scale = Drawn / 2f, x0 = (at.X + 1f) * scale, y0 = at.Y * scale, r = radius * scale, reach = r + LeafSize;
            // The limits leave a border of Finer pixels empty, which is one stored pixel on each
            // side and separates neighbouring cards.
            for (int j = Math.Max(Finer, (int)(y0 - reach)); j <= Math.Min(Drawn - Finer - 1, (int)(y0 + reach)); j++)
            {
                for (int i = Math.Max(Finer, (int)(x0 - reach)); i <= Math.Min(Drawn - Finer - 1, (int)(x0 + reach)); i++)
                {
                    Vector3 leaf = foliage.At(i + shift, j + shift * 7);
                    // For larger balls the centre of the leaf is tested instead of the pixel. All
                    // pixels of a leaf share that centre, so they are kept or dropped together and
                    // also get the same depth and light.
                    Vector2 middle = radius < Thin ? new Vector2(i, j) : new Vector2(i + leaf.X, j + leaf.Y);
                    float dx = (middle.X - x0) / r, dy = (middle.Y - y0) / r, away = dx * dx + dy * dy;
                    if (away > 1f)
                        continue;
                    // Brighter leaves lie slightly further forward, so they cover darker ones.
                    float round = MathF.Sqrt(1f - away), z = at.Z + radius * (round + 0.3f * leaf.Z);
                    int k = j * Drawn + i;
                    if (z <= depth[k])
                        continue;
                    (depth[k], there[k]) = (z, true);
                    // This can exceed 1, up to 1.22 for the brightest leaf at full light; Store
                    // clamps it after averaging.
                    open[k] = light * (0.72f + 0.5f * leaf.Z) * (0.72f + 0.28f * round);
                    // The direction of the whole crown or branch outweighs the curve of the single
                    // ball, so that a tree is lit as one body.
                    normal[k] = Vector3.Normalize(way * 1.1f + new Vector3(dx, dy, round + 0.2f) * 0.55f);
                }
            }
        }

        public void Write(byte[] pixels)
        {
            // Card 6, for example, is in column 2 of row 1 and starts at left = 512, low = 256.
            int left = number % Side * Cell, low = number / Side * Cell;
            // mipmaps blend neighbouring pixels, so empty ones get the average of the card
            Vector4 mean = Average(0, 0, Drawn).Leaf;
            for (int j = 0; j < Cell; j++)
            {
                for (int i = 0; i < Cell; i++)
                {
                    var (leaf, cover) = Average(i * Finer, j * Finer, Finer);
                    if (cover <= 0f)
                        leaf = mean;
                    int p = ((low + j) * Size + left + i) * 4;
                    // Directions go from -1..1 to 0..1, so 0 is stored as 128. The part towards
                    // the viewer is not stored.
                    pixels[p] = Store(leaf.X * 0.5f + 0.5f);
                    pixels[p + 1] = Store(leaf.Y * 0.5f + 0.5f);
                    pixels[p + 2] = Store(leaf.W);
                    pixels[p + 3] = Store(cover);
                }
            }
        }

        /// <summary>Average direction and openness of the leaves in a square, and the share of it that they cover.</summary>
        (Vector4 Leaf, float Cover) Average(int left, int low, int side)
        {
            Vector4 sum = Vector4.Zero;
            float count = 0f;
            for (int j = low; j < low + side; j++)
            {
                for (int k = j * Drawn + left; k < j * Drawn + left + side; k++)
                {
                    if (there[k])
                        (sum, count) = (sum + new Vector4(normal[k], open[k]), count + 1f);
                }
            }
            // Only covered pixels enter the average, so edges are not darkened by empty ones. With
            // 3 of 9 covered, cover is 0.33 and the alpha 85. The lower limit of 1 avoids dividing
            // by zero in an empty square, which gives zeros.
            return (sum / MathF.Max(count, 1f), count / (side * side));
        }

        static byte Store(float v) => (byte)(Smooth.Clamp01(v) * 255f + 0.5f);
    }
}

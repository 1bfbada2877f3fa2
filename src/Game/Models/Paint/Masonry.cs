/*
 * Paints one texture of eight strips, one for each kind of surface, by computing every pixel from
 * noise. Paint picks the painter by the strip a row belongs to and gives it a position in metres,
 * with y counted upwards from the ground. The painter returns a Spot of colour and mattness, in
 * most cases after Weather has added dirt. The public Strip fields tell materials which part of
 * the texture to use. Their numbers must match the order of the painters.
 */
using System.Numerics;
using Saltwing.Engine;
using static Saltwing.Engine.Noise;

namespace Saltwing.Game.Models;

/// <summary>Texture of weathered walls, roofs and ground. Its strips lie above each other; each covers sixteen metres of a wall that is four metres high. It
/// only darkens the colour of the material.</summary>
static class Masonry
{
    /// <summary>
    /// Pixels are square: 1024 over 16 metres and 256 over 4 metres both give 64 to the metre.
    /// </summary>
    const int Width = 1024, StripHeight = 256;

    const float Long = 16f, High = 4f, Pixel = Long / Width;

    /// <summary>Share of a strip that is not used at its edges, because the neighbouring strip would bleed in.</summary>
    const float Margin = 0.012f;

    /// <summary>
    /// Must stay above the Strip fields, because static fields are set in the order of the text and
    /// Of needs the length of this array.
    /// </summary>
    static readonly Func<float, float, Spot>[] paints = [PaintPlaster, PaintConcrete, PaintStone, PaintBoards, PaintTiles, PaintRibs, PaintPlates, PaintEarth];

    static readonly Vector3 soil = new(0.42f, 0.36f, 0.27f), moss = new(0.45f, 0.5f, 0.3f), rust = new(0.56f, 0.33f, 0.2f), brick = new(0.8f, 0.62f, 0.53f);

    public static readonly Strip Plaster = Of(0), Concrete = Of(1), Stone = Of(2), Boards = Of(3), Tiles = Of(4), Ribs = Of(5), Plates = Of(6), Earth = Of(7);

    public static readonly Skin Skin = new("masonry", typeof(Masonry).Module.ModuleVersionId.ToString(), Paint);

    /// <summary>
    /// With eight strips, number 0 covers 0.0015 to 0.1235 of the texture's height. The margin is
    /// about three pixels.
    /// </summary>
    static Strip Of(int number) => new((number + Margin) / paints.Length, (number + 1f - Margin) / paints.Length);

    static Picture Paint()
    {
        var pixels = new byte[Width * StripHeight * paints.Length * 4];
        // Each row writes only its own bytes, so rows need no lock. Painters must therefore not
        // change shared state.
        Parallel.For(0, StripHeight * paints.Length, j =>
        {
            for (int i = 0; i < Width; i++)
            {
                // The halves take the centre of the pixel, so x and y stay within the strip and
                // never reach its ends.
                var (colour, matt) = paints[j / StripHeight]((i + 0.5f) * Pixel, (j % StripHeight + 0.5f) * High / StripHeight);
                // Four bytes for each pixel. The fourth holds the opposite of mattness, so 255 is
                // the least matt.
                int k = (j * Width + i) * 4;
                (pixels[k], pixels[k + 1], pixels[k + 2], pixels[k + 3]) = (Byte(colour.X), Byte(colour.Y), Byte(colour.Z), Byte(1f - matt));
            }
        });
        return new Picture(Width, StripHeight * paints.Length, pixels);
    }

    static Spot PaintPlaster(float x, float y)
    {
        float stains = Along(x, y, 0.5f, 0.7f, 3), grain = Along(x, y, 9f, 9f, 4), crack = Along(x, y, 0.9f, 1.1f, 5), fallen = Along(x, y, 1.5f, 1.9f, 6);
        Vector3 colour = new(0.93f + 0.1f * (grain - 0.5f) - 0.16f * Step(0.45f, 0.8f, stains));
        // Cracks follow the line where the noise passes 0.5, and show only where there are stains.
        colour *= 1f - 0.45f * Step(0.014f, 0.004f, MathF.Abs(crack - 0.5f)) * Step(0.5f, 0.6f, stains);
        // near the ground, where it is damp, the plaster has fallen off the bricks
        float bare = fallen - 0.66f - 0.05f * y;
        // Bricks show where bare is above zero. That takes noise above 0.66 at the ground but 0.86
        // at four metres, so bare spots get rarer with height. The border of a spot is darkened as
        // a broken edge.
        colour = Vector3.Lerp(colour, Bricks(x, y), Step(0f, 0.012f, bare)) * (1f - 0.4f * Step(0.02f, 0f, MathF.Abs(bare)));
        return Weather(new(colour, 0.5f), x, y, 1f);
    }

    static Vector3 Bricks(float x, float y)
    {
        const float Row = 0.125f, Brick = 0.25f;
        int row = (int)(y / Row);
        // Odd rows are shifted by half a brick. Both distances are turned into metres before they
        // are compared, so joints are equally wide in both directions.
        float along = x / Brick + row % 2 * 0.5f, joint = MathF.Min(Edge(along) * Brick, Edge(y / Row) * Row);
        return brick * (0.8f + 0.3f * Random((int)along, row, 8)) * (0.65f + 0.35f * Step(0f, 0.02f, joint));
    }

    static Spot PaintConcrete(float x, float y)
    {
        const float Panel = 2f, Lift = High / 3f;
        int column = (int)(x / Panel), row = (int)(y / Lift);
        // Distances to the nearest panel edges, in metres. They are symmetrical, so the one hole
        // below appears four times in each panel.
        float across = Edge(x / Panel) * Panel, up = Edge(y / Lift) * Lift, grain = Along(x, y, 7f, 7f, 11), stains = Along(x, y, 0.7f, 0.5f, 12);
        float tone = 0.9f + 0.1f * (Random(column, row, 13) - 0.5f) + 0.09f * (grain - 0.5f) - 0.14f * Step(0.5f, 0.8f, stains);
        // marks of the boards of the formwork
        tone *= 1f - 0.07f * Step(0.03f, 0f, Edge(y / 0.19f) * 0.19f) - 0.03f * Random((int)(y / 0.19f), column, 14);
        tone *= 1f - 0.42f * Step(0.03f, 0.008f, MathF.Min(across, up)) + 0.07f * Step(0.03f, 0f, MathF.Abs(up - 0.045f));
        float hole = new Vector2(across - 0.4f, up - 0.33f).Length();
        tone *= 1f - 0.5f * Step(0.045f, 0.025f, hole);
        return Weather(new(new(tone), 0.55f), x, y, 1.35f);
    }

    static Spot PaintStone(float x, float y)
    {
        const float Row = 0.5f, Block = 1f;
        int row = (int)(y / Row);
        // The remainder gives a stone that is cut by the end of the strip the same number on both
        // sides. In row 1, x = 0 and x = 16 both give 0.43.
        float along = (x / Block + row * 0.43f) % (Long / Block), up = y / Row - row;
        // some stones have half the length
        int stone = (int)along;
        float part = along - stone;
        if (Random(stone, row, 21) < 0.4f)
        {
            // The right half becomes a stone of its own. Whole stones have numbers below 16, so
            // adding 100 cannot clash: at 3.7 the stone is 103 and part becomes 0.4.
            stone += part > 0.5f ? 100 : 0;
            part = part * 2f % 1f;
        }
        // The factor 0.7 serves whole and halved stones alike, so the dark edge reaches 5 cm into
        // a whole stone but 2.5 cm into a half one.
        float joint = MathF.Min(MathF.Min(part, 1f - part) * Block * 0.7f, Edge(y / Row) * Row), grain = Along(x, y, 6f, 6f, 22);
        float tone = 0.78f + 0.26f * Random(stone, row, 23) + 0.2f * (grain - 0.5f);
        // the upper edge of each stone is lighter, the lower one darker
        tone *= 1f + 0.12f * Step(0.1f, 0.03f, (1f - up) * Row) - 0.16f * Step(0.1f, 0.03f, up * Row);
        Vector3 colour = new Vector3(tone) * Vector3.Lerp(new(1f, 0.95f, 0.87f), new(0.93f, 0.97f, 1f), Random(stone, row, 24));
        return Weather(new(colour * (0.5f + 0.5f * Step(0.005f, 0.035f, joint)), 0.6f), x, y, 0.9f);
    }

    static Spot PaintBoards(float x, float y)
    {
        const float Board = 0.2f;
        int board = (int)(x / Board);
        // The shift of y by board keeps the grain from running on across neighbouring boards. Its
        // low frequency in y stretches it along the board.
        float edge = Edge(x / Board) * Board, grain = Along(x, y + board % 7 * 5.3f, 16f, 0.8f, 31), bleached = Along(x, y, 0.6f, 0.6f, 32);
        float tone = 0.72f + 0.24f * Random(board, 0, 33) + 0.34f * (grain - 0.5f);
        tone *= 1f - 0.65f * Step(0.018f, 0.005f, edge);
        // Nails lie 6 cm from both edges of a board, at heights of 0.4, 2 and 3.6 metres.
        float nail = new Vector2(edge - 0.06f, Edge((y - 0.4f) / 1.6f) * 1.6f).Length();
        Vector3 colour = Vector3.Lerp(new(tone), new(tone * 1.05f, tone * 1.08f, tone * 1.14f), bleached) * (1f - 0.55f * Step(0.022f, 0.01f, nail));
        return Weather(new(colour, 0.55f), x, y, 0.8f);
    }

    static Spot PaintTiles(float x, float y)
    {
        const float Row = 0.4f, Tile = 0.32f;
        int row = (int)(y / Row);
        // The strip holds 50 tiles, and the remainder lets the shifted odd rows close at its ends.
        // Here up runs from 0 at the lower edge of a row to 1.
        float along = (x / Tile + row % 2 * 0.5f) % (Long / Tile), up = y / Row - row, part = along - (int)along;
        // each tile is curved and overlaps the one below
        float tone = (0.74f + 0.3f * Random((int)along, row, 41)) * (0.86f + 0.2f * MathF.Sin(part * MathF.PI)) * (1.06f - 0.2f * up);
        tone *= 1f - 0.55f * Step(0.13f, 0.02f, up) * Step(0f, 0.02f, up + 0.02f) - 0.3f * Step(0.05f, 0.01f, MathF.Min(part, 1f - part));
        float green = Step(0.56f, 0.74f, Along(x, y, 0.7f, 0.7f, 42)), soot = Along(x, y, 0.4f, 0.5f, 43);
        // Moss and soot take the place of Weather here, so roofs get no splashes from the ground.
        return new(Vector3.Lerp(new(tone), moss * 1.25f * tone, green * 0.55f) * (1.06f - 0.25f * soot), 0.5f);
    }

    static Spot PaintRibs(float x, float y)
    {
        const float Rib = 0.25f, Sheet = 2f;
        float wave = MathF.Sin(x / Rib * MathF.Tau), lap = Edge(y / Sheet) * Sheet, eaten = Along(x, y, 2.6f, 0.7f, 51), runs = Along(x, y, 7f, 0.4f, 52);
        float plate = Random((int)x, (int)(y / Sheet), 53), tone = (0.82f + 0.12f * plate) * (1f + 0.17f * wave);
        tone *= 1f - 0.4f * Step(0.035f, 0.01f, lap);
        // Rust gathers within 40 cm of the laps between sheets and is drawn out downwards by the
        // runs. Rusty places also become more matt.
        float rusty = Step(0.58f, 0.95f, eaten + 0.16f * Step(0.4f, 0f, lap) + 0.4f * (runs - 0.5f));
        return Weather(new(Vector3.Lerp(new(tone), rust * (1f + 0.17f * wave), rusty * 0.75f), 0.2f + 0.5f * rusty), x, y, 0.6f);
    }

    static Spot PaintPlates(float x, float y)
    {
        const float Plate = 4f, Ring = 2f;
        int ring = (int)(y / Ring);
        float along = (x / Plate + ring * 0.5f) % (Long / Plate), weld = MathF.Min(Edge(along) * Plate, Edge(y / Ring) * Ring);
        float tone = 0.92f + 0.07f * (Random((int)along, ring, 61) - 0.5f) + 0.05f * (Along(x, y, 6f, 6f, 62) - 0.5f);
        tone *= 1f - 0.34f * Step(0.03f, 0.01f, weld) + 0.05f * Step(0.03f, 0f, MathF.Abs(weld - 0.05f));
        // Runs are strongest at the lower end of each ring and fall to half at its upper end.
        float runs = Step(0.6f, 0.85f, Along(x, y, 3.5f, 0.22f, 63)) * (1f - y % Ring / Ring * 0.5f);
        return Weather(new(Vector3.Lerp(new(tone), rust, runs * 0.5f), 0.1f + 0.4f * runs), x, y, 0.7f);
    }

    static Spot PaintEarth(float x, float y)
    {
        // Tracks have a low frequency in x and a high one in y, so they stretch along the strip.
        float patches = Along(x, y, 0.8f, 0.8f, 71), grain = Along(x, y, 4f, 4f, 72), pebbles = Along(x, y, 11f, 11f, 73), tracks = Along(x, y, 0.3f, 2.6f, 74);
        float tone = 0.95f + 0.3f * (grain - 0.5f) - 0.12f * Step(0.5f, 0.8f, patches) - 0.1f * Step(0.56f, 0.66f, tracks);
        tone += 0.3f * Step(0.62f, 0.72f, pebbles) - 0.26f * Step(0.38f, 0.28f, pebbles);
        return new(new(tone), 0.7f);
    }

    /// <summary>Adds dirt that rain has washed down from the roof and splashed up from the ground.</summary>
    static Spot Weather(Spot clean, float x, float y, float strength)
    {
        // Runs are absent below 1.2 metres and strongest at the top. The splash is 1 at the ground
        // and, with noise of 0.5, only about 0.06 at one metre.
        float runs = Step(0.42f, 0.8f, Along(x, y, 4.5f, 0.3f, 91)) * Step(1.2f, High, y), splash = MathF.Exp(-y * (1.6f + 2.4f * Along(x, y, 1.3f, 1.3f, 92)));
        Vector3 colour = clean.Colour * (1f - 0.34f * strength * runs);
        // Scaled by the red of the wall, so dirt on a dark wall is dark too.
        Vector3 dirt = colour.X * Vector3.Lerp(soil, moss, Along(x, 0f, 0.7f, 1f, 93));
        return new(Vector3.Lerp(colour, dirt, 0.62f * splash), Smooth.Clamp01(clean.Matt + 0.2f * splash));
    }

    /// <summary>Noise that repeats without a seam at the ends of a strip.</summary>
    static float Along(float x, float y, float fineX, float fineY, int seed)
    {
        // Over the last 1.92 metres the noise blends into that from before the start, so at x = 16
        // it equals the value at 0. The offset of 40 keeps the argument positive even there.
        const float Seam = Long * 0.88f;
        float At(float u) => Layers((u + 40f) * fineX, (y + 9f) * fineY, 3, seed);
        return x < Seam ? At(x) : Smooth.Lerp(At(x), At(x - Long), (x - Seam) / (Long - Seam));
    }

    /// <summary>Distance to the next whole number.</summary>
    static float Edge(float x) => MathF.Abs(x - MathF.Floor(x + 0.5f));

    /// <summary>
    /// Tones may exceed 1, so they are clamped before the cast.
    /// </summary>
    static byte Byte(float c) => (byte)(255f * Smooth.Clamp01(c));

    readonly record struct Spot(Vector3 Colour, float Matt);
}

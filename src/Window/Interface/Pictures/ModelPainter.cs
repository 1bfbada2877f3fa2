/*
 * Renders a model to pixels without the graphics card. Paint creates a painter with enlarged
 * buffers; Draw collects the meshes in the viewer's coordinates and fits them to the picture;
 * Triangle finds the nearest surface at each sample and stores the light that Shade computes;
 * Average scales the samples down and applies Film. Buffers belong to one painter and thus to one
 * call of Paint. Light stays linear until Film, so colours must not be converted earlier.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window.Interface;

/// <summary>Draws a model on the processor, with three studio lights. Small pictures take a few milliseconds, on any thread.</summary>
sealed class ModelPainter
{
    /// <summary>Supersampling factor: pictures are painted so many times larger in each direction and scaled down.</summary>
    const int Fineness = 4;
    /// <summary>
    /// A margin of 1.04 leaves about 2 % of the picture free on each side in the tighter direction.
    /// </summary>
    const float Margin = 1.04f, Exposure = 1.15f;

    // directions towards the lights, as seen by the viewer: x right, y up, z away
    static readonly Vector3 Sun = Vector3.Normalize(new(5.5f, 6.8f, -7f)), Rim = Vector3.Normalize(new(-7f, 4f, 9f)),
        Fill = Vector3.Normalize(new(-6f, 2f, -8f));
    static readonly Vector3 SunLight = new(1.06f, 0.95f, 0.81f), RimLight = new(0.3f, 0.62f, 1f), FillLight = new(0.08f, 0.11f, 0.15f);
    static readonly Vector3 FromBelow = new(0.02f, 0.027f, 0.036f), FromAbove = new(0.085f, 0.115f, 0.15f);

    readonly int width, height;
    /// <summary>
    /// Linear light of each sample. W is 1 where a triangle was drawn and 0 where the background
    /// shows.
    /// </summary>
    readonly Vector4[] colours;
    /// <summary>
    /// Distance of the nearest surface so far; smaller is nearer. It starts at the largest value,
    /// so that the first surface at a sample is accepted.
    /// </summary>
    readonly float[] depths;

    ModelPainter(int width, int height)
    {
        (this.width, this.height) = (width * Fineness, height * Fineness);
        colours = new Vector4[this.width * this.height];
        depths = new float[colours.Length];
        Array.Fill(depths, float.MaxValue);
    }

    /// <returns>red, green, blue and alpha of each pixel, with the colours multiplied by the alpha</returns>
    public static byte[] Paint(ItemModel item, int width, int height)
    {
        var painter = new ModelPainter(width, height);
        painter.Draw(item);
        return painter.Average();
    }

    /// <summary>A mesh in the viewer's coordinates: x right, y up, z away.</summary>
    readonly record struct Piece(Mesh Mesh, Matrix4x4 Turn, Picture? Skin, Vector3 Tint, Vector3[] Places);

    void Draw(ItemModel item)
    {
        const float Degree = MathF.PI / 180;
        // Vectors are multiplied from the left, so the model turns about the vertical axis first,
        // then tilts, then rolls in the plane of the picture.
        Matrix4x4 turn = Matrix4x4.CreateRotationY(item.View.X * Degree) * Matrix4x4.CreateRotationX(-item.View.Y * Degree)
            * Matrix4x4.CreateRotationZ(item.View.Z * Degree);
        var pieces = new List<Piece>();
        Collect(item, item.Model, turn, pieces);
        // The bounds cover all pieces, so they must be complete before any place is changed below.
        // Without pieces they stay inverted, but then nothing is drawn and the picture is
        // transparent.
        Vector3 low = new(float.MaxValue), high = new(float.MinValue);
        foreach (Vector3 place in pieces.SelectMany(piece => piece.Places))
            (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));

        // fit the picture to the actual corners, or fins would be cut off
        Vector3 size = (high - low) * Margin;
        // The tighter direction decides. A model 2 wide and 1 high in a picture of 64 by 64 has
        // 256 samples each way: 256 / 2.08 = 123 wins over 256 / 1.04 = 246.
        float scale = MathF.Min(width / size.X, height / size.Y);
        Vector3 middle = (low + high) / 2;
        foreach (Piece piece in pieces)
        {
            for (int i = 0; i < piece.Places.Length; i++)
            {
                Vector3 from = piece.Places[i] - middle;
                // Y is turned over because rows count downwards. Z is only compared, so it needs
                // no scale. There is no perspective, which is why Triangle may interpolate
                // linearly on the screen.
                piece.Places[i] = new Vector3(width / 2f + from.X * scale, height / 2f - from.Y * scale, from.Z);
            }
            for (int i = 0; i < piece.Mesh.Indices.Length; i += 3)
                Triangle(piece, piece.Mesh.Indices[i], piece.Mesh.Indices[i + 1], piece.Mesh.Indices[i + 2]);
        }
    }

    static void Collect(ItemModel item, Model model, Matrix4x4 parent, List<Piece> pieces)
    {
        // Leaves out the named model together with its parts.
        if (model.Name == item.Without)
            return;
        Matrix4x4 turn = Matrix4x4.CreateFromQuaternion(Space.Euler(model.Angles)) * Matrix4x4.CreateTranslation(model.Position) * parent;
        if (model is { Mesh: { } mesh, Material: { } material })
        {
            // a skin can take seconds to paint, so a model that shows nothing of it does not wait
            bool isPainted = mesh.Vertices.Any(static corner => corner.Surface.Painted > 0);
            // The skin of the item only replaces one that the material already has. Reading Result
            // blocks this thread until the skin is painted.
            Picture? skin = material.Skin is null || !isPainted ? null : (item.Skin ?? material.Skin).Picture.Result;
            pieces.Add(new Piece(mesh, turn, skin, new Vector3(material.Tint.R, material.Tint.G, material.Tint.B),
                [.. mesh.Vertices.Select(corner => Vector3.Transform(corner.Position, turn))]));
        }
        foreach (Engine.Model part in model.Parts)
            Collect(item, part, turn, pieces);
    }

    void Triangle(in Piece piece, int a, int b, int c)
    {
        Vector3 pa = piece.Places[a], pb = piece.Places[b], pc = piece.Places[c];
        // Twice the signed area. Its sign cancels out in the weights below, so triangles of both
        // directions are drawn. Those seen edge-on have almost no area and are skipped before the
        // division.
        float area = (pb.X - pa.X) * (pc.Y - pa.Y) - (pc.X - pa.X) * (pb.Y - pa.Y);
        if (MathF.Abs(area) < 1e-6f)
            return;
        ref readonly Vertex va = ref piece.Mesh.Vertices[a], vb = ref piece.Mesh.Vertices[b], vc = ref piece.Mesh.Vertices[c];
        Vector3 na = Vector3.TransformNormal(va.Normal, piece.Turn), nb = Vector3.TransformNormal(vb.Normal, piece.Turn),
            nc = Vector3.TransformNormal(vc.Normal, piece.Turn);
        int left = Math.Max(0, (int)MathF.Min(pa.X, MathF.Min(pb.X, pc.X))), right = Math.Min(width - 1, (int)MathF.Max(pa.X, MathF.Max(pb.X, pc.X)));
        int top = Math.Max(0, (int)MathF.Min(pa.Y, MathF.Min(pb.Y, pc.Y))), bottom = Math.Min(height - 1, (int)MathF.Max(pa.Y, MathF.Max(pb.Y, pc.Y)));
        for (int y = top; y <= bottom; y++)
        {
            for (int x = left; x <= right; x++)
            {
                float px = x + 0.5f, py = y + 0.5f;
                // Weights of the corners at the sample's centre, with a sum of 1. For corners
                // (0,0), (4,0) and (0,4), the area is 16, and the centre (1.5, 0.5) gives wb =
                // 0.375, wc = 0.125 and wa = 0.5. A negative weight means that the sample lies
                // outside.
                float wb = ((px - pa.X) * (pc.Y - pa.Y) - (pc.X - pa.X) * (py - pa.Y)) / area;
                float wc = ((pb.X - pa.X) * (py - pa.Y) - (px - pa.X) * (pb.Y - pa.Y)) / area;
                float wa = 1 - wb - wc;
                if (wa < 0 || wb < 0 || wc < 0)
                    continue;
                float depth = wa * pa.Z + wb * pb.Z + wc * pc.Z;
                int at = y * width + x;
                if (depth >= depths[at])
                    continue;
                depths[at] = depth;
                // The surface of the first corner holds for the whole triangle; only colours,
                // normals and skin positions are blended.
                Surface surface = va.Surface;
                Vector4 paint = va.Colour * wa + vb.Colour * wb + vc.Colour * wc;
                if (piece.Skin is { } skin && surface.Painted > 0)
                {
                    Vector4 spot = At(skin, va.Skin * wa + vb.Skin * wb + vc.Skin * wc);
                    // Painted blends from no skin at 0 to the full skin at 1. W is set to 1
                    // because the alpha of paint holds the openness for Shade, not a transparency.
                    // The alpha of the skin changes the roughness instead: 0 adds 0.35.
                    paint *= Vector4.Lerp(Vector4.One, spot with { W = 1 }, surface.Painted);
                    surface = surface with { Rough = Math.Clamp(surface.Rough + (1 - spot.W) * 0.35f, 0.05f, 1) };
                }
                var colour = new Vector3(paint.X, paint.Y, paint.Z);
                // Squaring the colour roughly converts it to linear light, which Film reverses at
                // the end.
                colours[at] = new Vector4(Shade(Vector3.Normalize(na * wa + nb * wb + nc * wc), colour * colour * piece.Tint, surface, paint.W), 1);
            }
        }
    }

    /// <summary>Colour of a skin at a point. The skin repeats beyond its edges.</summary>
    static Vector4 At(Picture skin, Vector2 place)
    {
        // Subtracting the floor repeats the skin for negative places too: -0.25 becomes 0.75,
        // which is column 6 of 8. The fraction of a tiny negative number can round to 1, so the
        // limit keeps the index inside.
        int x = Math.Min((int)((place.X - MathF.Floor(place.X)) * skin.Width), skin.Width - 1);
        int y = Math.Min((int)((place.Y - MathF.Floor(place.Y)) * skin.Height), skin.Height - 1);
        Span<byte> pixel = skin.Pixels.AsSpan((y * skin.Width + x) * 4, 4);
        return new Vector4(pixel[0], pixel[1], pixel[2], pixel[3]) / 255f;
    }

    /// <param name="open">0 in a recess, 1 in the open</param>
    static Vector3 Shade(Vector3 normal, Vector3 own, Surface surface, float open)
    {
        Vector3 viewer = -Vector3.UnitZ;
        // Z points away from the viewer, so such a normal faces backwards. Turning it round lights
        // both sides of thin surfaces.
        if (normal.Z > 0)
            normal = -normal;
        float facing = MathF.Max(0, Vector3.Dot(normal, viewer));
        float sun = MathF.Max(0, Vector3.Dot(normal, Sun)), rim = MathF.Max(0, Vector3.Dot(normal, Rim)), fill = MathF.Max(0, Vector3.Dot(normal, Fill));
        // Openness dims only the light from the surroundings, which runs from below to above with
        // the normal's height. The three lamps ignore it and cast no shadows.
        Vector3 light = own * (Vector3.Lerp(FromBelow, FromAbove, normal.Y * 0.5f + 0.5f) * 1.4f * open + SunLight * sun + RimLight * rim + FillLight * fill);

        // Roughness 0 gives the exponent 180 for a small highlight, 1 gives 10 for a wide one. The
        // reflection at the edge grows from 0.04 face-on to 0.64 at a grazing angle.
        float sharp = 180 + (10 - 180) * surface.Rough, edge = 0.04f + 0.6f * MathF.Pow(1 - facing, 5);
        Vector3 mirror = Vector3.Lerp(Vector3.One, own * 2.5f, surface.Metal);
        light += mirror * (SunLight * Shine(normal, viewer, Sun, sharp) * sun + RimLight * Shine(normal, viewer, Rim, sharp) * rim * 1.6f)
            * (1 - surface.Rough) * 0.9f;
        // reflection of a long lamp above, which gives round objects a highlight, above all metal
        Vector3 seen = Vector3.Reflect(-viewer, normal);
        // A bell curve that peaks where the reflected direction has the height 0.72, and widens
        // with roughness.
        float lamp = MathF.Exp(-MathF.Pow((seen.Y - 0.72f) / (0.1f + 0.3f * surface.Rough), 2));
        light += mirror * new Vector3(0.72f, 0.88f, 1f) * lamp * (edge * 2 + 0.05f + 0.35f * surface.Metal) * (1 - 0.6f * surface.Rough);
        return light + own * surface.Glow;
    }

    /// <summary>
    /// Compares the normal with the direction halfway between light and viewer. The lower limit
    /// matters, as a power of a negative number can be NaN.
    /// </summary>
    static float Shine(Vector3 normal, Vector3 viewer, Vector3 light, float sharp) =>
        MathF.Pow(MathF.Max(0, Vector3.Dot(normal, Vector3.Normalize(light + viewer))), sharp);

    /// <summary>Tone mapping: bright colours fade to white, as on film.</summary>
    static Vector3 Film(Vector3 light)
    {
        Vector3 c = light * Exposure;
        c = Vector3.Clamp(c * (2.51f * c + new Vector3(0.03f)) / (c * (2.43f * c + new Vector3(0.59f)) + new Vector3(0.14f)), Vector3.Zero, Vector3.One);
        return new Vector3(MathF.Pow(c.X, 0.4545f), MathF.Pow(c.Y, 0.4545f), MathF.Pow(c.Z, 0.4545f));
    }

    byte[] Average()
    {
        int wide = width / Fineness, high = height / Fineness;
        var pixels = new byte[wide * high * 4];
        for (int y = 0; y < high; y++)
        {
            for (int x = 0; x < wide; x++)
            {
                Vector4 sum = Vector4.Zero;
                for (int row = 0; row < Fineness; row++)
                {
                    foreach (Vector4 part in colours.AsSpan((y * Fineness + row) * width + x * Fineness, Fineness))
                        sum += part;
                }
                // Keeps uncovered pixels fully transparent and avoids a division by zero.
                if (sum.W == 0)
                    continue;
                // Colour is averaged over covered samples only, so the background does not darken
                // edges, and is multiplied by the cover after the tone mapping. With 4 of 16
                // samples covered, cover is 63.75 and the alpha byte 64.
                float cover = sum.W * 255f / (Fineness * Fineness);
                Vector3 colour = Film(new Vector3(sum.X, sum.Y, sum.Z) / sum.W) * cover;
                Span<byte> pixel = pixels.AsSpan((y * wide + x) * 4);
                (pixel[0], pixel[1], pixel[2], pixel[3]) = ((byte)(colour.X + 0.5f), (byte)(colour.Y + 0.5f), (byte)(colour.Z + 0.5f), (byte)(cover + 0.5f));
            }
        }
        return pixels;
    }
}

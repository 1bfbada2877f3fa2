using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Saltwing.Window.Interface;

/// <summary>
/// Sorts the quads of a frame into as few batches as possible: each change of texture costs time.
/// A quad may join an earlier batch when nothing that was drawn since lies in its place.
/// </summary>
sealed class BatchList
{
    // The library keeps 8192 quads before it sends them by itself, half-way through a shape.
    const int CornersAtOnce = 8000 * 4;

    readonly List<Batch> batches = [];
    readonly Stack<Batch> spare = [];

    public Vector2 Screen { get; set; }

    /// <summary>The blurred picture behind the glass. Shade that lies on it already may stay above: the picture would be as dark.</summary>
    public uint Frost { get; set; }

    /// <summary>In the order in which they are drawn.</summary>
    public IReadOnlyList<Batch> Batches => batches;

    public void Add(uint texture, in Corner a, in Corner b, in Corner c, in Corner d)
    {
        Vector2 low = Vector2.Min(Vector2.Min(a.At, b.At), Vector2.Min(c.At, d.At)), high = Vector2.Max(Vector2.Max(a.At, b.At), Vector2.Max(c.At, d.At));
        var batch = Find(texture, low, high);
        batch.Corners.Add(a);
        batch.Corners.Add(b);
        batch.Corners.Add(c);
        batch.Corners.Add(d);
        bool shade = a.IsShade && b.IsShade && c.IsShade && d.IsShade;
        (shade ? batch.Shaded : batch.Lit).Add(low, high, Screen);
    }

    Batch Find(uint texture, Vector2 low, Vector2 high)
    {
        int place = batches.Count;
        for (; place > 0; place--)
        {
            var batch = batches[place - 1];
            if (batch.Texture == texture)
                return batch;
            if (batch.Lit.Touches(low, high, Screen) || texture != Frost && batch.Shaded.Touches(low, high, Screen))
                break;
        }
        var added = spare.TryPop(out var used) ? used : new Batch();
        added.Texture = texture;
        batches.Insert(place, added);
        return added;
    }

    /// <summary>Draws everything and begins anew.</summary>
    public void Send()
    {
        Rlgl.DrawRenderBatchActive();
        Matrix4x4 view = Rlgl.GetMatrixModelview(), projection = Rlgl.GetMatrixProjection();
        UsePixels();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        foreach (var batch in batches)
        {
            var corners = CollectionsMarshal.AsSpan(batch.Corners);
            for (int start = 0; start < corners.Length; start += CornersAtOnce)
                Send(batch.Texture, corners[start..Math.Min(start + CornersAtOnce, corners.Length)]);
            batch.Clear();
            spare.Push(batch);
        }
        batches.Clear();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetMatrixModelView(view);
        Rlgl.SetMatrixProjection(projection);
    }

    /// <summary>The library counts in logical pixels on screens with fine ones.</summary>
    void UsePixels()
    {
        Rlgl.MatrixMode(MatrixMode.Projection);
        Rlgl.LoadIdentity();
        Rlgl.Ortho(0, Screen.X, Screen.Y, 0, 0, 1);
        Rlgl.MatrixMode(MatrixMode.ModelView);
        Rlgl.SetMatrixModelView(Matrix4x4.Identity);
    }

    static void Send(uint texture, ReadOnlySpan<Corner> corners)
    {
        Rlgl.SetTexture(texture);
        Rlgl.Begin(DrawMode.Quads);
        foreach (ref readonly var corner in corners)
        {
            Rlgl.Color4ub(Byte(corner.Light.X), Byte(corner.Light.Y), Byte(corner.Light.Z), Byte(corner.Light.W));
            Rlgl.TexCoord2f(corner.Uv.X, corner.Uv.Y);
            Rlgl.Vertex2f(corner.At.X, corner.At.Y);
        }
        Rlgl.End();
        Rlgl.SetTexture(0);
        Rlgl.DrawRenderBatchActive();
    }

    static byte Byte(float part) => (byte)(Math.Clamp(part, 0f, 1f) * 255f + 0.5f);
}

/*
 * Gathers the quads of a frame by texture and sends them to the graphics card in few draw calls.
 * Both Add methods let Find choose a batch, mark the covered area in one of its cover maps and
 * append the corners. Send then uploads and draws the batches in list order and empties them for
 * the next frame. Screen must be set before the first Add and stay the same until Send, because
 * the cover maps and the vertex shader divide by it.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Saltwing.Window.Interface;

/// <summary>
/// Sorts the quads of a frame into as few batches as possible, because each change of texture costs time.
/// A quad can be added to an earlier batch if nothing drawn after that batch overlaps it.
/// </summary>
sealed class BatchList
{
    readonly List<Batch> batches = [];
    /// <summary>
    /// Send puts emptied batches here and Find takes them out again, so their lists and cover maps
    /// are reused between frames.
    /// </summary>
    readonly Stack<Batch> spare = [];

    public Vector2 Screen { get; set; }

    /// <summary>Texture of the blurred scene. It may be drawn below shadows that were added before it, since the result is equally dark.</summary>
    public uint Frost { get; set; }

    /// <summary>All batches in drawing order.</summary>
    public IReadOnlyList<Batch> Batches => batches;

    public void Add(uint texture, in Corner a, in Corner b, in Corner c, in Corner d)
    {
        Vector2 low = Vector2.Min(Vector2.Min(a.At, b.At), Vector2.Min(c.At, d.At)), high = Vector2.Max(Vector2.Max(a.At, b.At), Vector2.Max(c.At, d.At));
        Span<Corner> corners = Add(texture, low, high, 1, a.IsShade && b.IsShade && c.IsShade && d.IsShade);
        (corners[0], corners[1], corners[2], corners[3]) = (a, b, c, d);
    }

    /// <summary>Reserves space for quads that belong together.</summary>
    /// <returns>four corners per quad, to be filled in</returns>
    public Span<Corner> Add(uint texture, Vector2 low, Vector2 high, int quads, bool shade)
    {
        Batch batch = Find(texture, low, high);
        (shade ? batch.Shaded : batch.Lit).Add(low, high, Screen);
        int before = batch.Corners.Count;
        // SetCount doesn't initialise the added corners, so the caller must write all of them, and
        // do so before the next Add, which may move the list to a larger array.
        CollectionsMarshal.SetCount(batch.Corners, before + quads * 4);
        return CollectionsMarshal.AsSpan(batch.Corners)[before..];
    }

    /// <summary>
    /// Walks from the last batch to the first. A batch with the same texture is taken even if the
    /// quad overlaps it, because quads within a batch are drawn in the order they were added. With
    /// batches A, B and C, a new texture that overlaps only B passes C and stops at place 2, so its
    /// batch goes between B and C. If nothing is in the way, it goes to the front.
    /// </summary>
    Batch Find(uint texture, Vector2 low, Vector2 high)
    {
        int place = batches.Count;
        for (; place > 0; place--)
        {
            Batch batch = batches[place - 1];
            if (batch.Texture == texture)
                return batch;
            if (batch.Lit.Touches(low, high, Screen) || texture != Frost && batch.Shaded.Touches(low, high, Screen))
                break;
        }
        Batch added = spare.TryPop(out Batch? used) ? used : new Batch();
        added.Texture = texture;
        batches.Insert(place, added);
        return added;
    }

    /// <summary>
    /// Pixels count from the upper left, clip space from the centre with y upwards: on a screen of
    /// 1920 by 1080, (960, 270) becomes (0, 0.5). The three locations must match those in Load.
    /// </summary>
    const string Corners = """
        #version 330
        layout(location = 0) in vec2 at;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 light;
        uniform vec2 screen;
        out vec2 place;
        out vec4 shine;
        void main()
        {
            place = uv;
            shine = clamp(light, 0.0, 1.0);
            gl_Position = vec4(at.x / screen.x * 2.0 - 1.0, 1.0 - at.y / screen.y * 2.0, 0.0, 1.0);
        }
        """, Pixels = """
        #version 330
        in vec2 place;
        in vec4 shine;
        uniform sampler2D picture;
        out vec4 colour;
        void main() { colour = texture(picture, place) * shine; }
        """;
    /// <summary>
    /// Indices have 16 bits and reach 65535 at most; 16000 quads use 64000 corners.
    /// </summary>
    const int Float = 0x1406, MostQuads = 16000;

    Shader shader;
    uint array, buffer;
    int screenPlace;

    /// <summary>Draws all batches and clears the list.</summary>
    public unsafe void Send()
    {
        // Raylib queues its own drawing, which has to be sent first to end up below the interface.
        Rlgl.DrawRenderBatchActive();
        if (array == 0)
            Load();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthTest();
        Rlgl.EnableShader(shader.Id);
        Vector2 size = Screen;
        Rlgl.SetUniform(screenPlace, &size, (int)ShaderUniformDataType.Vec2, 1);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableVertexArray(array);
        // Counted in quads and carried over from batch to batch, so that each upload uses a fresh
        // part of the buffer until it is full. If it is 15000 and a batch has 3000 quads, 1000 go
        // to the end and 2000 to the beginning, in two draw calls.
        int at = 0;
        foreach (Batch batch in batches)
        {
            Span<Corner> corners = CollectionsMarshal.AsSpan(batch.Corners);
            Rlgl.EnableTexture(batch.Texture);
            while (corners.Length > 0)
            {
                if (at == MostQuads)
                    at = 0;
                int quads = Math.Min(corners.Length / 4, MostQuads - at);
                fixed (Corner* first = corners)
                    Rlgl.UpdateVertexBuffer(buffer, first, quads * 4 * sizeof(Corner), at * 4 * sizeof(Corner));
                Rlgl.DrawVertexArrayElements(at * 6, quads * 6, null);
                at += quads;
                corners = corners[(quads * 4)..];
            }
            batch.Clear();
            spare.Push(batch);
        }
        batches.Clear();
        Rlgl.DisableVertexArray();
        Rlgl.DisableTexture();
        Rlgl.DisableShader();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    unsafe void Load()
    {
        shader = Raylib.LoadShaderFromMemory(Corners, Pixels);
        screenPlace = Raylib.GetShaderLocation(shader, "screen");
        array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(array);
        // The attributes below refer to the buffer bound at that time, so it has to be created
        // before them and while the vertex array is enabled.
        buffer = Rlgl.LoadVertexBuffer(null, MostQuads * 4 * sizeof(Corner), true);
        int offset = 0;
        foreach (var (place, numbers) in ((uint, int)[])[(0, 2), (1, 2), (2, 4)])
        {
            Rlgl.SetVertexAttribute(place, numbers, Float, false, sizeof(Corner), offset);
            Rlgl.EnableVertexAttribute(place);
            offset += numbers * sizeof(float);
        }
        var indices = new ushort[MostQuads * 6];
        for (int i = 0; i < MostQuads; i++)
        {
            int k = i * 4;
            Span<int> two = [k, k + 1, k + 2, k, k + 2, k + 3];
            for (int n = 0; n < 6; n++)
                indices[i * 6 + n] = (ushort)two[n];
        }
        fixed (ushort* i = indices)
            Rlgl.LoadVertexBufferElement(i, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }
}

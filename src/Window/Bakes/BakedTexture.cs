using System.Diagnostics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Creates a picture in small steps, on worker threads or on the graphics card between two frames.</summary>
interface IPainting : IDisposable
{
    /// <summary>Progress from 0 to 1.</summary>
    float Progress { get; }

    /// <summary>Continues the work for a moment.</summary>
    /// <param name="milliseconds">time available in this frame</param>
    /// <returns>the picture when it is finished, otherwise null</returns>
    Texture2D? Step(double milliseconds);
}

/// <summary>A texture that takes long to create. The old one is shown until the new one is ready.</summary>
sealed class BakedTexture(BakeCache cache, string name, bool repeats = false)
{
    string? madeFrom;
    Task<Mipmaps?>? kept;
    Func<IPainting>? begin;
    IPainting? painting;

    public Texture2D Texture { get; private set; }

    public bool Ready { get; private set; }

    public float Progress => Ready ? 1f : painting?.Progress ?? 0f;

    /// <summary>Requests a picture. Repeating the same request has no effect.</summary>
    /// <param name="from">everything that the picture depends on, as text</param>
    public void Want(string from, Func<IPainting> paint)
    {
        if (madeFrom == from)
            return;
        painting?.Dispose();
        (madeFrom, begin, painting, Ready) = (from, paint, null, false);
        kept = Task.Run(() => cache.Read(name, from));
    }

    public void Step(double milliseconds)
    {
        if (Ready || madeFrom is null)
            return;
        if (painting is null)
        {
            if (!kept!.IsCompleted)
                return;
            if (kept.Result is { } picture)
            {
                Take(Textures.Load(picture, repeats));
                return;
            }
            painting = begin!();
        }
        if (painting.Step(milliseconds) is not { } done)
            return;
        painting.Dispose();
        painting = null;
        Picture made = Textures.Read(done);
        string from = madeFrom;
        Task.Run(() => cache.Write(name, from, Mipmaps.Of(made)));
        Take(Textures.Finish(done, repeats));
    }

    void Take(Texture2D texture)
    {
        if (Texture.Id != 0)
            Raylib.UnloadTexture(Texture);
        // release everything that was needed to create the texture
        (Texture, Ready, kept, begin) = (texture, true, null, null);
    }
}

/// <summary>A picture that is painted by worker threads.</summary>
sealed class WorkerPainting(Func<Action<float>, Picture> paint) : IPainting
{
    Task<Picture>? task;

    public float Progress { get; private set; }

    public Texture2D? Step(double milliseconds)
    {
        task ??= Task.Run(() => paint(p => Progress = p));
        return task.IsCompleted ? Textures.Load(task.GetAwaiter().GetResult()) : null;
    }

    public void Dispose()
    {
    }
}

/// <summary>A picture that a shader paints in slices of some rows. With a software renderer, painting a whole sky at once would freeze the game for
/// seconds.</summary>
sealed class ShaderPainting : IPainting
{
    const int Slices = 256;

    readonly ShaderProgram shader;
    readonly GpuMesh quad = ScreenQuad.Upright();
    readonly RenderTexture2D target;
    readonly int size;
    int slice;

    /// <param name="prepare">sets the uniforms</param>
    public ShaderPainting(AssetFolder assets, string fragment, int size, Action<ShaderProgram>? prepare = null)
    {
        this.size = size;
        shader = new ShaderProgram(assets, "screen/part.vert", fragment);
        target = Raylib.LoadRenderTexture(size, size);
        shader.Use();
        prepare?.Invoke(shader);
    }

    public float Progress => slice / (float)Slices;

    public Texture2D? Step(double milliseconds)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableFramebuffer(target.Id);
        Rlgl.Viewport(0, 0, size, size);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        shader.Use();
        Stopwatch watch = Stopwatch.StartNew();
        while (slice < Slices && watch.Elapsed.TotalMilliseconds < milliseconds)
        {
            shader.Set("area", new System.Numerics.Vector4(0f, slice / (float)Slices, 1f, (slice + 1f) / Slices));
            quad.Draw();
            slice++;
            Textures.Wait();
        }
        Rlgl.DisableFramebuffer();
        Rlgl.EnableColorBlend();
        return slice < Slices ? null : target.Texture;
    }

    public void Dispose()
    {
        if (slice < Slices)
            Raylib.UnloadRenderTexture(target);
        else
            Rlgl.UnloadFramebuffer(target.Id);
        quad.Unload();
        shader.Unload();
    }
}

using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws a hall and what stands in it: first as the floor mirrors it, small and blurred, then as it is.</summary>
sealed class HallPass(AssetFolder assets, MeshStore store, SkinStore skins)
{
    /// <summary>The floor is not polished: a small picture is enough for it.</summary>
    const int MirrorShare = 4;

    readonly ShaderProgram things = new(assets, "scene/mesh.vert", "hall/thing.frag"), room = new(assets, "hall/room.vert", "hall/room.frag"),
        floor = new(assets, "scene/mesh.vert", "hall/floor.frag"), blur = new(assets, "screen/whole.vert", "screen/blur.frag");
    readonly GpuMesh quad = ScreenQuad.Upright();
    readonly HallShadow shadow = new(assets);
    DrawSurface? mirror, between;

    /// <summary>Before the surface of the camera is begun.</summary>
    public void DrawMirror(Hall hall, MeshPass meshes, in Eye eye, DrawSurface surface, ShadowPass shadows)
    {
        shadow.Draw(hall, shadows);
        int width = surface.Width / MirrorShare, height = surface.Height / MirrorShare;
        if (mirror is null || mirror.Width != width || mirror.Height != height)
        {
            mirror?.Unload();
            between?.Unload();
            (mirror, between) = (DrawSurface.Make(width, height), DrawSurface.Make(width, height));
        }
        mirror.Begin();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.ClearColor(6, 10, 15, 255);
        Rlgl.ClearScreenBuffers();
        Eye below = eye.Mirrored(hall.Object.Position.Y);
        DrawThings(hall, meshes, below);
        DrawRoom(hall, below);
        Rlgl.DisableDepthTest();
        quad.Fill(between!, blur, mirror, new Vector2(0.5f / mirror.Width, 0f));
        quad.Fill(mirror, blur, between!, new Vector2(0f, 0.9f / mirror.Height));
    }

    /// <param name="empty">without what stands in it</param>
    public void Draw(Hall hall, MeshPass meshes, in Eye eye, DrawSurface surface, bool empty)
    {
        if (!empty)
            DrawThings(hall, meshes, eye);
        DrawRoom(hall, eye);
        Begin(floor, hall, eye);
        floor.Set("mirrored", 0, mirror!.Texture);
        floor.Set("pixel", new Vector2(1f / surface.Width, 1f / surface.Height));
        shadow.Send(floor);
        floor.Set("toWorld", hall.Object.Matrix);
        store.Of(hall.Floor).Draw();
        if (!empty)
            DrawGlass(hall, meshes, eye);
    }

    /// <summary>Lies over everything that is drawn already.</summary>
    public void DrawGlass(Hall hall, MeshPass meshes, in Eye eye)
    {
        if (!meshes.Seen.Any(static s => s.Renderer.Material.SeeThrough))
            return;
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.DisableDepthMask();
        DrawThings(hall, meshes, eye, glass: true);
        Rlgl.EnableDepthMask();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
    }

    public void DrawThings(Hall hall, MeshPass meshes, in Eye eye, bool glass = false)
    {
        Rlgl.DisableBackfaceCulling();
        Begin(things, hall, eye);
        things.Set("glass", glass ? 1f : 0f);
        int toWorld = things.Place("toWorld");
        foreach (var (_, renderer, mesh) in meshes.Seen)
        {
            if (renderer.Material.SeeThrough != glass)
                continue;
            MeshPass.Send(things, renderer.Material, skins);
            things.Set(toWorld, renderer.Object.Matrix);
            store.Of(mesh).Draw();
        }
    }

    void DrawRoom(Hall hall, in Eye eye)
    {
        Rlgl.DisableBackfaceCulling();
        Begin(room, hall, eye);
        room.Set("toWorld", hall.Object.Matrix);
        store.Of(hall.Room).Draw();
    }

    static void Begin(ShaderProgram shader, Hall hall, in Eye eye)
    {
        shader.Use();
        shader.Set("toScreen", eye.ToScreen);
        shader.Set("eye", eye.Position);
        shader.Set("hall", new Vector4(hall.Object.Position, hall.Object.Scale.X));
    }
}

/*
 * Draws a hall in layers: solid contents, the room, the floor, then see-through parts, which blend
 * over what is already there. The floor shader reads two pictures made earlier, the reflection
 * blurred by Soften and the shadow from DrawShadow, so both calls belong before Draw in a frame.
 * What is drawn as contents comes from the list in MeshPass.Seen, which this class only reads and
 * the caller must have filled.
 */
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws a hall with its contents.</summary>
sealed class HallPass(AssetFolder assets, MeshStore store, SkinStore skins)
{
    /// <summary>Colour of places without any lamp light.</summary>
    public static readonly Colour Dark = new(0.024f, 0.039f, 0.059f);

    /// <summary>Blur of the reflections in the floor, as a share of the picture.</summary>
    const float BlurAcross = 0.0016f, BlurUpwards = 0.005f;

    readonly ShaderProgram things = new(assets, "scene/mesh.vert", "hall/thing.frag"), room = new(assets, "hall/room.vert", "hall/room.frag"),
        floor = new(assets, "scene/mesh.vert", "hall/floor.frag"), blur = new(assets, "screen/whole.vert", "screen/blur.frag");
    readonly GpuMesh quad = ScreenQuad.Upright();
    readonly HallShadow shadow = new(assets);
    DrawSurface? mirror, between;

    /// <summary>Blurs the reflection in the floor. Called before drawing on the camera's surface begins.</summary>
    public void Soften(DrawSurface picture)
    {
        if (between is null || between.Width != picture.Width)
        {
            between?.Unload();
            between = DrawSurface.Make(picture.Width, picture.Height);
        }
        Rlgl.DisableDepthTest();
        // The blur runs across into the second surface and then upwards back into the first, so a
        // surface is never read while it is drawn on and the result ends in the caller's picture.
        quad.Fill(between, blur, picture, new Vector2(BlurAcross, 0f));
        quad.Fill(picture, blur, between, new Vector2(0f, BlurUpwards));
        // Only a reference is kept, so the caller must leave this surface loaded and unchanged
        // until Draw has used it.
        mirror = picture;
    }

    /// <summary>
    /// Switches to a surface of its own, so call it before drawing on the camera's surface begins.
    /// </summary>
    public void DrawShadow(Hall hall, ShadowPass shadows) => shadow.Draw(hall, shadows);

    /// <summary>Draws everything except the floor.</summary>
    public void DrawInside(Hall hall, MeshPass meshes, in Eye eye)
    {
        DrawThings(hall, meshes, eye);
        DrawRoom(hall, eye);
    }

    /// <param name="empty">true to leave out the contents of the hall</param>
    public void Draw(Hall hall, MeshPass meshes, in Eye eye, DrawSurface surface, bool empty)
    {
        if (!empty)
            DrawThings(hall, meshes, eye);
        DrawRoom(hall, eye);
        Begin(floor, hall, eye);
        // Texture 0 stands in until Soften has run once.
        floor.Set("mirrored", 0, mirror?.Texture ?? 0);
        floor.Set("pixel", new Vector2(1f / surface.Width, 1f / surface.Height));
        shadow.Send(floor);
        floor.Set("toWorld", hall.Object.Matrix);
        store.Of(hall.Floor).Draw();
        if (!empty)
            DrawGlass(hall, meshes, eye);
    }

    /// <summary>Draws transparent parts on top of everything drawn before.</summary>
    public void DrawGlass(Hall hall, MeshPass meshes, in Eye eye)
    {
        if (!meshes.Seen.Any(static s => s.Renderer.Material.SeeThrough))
            return;
        Rlgl.EnableColorBlend();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        // Without depth writes, one pane does not hide another drawn after it. The mask must be
        // enabled again, or later solid objects would leave no depth.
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
            // Each seen mesh thus belongs to exactly one of the two rounds, solid or glass.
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
        // The fourth number is the scale along x alone, so the shaders get one scale for all
        // directions.
        shader.Set("hall", new Vector4(hall.Object.Position, hall.Object.Scale.X));
    }
}

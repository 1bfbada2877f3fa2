using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws a sharp shadow map for the nearest plane. Shadows on the land are part of its texture.</summary>
sealed class ShadowPass
{
    const int Size = 768;

    /// <summary>Distance in metres beyond which the shadows on a plane are not visible.</summary>
    const float Farthest = 120f;

    readonly ShaderProgram shader;
    readonly MeshStore store;
    readonly uint frame, map;
    Matrix4x4 toShadow;
    SceneObject? root;

    public ShadowPass(AssetFolder assets, MeshStore store)
    {
        this.store = store;
        shader = new ShaderProgram(assets, "scene/depth.vert", "scene/depth.frag");
        frame = Rlgl.LoadFramebuffer();
        map = Rlgl.LoadTextureDepth(Size, Size, false);
        Rlgl.EnableFramebuffer(frame);
        Rlgl.FramebufferAttach(frame, map, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Centre of the sphere that the map covers.</summary>
    public Vector3 Centre { get; private set; }

    public float Radius { get; private set; }

    /// <summary>Half the width and height of the map, in metres.</summary>
    public Vector2 Half { get; private set; }

    /// <summary>True when there is a map for this frame.</summary>
    public bool Ready { get; private set; }

    /// <summary>Whether an object gets shadows from the map, which only applies to the object that it was made for.</summary>
    public bool Covers(MeshRenderer renderer) => Ready && renderer.Shadowed && renderer.Object.Root == root;

    public void Skip() => Ready = false;

    public void Draw(MeshPass meshes, Mood mood)
    {
        Ready = false;
        var parts = meshes.Seen.Where(s => s.Renderer.Shadowed && s.Distance < Farthest * Farthest).ToList();
        if (parts.Count == 0)
            return;
        // use only the nearest object and its parts
        root = parts[0].Renderer.Object.Root;
        parts.RemoveAll(p => p.Renderer.Object.Root != root);
        var largest = parts.MaxBy(p => p.Mesh.Radius);
        Vector3 centre = largest.Renderer.Object.ToWorld(largest.Mesh.Centre);
        (Centre, Radius) = (centre, largest.Mesh.Radius * MathF.Abs(largest.Renderer.Object.Scale.X) * 1.02f);
        Eye sun = Eye.FromSun(mood.SunDirection, centre, Radius);
        // seen from the sun, a plane is often flat; the map is fitted to it, because its shadows would otherwise have jagged edges
        Vector2 half = Vector2.Zero;
        foreach (var (_, renderer, mesh) in parts)
        {
            for (int i = 0; i < 8; i++)
            {
                Vector3 share = new(i & 1, i >> 1 & 1, i >> 2), away = renderer.Object.ToWorld(Vector3.Lerp(mesh.Low, mesh.High, share)) - centre;
                half = Vector2.Max(half, Vector2.Abs(new(Vector3.Dot(away, sun.Right), Vector3.Dot(away, sun.Up))));
            }
        }
        Half = Vector2.Min(half * 1.02f, new(Radius));
        toShadow = sun.ToScreen * Matrix4x4.CreateScale(Radius / Half.X, Radius / Half.Y, 1f);

        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableFramebuffer(frame);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.DisableColorBlend();
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableBackfaceCulling();
        Rlgl.ClearScreenBuffers();
        shader.Use();
        shader.Set("toScreen", toShadow);
        int toWorld = shader.Place("toWorld");
        foreach (var (_, renderer, mesh) in parts)
        {
            shader.Set(toWorld, renderer.Object.Matrix);
            store.Of(mesh).Draw();
        }
        Ready = true;
    }

    public void Send(ShaderProgram receiver)
    {
        receiver.Set("toShadow", toShadow);
        receiver.Set("shadowMap", 2, map);
    }
}

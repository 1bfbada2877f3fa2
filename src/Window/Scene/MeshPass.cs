/*
 * Finds the meshes that one camera sees and draws them with variants of one shader: plain, with
 * shadows, or with the picture of a mirror. Collect must run first for the same camera, because it
 * refills the single list that Draw and the readers of Seen share. Draw then walks that list and
 * changes shader, mirror picture and material only where the next object needs it.
 */
using System.Numerics;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Draws all solid objects from near to far, so that hidden pixels cost little.</summary>
sealed class MeshPass
{
    readonly List<(float Distance, MeshRenderer Renderer, Mesh Mesh)> seen = [];
    readonly MeshStore store;
    readonly SkinStore skins;
    readonly Variant plain, shadowed;
    readonly Lazy<Variant> mirroring;

    public MeshPass(AssetFolder assets, MeshStore store, SkinStore skins)
    {
        (this.store, this.skins) = (store, skins);
        plain = new Variant(new ShaderProgram(assets, "scene/mesh.vert", "scene/mesh.frag"));
        shadowed = new Variant(new ShaderProgram(assets, "scene/mesh.vert", "scene/mesh.frag", "SHADOWS"));
        // Built when the first mirrored material is drawn, so a world without mirrors does not pay
        // for compiling it.
        mirroring = new(() => new Variant(new ShaderProgram(assets, "scene/mesh.vert", "scene/mesh.frag", "MIRRORS")));
    }

    /// <summary>Finds the texture with the picture of a mirror.</summary>
    public Func<RenderTarget, uint>? FindPicture { get; set; }

    public IReadOnlyList<(float Distance, MeshRenderer Renderer, Mesh Mesh)> Seen => seen;

    /// <summary>Finds all meshes that a camera sees.</summary>
    public void Collect(View view, Camera camera)
    {
        seen.Clear();
        Vector3 eye = camera.Object.Position;
        foreach (MeshRenderer renderer in view.Meshes)
        {
            if (renderer.For(camera) is { } mesh)
                seen.Add((Vector3.DistanceSquared(renderer.Object.ToWorld(mesh.Centre), eye), renderer, mesh));
        }
        // Squared distances sort in the same order as true ones without a square root: 3 and 5
        // metres become 9 and 25.
        seen.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
    }

    public void Draw(Air air, in Eye eye, SceneTextures textures, ShadowPass shadows)
    {
        if (seen.Count == 0)
            return;
        Prepare(plain, air, eye, textures);
        if (shadows.Ready)
        {
            Prepare(shadowed, air, eye, textures);
            shadows.Send(shadowed.Shader);
        }
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(eye.HiddenFace);
        Variant? current = null;
        foreach (var (_, renderer, mesh) in seen)
        {
            RenderTarget? mirrored = renderer.Material.Mirrored;
            Variant wanted = mirrored is not null ? mirroring.Value : shadows.Covers(renderer) ? shadowed : plain;
            // A mirrored object enters this block even if the variant stays the same, because two
            // mirrors in a row need different pictures. The first object enters too, since current
            // is still null.
            if (wanted != current || mirrored is not null)
            {
                if (mirrored is not null)
                    Prepare(wanted, air, eye, textures, FindPicture?.Invoke(mirrored));
                wanted.Shader.Use();
                // Makes Variant.Draw send the material again. The skin uses texture slot 1 in all
                // variants, so another variant may have replaced it since this one last drew.
                wanted.Last = null;
                current = wanted;
            }
            // The store uploads a mesh at its first use and notes the current frame, which keeps
            // MeshStore.EndFrame from unloading it.
            wanted.Draw(renderer, store.Of(mesh), skins);
        }
        Rlgl.SetCullFace(1);
        Rlgl.DisableBackfaceCulling();
    }

    public static void Send(ShaderProgram shader, Material material, SkinStore skins)
    {
        shader.Set("tint", Light(material.Tint));
        shader.Set("ownLight", Light(material.Light));
        shader.Set("glow", material.Glow);
        shader.Set("polish", material.Polish);
        shader.Set("skin", 1, skins.Of(material));
    }

    static Vector3 Light(Colour c) => new(c.R, c.G, c.B);

    static void Prepare(Variant variant, Air air, in Eye eye, SceneTextures textures, uint? mirrored = null)
    {
        air.Send(variant.Shader, eye, textures.Haze);
        variant.Shader.Set("sky", 0, textures.Sky);
        variant.Shader.Set("seaShine", air.Mood.DeepSea * 1.6f * air.Tint);
        // Only null is skipped. SceneDrawer's FindPicture gives 0 for a target without a surface,
        // and that 0 is still sent.
        if (mirrored is { } picture)
            variant.Shader.Set("reflection", 3, picture);
    }

    sealed class Variant(ShaderProgram shader)
    {
        readonly int toWorld = shader.Place("toWorld");

        public ShaderProgram Shader => shader;

        public Material? Last { get; set; }

        public void Draw(MeshRenderer renderer, GpuMesh mesh, SkinStore skins)
        {
            Material material = renderer.Material;
            if (material != Last)
            {
                Last = material;
                Send(shader, material, skins);
            }
            shader.Set(toWorld, renderer.Object.Matrix);
            mesh.Draw();
        }
    }
}

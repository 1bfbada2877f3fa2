using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Meshes that were drawn lately, in the card's memory.</summary>
sealed class MeshStore
{
    /// <summary>Frames after which an unused mesh is let go.</summary>
    const int Patience = 3600;

    readonly Dictionary<Mesh, GpuMesh> meshes = [];
    int frame;

    public GpuMesh Of(Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out GpuMesh? loaded))
            meshes[mesh] = loaded = new GpuMesh(mesh);
        loaded.LastUsed = frame;
        return loaded;
    }

    public void EndFrame()
    {
        if (++frame % Patience != 0)
            return;
        foreach (var (mesh, loaded) in meshes.Where(m => frame - m.Value.LastUsed > Patience).ToList())
        {
            loaded.Unload();
            meshes.Remove(mesh);
        }
    }
}

/// <summary>Painted skins in the card's memory. Until one is painted, white stands in for it.</summary>
sealed class SkinStore
{
    readonly Dictionary<Skin, uint> skins = [];
    readonly uint white = Rlgl.GetTextureIdDefault();

    public uint Of(Skin? skin)
    {
        if (skin is null)
            return white;
        if (skins.TryGetValue(skin, out uint id))
            return id;
        if (!skin.Picture.IsCompleted)
            return white;
        Texture2D texture = Textures.Load(skin.Picture.GetAwaiter().GetResult(), repeats: true);
        Raylib.SetTextureFilter(texture, TextureFilter.Anisotropic4X);
        return skins[skin] = texture.Id;
    }
}

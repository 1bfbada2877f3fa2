using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>A cache of meshes on the graphics card.</summary>
sealed class MeshStore
{
    /// <summary>Number of frames after which an unused mesh is removed.</summary>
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

using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Decides whether the last picture of a hall can be shown again. The camera always sways slightly, but between two frames by far less than
/// a pixel.</summary>
sealed class StillHall(MeshPass meshes, SkinStore skins)
{
    /// <summary>Movement in pixels that is not visible, and the distance of the contents from the centre of the hall in metres.</summary>
    const float Unseen = 0.6f, Reach = 7f;

    readonly List<Speck> specks = [];
    int looks;
    Eye drawn;

    /// <returns>false when the hall must be drawn again</returns>
    public bool Holds(View view, Hall hall, DrawSurface scene, DrawSurface finished)
    {
        if (view.Current is not { } camera)
            return false;
        var eye = new Eye(camera, scene.Width / (float)scene.Height, scene.Height);
        meshes.Collect(view, camera);
        int now = HashCode.Combine(hall, view.Cameras.Count, view.Glass, scene, finished, Things(), Lights(view, camera));
        if (now == looks && !view.GlassShot && Shift(hall, eye) * finished.Height < Unseen)
            return true;
        (looks, drawn) = (now, eye);
        return false;
    }

    int Things()
    {
        var sum = new HashCode();
        foreach (var (_, renderer, mesh) in meshes.Seen)
        {
            Material material = renderer.Material;
            sum.Add(HashCode.Combine(mesh, renderer.Object.Matrix, skins.Of(material), material.Tint, material.Light, material.Glow, material.Polish));
        }
        return sum.ToHashCode();
    }

    int Lights(View view, Camera camera)
    {
        specks.Clear();
        foreach (ISpeckSource source in view.SpeckSources)
            source.Add(specks, camera);
        var sum = new HashCode();
        foreach (Speck speck in specks)
            sum.Add(HashCode.Combine(speck.Position, speck.Size, speck.Colour, speck.Cover));
        return sum.ToHashCode();
    }

    /// <summary>Greatest movement of the contents in the picture since it was drawn, as a share of its height.</summary>
    float Shift(Hall hall, in Eye eye)
    {
        float most = 0f;
        foreach (Vector3 place in (ReadOnlySpan<Vector3>)[new(Reach, 1f, 0f), new(-Reach, 1f, 0f), new(0f, 1f, Reach), new(0f, 1f, -Reach)])
        {
            Vector3 there = hall.Object.ToWorld(place);
            most = MathF.Max(most, Vector2.Distance(OnScreen(there, eye), OnScreen(there, drawn)));
        }
        return most;
    }

    static Vector2 OnScreen(Vector3 place, in Eye eye)
    {
        Vector4 p = Vector4.Transform(new Vector4(place, 1f), eye.ToScreen);
        return new Vector2(p.X * eye.Aspect, p.Y) / (2f * MathF.Max(p.W, 0.01f));
    }
}

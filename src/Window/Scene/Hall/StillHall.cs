using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Tells whether a hall looks as it did when it was last drawn. Its eye always sways, but from one picture to the next by
/// far less than a pixel: drawing it anew each time would show nothing.</summary>
sealed class StillHall(MeshPass meshes, SkinStore skins)
{
    /// <summary>Pixels by which things may move unseen, and how far from the middle things stand, in the hall's own metres.</summary>
    const float Unseen = 0.6f, Reach = 7f;

    readonly List<Speck> specks = [];
    int looks;
    Eye drawn;

    /// <returns>false: it has to be drawn now</returns>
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

    /// <summary>How far the things in the hall have moved in the picture since it was drawn, in heights of it.</summary>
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

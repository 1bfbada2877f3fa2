using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>A 3D model inside the interface. A camera of its own draws it into a picture, which a graph shows. One unit is one logical pixel.</summary>
public sealed class UiModel
{
    /// <summary>Position of the first model, far from every scene. Each model gets a place of its own there.</summary>
    static readonly Vector3 Studio = new(0, -50000, 0);
    const float Apart = 20000f, Depth = 5000f;

    static int last;

    readonly SceneObject studio;
    readonly RenderTarget target;

    public UiModel(float width, float height, int pixelsPerUnit = 1)
    {
        int number = Interlocked.Increment(ref last);
        target = new RenderTarget("model" + number, (int)width * pixelsPerUnit, (int)height * pixelsPerUnit);
        studio = new SceneObject("Model " + number) { Position = Studio + Vector3.UnitX * (number % 100 * Apart) };
        studio.Keep();
        Stand = new SceneObject("Stand", studio);
        var eye = new SceneObject("Eye", studio) { LocalPosition = new Vector3(0, 0, -Depth) };
        eye.Add(new Camera
        {
            Target = target,
            FlatSize = height / 2f,
            Clear = CameraClear.Colour,
            Background = Colour.Clear,
            Near = 1f,
            Far = 2 * Depth,
        });
    }

    /// <summary>Parent of everything that is shown. Its origin is the centre of the picture.</summary>
    public SceneObject Stand { get; }

    public SceneObject? Content { get; private set; }

    /// <summary>Shows an object in place of the previous one, which is destroyed.</summary>
    public void Show(SceneObject? thing, float scale)
    {
        if (Content.Exists())
            Content.Destroy();
        Content = thing;
        if (thing is null)
            return;
        thing.SetParent(Stand, keepWorldPose: false);
        thing.LocalPosition = Vector3.Zero;
        thing.LocalScale = new Vector3(scale);
    }

    public void Dispose()
    {
        if (studio.Exists())
            studio.Destroy();
    }

    internal void Draw(Canvas canvas, Rect area) => canvas.Picture(target.Address, area, Colour.White);
}

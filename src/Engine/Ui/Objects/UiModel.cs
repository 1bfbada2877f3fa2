using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Objects of the scene inside the interface: a camera of their own looks at them, and a graph shows its
/// picture. One unit is one logical pixel, as for everything on a screen.</summary>
public sealed class UiModel
{
    /// <summary>Far from every battle and showroom, each at a place of its own.</summary>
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

    /// <summary>What hangs below it is seen; its origin is the middle of the picture.</summary>
    public SceneObject Stand { get; }

    public SceneObject? Content { get; private set; }

    /// <summary>Puts an object on the stand in place of the one before, which is destroyed.</summary>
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

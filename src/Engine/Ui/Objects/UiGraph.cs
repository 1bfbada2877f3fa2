namespace Saltwing.Engine.Ui;

/// <summary>A plain shape or an empty area that takes touches. It can show a 3D model.</summary>
public class UiGraph : UiObject
{
    public Colour? Colour { get; set; }

    /// <summary>The 3D model shown in this area.</summary>
    public UiModel? Model { get; private set; }

    /// <summary>Shows a model. The previous one is disposed of, unless it is to be kept.</summary>
    public void Show(UiModel? model, bool keepOld = false)
    {
        if (Model is not null && !keepOld)
            Model.Dispose();
        Model = model;
    }

    public override void Dispose()
    {
        Show(null);
        base.Dispose();
    }

    protected override bool IsSolid => true;

    protected internal override void Draw(Canvas canvas)
    {
        base.Draw(canvas);
        Model?.Draw(canvas, new Rect(0, 0, Width, Height));
    }
}

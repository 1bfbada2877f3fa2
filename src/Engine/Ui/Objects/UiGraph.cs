namespace Saltwing.Engine.Ui;

/// <summary>A shape or an empty area that takes touches, and may hold something that lives in the scene.</summary>
public class UiGraph : UiObject
{
    public Colour? Colour { get; set; }

    /// <summary>A view of the scene's objects inside this area.</summary>
    public UiModel? Model { get; private set; }

    /// <summary>Shows a model in place of the one before, which is destroyed unless it is to be kept.</summary>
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

using Saltwing.Engine.Ui;

namespace Saltwing.Game.FightPage;

/// <summary>Mark beside the crosshair that shows how far the mouse has pushed the stick, so that the player does not have to look away from the aim.</summary>
partial class SteerMark
{
    const float Unseen = 6f;

    static readonly Colour ink = Palette.Own;

    /// <summary>Distance from the middle in logical pixels.</summary>
    public Vector2 Push { get; set; }

    protected override void Draw(Canvas canvas)
    {
        base.Draw(canvas);
        float length = Push.Length();
        if (length < Unseen)
            return;
        float seen = Smooth.Clamp01((length - Unseen) / 20f);
        Vector2 middle = Size / 2, end = middle + Push;
        if (length > 30f)
            canvas.Line([middle + Push * (28f / length), end], 1.5f, ink.Fade(0.35f * seen));
        canvas.Disc(end, 6f, Colour.Black.Fade(0.25f * seen));
        canvas.Arc(end, 5f, 2f, 0f, 360f, ink.Fade(0.9f * seen));
    }
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game.FightPage;

/// <summary>A small diamond beside an enemy. It fills when rounds fired now would meet him.</summary>
partial class LeadMark
{
    const float Radius = 7f;

    public bool OnTarget { get; set; }

    protected override void Draw(Canvas canvas)
    {
        base.Draw(canvas);
        Vector2 middle = Size / 2;
        ReadOnlySpan<Vector2> corners = [middle - new Vector2(0f, Radius), middle + new Vector2(Radius, 0f), middle + new Vector2(0f, Radius), middle - new Vector2(Radius, 0f)];
        if (OnTarget)
            canvas.Fill(corners, [Palette.Warning, Palette.Warning, Palette.Warning, Palette.Warning]);
        canvas.Line(corners, 4f, Colour.Black.Fade(0.25f), closed: true);
        canvas.Line(corners, 2f, Palette.Warning, closed: true);
    }
}

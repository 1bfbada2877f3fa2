using Saltwing.Engine.Ui;

namespace Saltwing.Game.FightPage;

/// <summary>Red arcs around the middle of the screen that show the directions of hits on the player's plane.</summary>
partial class DamageRing
{
    const int Most = 4;
    const float Seconds = 1.6f, Radius = 262f, HalfWidth = 14f;

    readonly (float Angle, double Until)[] hits = new (float, double)[Most];
    int next;

    /// <param name="angle">angle in degrees clockwise from the top</param>
    public void Add(float angle)
    {
        hits[next] = (angle, World.Current.Clock.Time + Seconds);
        next = (next + 1) % Most;
    }

    protected override void Draw(Canvas canvas)
    {
        base.Draw(canvas);
        double now = World.Current.Clock.Time;
        foreach ((float angle, double until) in hits)
        {
            if (until <= now)
                continue;
            float left = (float)(until - now) / Seconds;
            canvas.Arc(Size / 2, Radius, 14f, angle - HalfWidth, angle + HalfWidth, Palette.Warning.Fade(0.25f * left));
            canvas.Arc(Size / 2, Radius, 5f, angle - HalfWidth, angle + HalfWidth, Palette.Warning.Fade(left));
        }
    }
}

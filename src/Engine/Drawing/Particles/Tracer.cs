using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A glowing round with a bright line behind it. The line grows out of the muzzle and fades with the distance flown.</summary>
public sealed class Tracer : Component, ISpeckSource
{
    /// <summary>Widths of the glow around the line and at its head, as multiples of the line's width, and the share of the light that the glow has.</summary>
    const float GlowWidth = 5f, GlowShare = 0.16f, HeadWidth = 7f;

    /// <summary>Distance from the muzzle at which the line is drawn at its true position again.</summary>
    const float Meets = 300f;

    Vector3 start;

    public float Length { get; set; } = 40f;

    /// <summary>Half the width of the bright line.</summary>
    public float Width { get; set; } = 0.1f;

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>Distance after which a third of the light is left.</summary>
    public float Burning { get; set; } = 500f;

    /// <summary>Sideways offset at the start, in the coordinates of the round. Without it, a player who looks along the gun would see only a dot.</summary>
    public Vector3 Aside { get; set; }

    /// <summary>Share of the round's speed that is relative to its shooter.</summary>
    public float Ahead { get; set; } = 1f;

    public void Add(List<Speck> specks, Camera camera)
    {
        if (!camera.SeesLayer(Object.Layer))
            return;
        Vector3 head = Object.Position;
        float flown = Vector3.Distance(start, head) * Ahead, length = MathF.Min(Length, flown);
        if (length < 0.1f)
            return;
        Vector3 tail = head - Object.Forward * length + Shift(flown - length);
        head += Shift(flown);
        Vector3 light = new Vector3(Colour.R, Colour.G, Colour.B) * MathF.Exp(-flown / Burning), way = tail - head;
        specks.Add(new Speck { Shape = SpeckShape.Streak, Position = head, Way = way, Size = Width * GlowWidth, Colour = light * GlowShare, Cover = 0.7f });
        specks.Add(new Speck { Shape = SpeckShape.Ribbon, Position = head, Way = way, Size = Width, EndSize = Width * 0.4f, Colour = light, Cover = 1f });
        specks.Add(new Speck { Shape = SpeckShape.Glow, Position = head, Size = Width * HeadWidth, Colour = light * 0.6f, Cover = 0.5f });
    }

    Vector3 Shift(float flown)
    {
        float aside = MathF.Max(0f, 1f - flown / Meets);
        return Space.Rotate(Object.Rotation, Aside) * (aside * aside);
    }

    protected override void OnEnabled()
    {
        World.View.Show(this);
        start = Object.Position;
    }

    protected override void OnDisabled() => World.View.Hide(this);
}

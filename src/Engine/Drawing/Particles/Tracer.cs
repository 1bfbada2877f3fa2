using System.Numerics;

namespace Saltwing.Engine;

/// <summary>A glowing round and the line that the eye keeps of its way. It grows out of the muzzle and burns down.</summary>
public sealed class Tracer : Component, ISpeckSource
{
    /// <summary>The glow around the line, measured in its width, and how much of the light it has.</summary>
    const float GlowWidth = 5f, GlowShare = 0.16f, HeadWidth = 7f;

    /// <summary>Units until it is drawn where it flies.</summary>
    const float Meets = 300f;

    Vector3 start;

    public float Length { get; set; } = 40f;

    /// <summary>Half the width of the bright line.</summary>
    public float Width { get; set; } = 0.1f;

    public Colour Colour { get; set; } = Colour.White;

    /// <summary>A third of the light is left after so many units.</summary>
    public float Burning { get; set; } = 500f;

    /// <summary>Drawn so far beside its way at first, in its own frame: who looks along a gun would see only a dot.</summary>
    public Vector3 Aside { get; set; }

    /// <summary>Share of its speed by which it leaves its shooter behind.</summary>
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

    protected internal override void CopyFrom(Component source)
    {
        var t = (Tracer)source;
        (Length, Width, Colour, Burning) = (t.Length, t.Width, t.Colour, t.Burning);
    }
}

namespace Saltwing.Game;

/// <summary>Shows a pilot who drops things where the next one would land: a line through the air, and a frame on the ground that is red over a friend
/// who waits for it.</summary>
public sealed class Projection : Component
{
    /// <summary>Logical pixels that a drop of size 1 is wide from 1 unit away.</summary>
    const float FrameScale = 700f;

    /// <summary>Logical pixels: smaller ones are not found on the land.</summary>
    const float Smallest = 48f;

    static readonly Colour mint = new(0.5647059f, 0.9882353f, 0.8392157f), red = new(1f, 0f, 0f);

    PlaneDrops drops = null!;
    LineStrip line = null!;

    protected override void OnStarted()
    {
        drops = Get<PlaneDrops>()!;
        line = Object.Add(new LineStrip { StartWidth = 0.15f, EndWidth = 1.6f });
    }

    protected override void OnLateUpdate()
    {
        line.Clear();
        line.Points.AddRange(drops.Path);
        CrossHair frame = CrossHair.Instance;
        bool lands = drops is { dropAimOn: true, Landing: not null };
        if (lands != frame.isVisible)
            frame.SetVisiable(lands);
        if (drops.Landing is not { } landing)
            return;
        Camera camera = BattleCamMgr.Instance.CurrentCamera;
        // a frame that lies on the ground is flat to a pilot who looks along it
        float slant = Space.Angle(-camera.Object.Forward, landing.Normal);
        float width = MathF.Max(drops.Size * FrameScale / Vector3.Distance(camera.Object.Position, landing.Point), Smallest);
        frame.UpdateTargetRect(landing.Point, new Vector2(width, width * MathF.Min(1f, 1f - slant / 90f)));
        Colour colour = drops.IsOnSupplyTarget ? red : mint;
        frame.SetColor(colour);
        // the pilot looks along its first part, which would lead his eye past the frame
        (line.StartColour, line.EndColour) = (colour.Fade(0f), colour);
    }

    protected override void OnRelease()
    {
        if (CrossHair.Exist)
            CrossHair.Instance.SetVisiable(false);
    }
}

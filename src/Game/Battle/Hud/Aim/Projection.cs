namespace Saltwing.Game;

/// <summary>Shows where the next drop would land: a line through the air, and a frame on the ground. The frame is red over a friendly unit that
/// waits for supplies.</summary>
public sealed class Projection : Component
{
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
        line.Enabled = FightMgr.Inst is not { isInMovie: true };
        line.Clear();
        line.Points.AddRange(drops.Path);
        CrossHair frame = CrossHair.Instance;
        bool lands = drops is { dropAimOn: true, Landing: not null };
        if (lands != frame.isVisible)
            frame.SetVisiable(lands);
        if (drops.Landing is not { } landing)
            return;
        Camera camera = BattleCamMgr.Instance.CurrentCamera;
        // the frame is as wide as the drop is there; seen at a low angle, it is flat, because drops fall level
        float width = camera.ToScreen(landing.Point + camera.Object.Right * drops.SizeAt(landing.Point)).X - camera.ToScreen(landing.Point).X;
        frame.UpdateTargetRect(landing.Point, new Vector2(width, width * MathF.Abs(Vector3.Normalize(landing.Point - camera.Object.Position).Y)));
        Colour colour = drops.IsOnSupplyTarget ? red : mint;
        frame.SetColor(colour);
        // the line starts transparent: the pilot looks along its first part, which would distract from the frame
        (line.StartColour, line.EndColour) = (colour.Fade(0f), colour);
    }

    protected override void OnRelease()
    {
        if (CrossHair.Exist)
            CrossHair.Instance.SetVisiable(false);
    }
}

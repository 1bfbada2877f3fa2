namespace Saltwing.Game;

/// <summary>Fades a plane to the colour of deep water when it becomes invisible, and back. Meanwhile it shimmers.</summary>
public sealed class CloakShow : Component
{
    const float FadeSeconds = 3f;

    static readonly Colour invisibleColor = new(0.0823f, 0.259f, 0.302f), shimmer = new(0.10f, 0.45f, 0.55f);

    readonly List<MeshRenderer> skin = [];
    float hidden, wanted;

    public void Hide(bool on)
    {
        wanted = on ? 1f : 0f;
        Wake();
    }

    /// <summary>Restores the plane's own colours at once.</summary>
    public void Drop()
    {
        hidden = wanted = 0f;
        Paint();
    }

    /// <summary>Shows the unit as it is now, and fades whenever it becomes invisible or visible.</summary>
    public void Follow(UnitBehaviour unit)
    {
        if (unit.invisibleState != InvisibleState.visible)
        {
            hidden = wanted = 1f;
            Paint();
        }
        this.Listen<UnitChanged>(change =>
        {
            if (change.Unit == unit)
                Hide(unit.invisibleState != InvisibleState.visible);
        });
    }

    protected override void OnAwake()
    {
        var parts = new List<MeshRenderer>();
        Object.Collect(parts);
        skin.AddRange(parts.Where(static part => part.Material.Skin is not null));
    }

    protected override void OnUpdate()
    {
        if (hidden == wanted)
        {
            Sleep();
            return;
        }
        hidden = Space.MoveTowards(hidden, wanted, Clock.Delta / FadeSeconds);
        Paint();
    }

    void Paint()
    {
        float run = MathF.Sin(hidden * MathF.PI);
        foreach (MeshRenderer part in skin)
        {
            part.Material.Tint = Colour.Lerp(Colour.White, invisibleColor, hidden);
            part.Material.Light = Colour.Lerp(Colour.Black, shimmer, run * run);
        }
    }
}

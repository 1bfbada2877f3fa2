namespace Saltwing.Game;

/// <summary>A plane that hides takes the colour of deep water, and its own again when it is seen. A shimmer runs over it
/// while it changes.</summary>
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

    /// <summary>Its own colours at once.</summary>
    public void Drop()
    {
        hidden = wanted = 0f;
        Paint();
    }

    /// <summary>From now on it hides and shows itself with its unit.</summary>
    public void Follow(UnitBehaviour unit) => this.Listen<UnitChanged>(change =>
    {
        if (change.Unit == unit)
            Hide(unit.invisibleState != InvisibleState.visible);
    });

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

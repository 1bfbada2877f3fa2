namespace Saltwing.Game;

/// <summary>Lets a shell glow for a moment after it has left the barrel.</summary>
public sealed class ShellGlow : Component
{
    const float Seconds = 0.5f;

    static readonly Colour fresh = new(4f, 4f, 4f), cooling = new(5f, 0.7f, 0.7f);

    MeshRenderer body = null!;
    ArtilleryShellMove shell = null!;

    protected override void OnStarted() => (body, shell) = (Object.GetBelow<MeshRenderer>()!, Get<ArtilleryShellMove>()!);

    protected override void OnUpdate()
    {
        if (shell.Age <= Seconds)
            body.Material.Tint = Colour.Lerp(fresh, cooling, shell.Age / Seconds);
    }
}

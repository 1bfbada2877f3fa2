namespace Saltwing.Game;

/// <summary>Keeps its object through all scenes.</summary>
public sealed class DontDestroy : Component
{
    protected override void OnCreated() => Object.Keep();
}

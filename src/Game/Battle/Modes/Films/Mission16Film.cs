namespace Saltwing.Game;

/// <summary>Radars stand on the old camps, and command posts around the weir house.</summary>
public sealed class Mission16Film : MissionFilm
{
    public const int Mission = 16;

    protected override void OnAwake() => OldCamps.Place();
}

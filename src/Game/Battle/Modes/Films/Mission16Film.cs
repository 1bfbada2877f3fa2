namespace Saltwing.Game;

/// <summary>Scenery of mission 16: the buildings of the old camps, among which the enemy's radars and command posts stand.</summary>
public sealed class Mission16Film : MissionFilm
{
    public const int Mission = 16;

    protected override void OnAwake() => OldCamps.Place();
}

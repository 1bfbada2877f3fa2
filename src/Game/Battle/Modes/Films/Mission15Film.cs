using Saltwing.Game.Maps;
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The ferry over which the flying boat hangs: her passengers see a hotel above the left funnel.</summary>
public sealed class Mission15Film : MissionFilm
{
    public const int Mission = 15;

    protected override void OnCreated() => Sights.Launch(new Course(static () => Ships.Patience, -3600f, 3100f, 1100f, 11f));
}

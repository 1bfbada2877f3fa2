using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenery of mission 10: the border post with its yellow box, and the sheds for the letters that did not fit into it.</summary>
public sealed class Mission10Film : MissionFilm
{
    public const int Mission = 10;

    protected override void OnAwake()
    {
        OldCamps.Place();
        foreach (float x in (ReadOnlySpan<float>)[3236f, 3262f])
            OldCamps.Put(Kit.Once("letter shed", Models.Barracks.LetterShed), x, 2604f, 12f);
    }
}

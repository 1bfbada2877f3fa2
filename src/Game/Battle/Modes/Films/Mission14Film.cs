using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenery of mission 14: the forts that the player took in mission 6. Now he breaks their doors.</summary>
public sealed class Mission14Film : MissionFilm
{
    public const int Mission = 14;

    const int Taken = 6061;

    protected override void OnAwake()
    {
        Configs.MapStroyCombatData row = MapStroyCombatMgr.Instance.GetById(Taken);
        for (int i = 0; i < row.unitCount; i++)
            OldCamps.Put(Buildings.Get("fort"), row.posX[i], row.posZ[i], row.rotY[i]);
    }
}

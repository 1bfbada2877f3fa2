using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenery of mission 7: beside each fort the well that it guards, with oxen, and a boat from the time when there was a sea.</summary>
public sealed class Mission7Film : MissionFilm
{
    public const int Mission = 7;

    const int Forts = 7031;

    /// <summary>Metres from the middle of a fort to its well and to the boat, and the angle at which the boat lies.</summary>
    const float Well = 95f, Boat = 130f, Lean = 16f;

    protected override void OnAwake()
    {
        Configs.MapStroyCombatData row = MapStroyCombatMgr.Instance.GetById(Forts);
        for (int i = 0; i < row.unitCount; i++)
        {
            float heading = 70f * i;
            Vector3 fort = new(row.posX[i], 0f, row.posZ[i]), aside = Space.Rotate(Space.Euler(0f, heading, 0f), Vector3.UnitX);
            Vector3 well = fort + aside * Well, boat = fort - aside * Boat;
            OldCamps.Put(Kit.Once("watering place", WateringPlace.Build), well.X, well.Z, heading);
            Ships.PatrolBoat.Place().SetPose(boat with { Y = Ground.HeightAt(boat.X, boat.Z) }, Space.Euler(0f, heading, Lean));
        }
    }
}

using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The four places that the player supplies in mission 4. Their buildings stand in later missions on the same land, too.</summary>
static class OldCamps
{
    const int First = 4011, Last = 4014;

    public static void Place()
    {
        for (int camp = First; camp <= Last; camp++)
        {
            Configs.MapStroyCombatData row = MapStroyCombatMgr.Instance.GetById(camp);
            Put(Buildings.Get(BuidingAttrMgr.Instance.GetModelName(row.unitConfigId)), row.posX[0], row.posZ[0], row.rotY[0]);
        }
    }

    public static void Put(Model building, float x, float z, float heading) =>
        building.Place().SetPose(new Vector3(x, Ground.HeightAt(x, z), z), Space.Euler(0f, heading, 0f));
}

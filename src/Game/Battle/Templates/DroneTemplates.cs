/*
 * Builds two kinds of drone units: a swarm, whose five drones share one collider, one UnitWrap and
 * one controller, and a single scout. Both start from Body, which makes the part that is common to
 * them, and then add their models and controllers.
 */
using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Planes without a cockpit.</summary>
sealed class DroneTemplates : IContent
{
    const int SwarmSize = 5;
    const float SwarmRadius = 20f;

    public void Register(Session session)
    {
        Templates.Register(BodyPaths.Unit + UnitSpecificType.Pilotless, Swarm);
        Templates.Register(BodyPaths.Unit + UnitSpecificType.UAV, Scout);
    }

    static SceneObject Swarm()
    {
        SceneObject swarm = Body("Swarm", new Vector3(30f, 12f, 30f));
        // The group hangs below the bank pivot, so turning the pivot turns the whole swarm.
        var group = new SceneObject(PilotlessUnitAction.Group, new SceneObject(PlaneAICtrl.BankPivot, swarm));
        for (int i = 0; i < SwarmSize; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / (SwarmSize - 1));
            // Drone 0 is the centre. The other four stand 90 degrees apart, hence the division by
            // SwarmSize - 1: drone 1 is at (20, 0, 0), drone 2 at (0, -8, -20). The factor 0.4
            // tilts the ring.
            Vehicles.Drone.Place(group).LocalPosition = i == 0 ? Vector3.Zero : new Vector3(sin, cos * 0.4f, cos) * SwarmRadius;
        }
        swarm.Add<PlaneAICtrl>();
        swarm.Add<PlaneLook>();
        return swarm;
    }

    static SceneObject Scout()
    {
        SceneObject scout = Body("Scout", new Vector3(12f, 5f, 8f));
        Vehicles.Drone.Place(scout);
        scout.Add<UAVUnitControl>();
        return scout;
    }

    static SceneObject Body(string name, Vector3 size)
    {
        var body = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        body.Add(new Collider { Size = size });
        body.Add<UnitWrap>();
        return body;
    }
}

namespace Saltwing.Battle;

/// <summary>Planes as the rules see them: what can be hit, and the nodes that lean and aim.</summary>
public sealed class PlaneBodies : IContent
{
    /// <summary>What can be hit of a plane: less than one sees, or every second pass nose to nose would be a crash. Farther
    /// away <see cref="FarSize"/> makes enemies easier to hit.</summary>
    static readonly Vector3 enemyBody = new(7f, 2.5f, 11f), ownBody = new(6f, 2f, 10f);

    public void Register(Session session)
    {
        Templates.RegisterFamily(FightConst.PATH_PLANE_BODY, Piloted);
        Templates.Register(FightConst.PATH_PLAYER_RIG, Rig);
    }

    public static SceneObject Drone(string name, Vector3 size)
    {
        var body = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        body.Add(new Collider { Size = size });
        body.Add<UnitWrap>();
        return body;
    }

    static SceneObject Piloted(string name)
    {
        var plane = new SceneObject(name) { Layer = FightConst.LAYER_UNIT };
        var lean = new SceneObject(PlaneAICtrl.BankPivot, plane);
        Collider body = plane.Add(new Collider { Size = enemyBody });
        plane.Add(new FarSize { Model = lean, Body = body, BodySize = enemyBody });
        plane.Add<UnitWrap>();
        plane.Add<PlaneAICtrl>();
        return plane;
    }

    static SceneObject Rig()
    {
        var rig = new SceneObject("Plane") { Layer = FightConst.LAYER_UNIT };
        SceneObject level = rig;
        foreach (string name in (string[])[PlayerRig.Fighter, PlayerRig.FightRotate, PlayerRig.AeroRotate, PlayerRig.LayerX])
            level = new SceneObject(name, level);
        _ = new SceneObject(PlayerRig.RealModel, level);
        new SceneObject(PlayerRig.ModelMaster, level).LocalEulerAngles = new Vector3(-0.7f, 0f, 0f);
        var body = new SceneObject("Body", level) { Layer = FightConst.LAYER_UNIT };
        body.Add(new Collider { Size = ownBody });
        body.Add<PlayerPlaneTrigger>();
        rig.Add<UnitWrap>();
        rig.Add<PlayerPlaneCompentMgr>();
        rig.Add<PlayerPlaneCtrl>();
        rig.Add<SpeedCtrl>();
        rig.Add<PlayerPlaneFlightRange>();
        rig.Add<SACtrl>();
        rig.Add<PlayerPlaneGenReady>();
        return rig;
    }
}

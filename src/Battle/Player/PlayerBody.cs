namespace Saltwing.Battle;

/// <summary>Body of the player's plane as the rules need it: a collider, and the nodes that lean and aim.</summary>
public sealed class PlayerBody : IContent
{
    /// <summary>Size of the collider in metres. Smaller than the visible model, because planes that pass each other head-on would crash too often.</summary>
    static readonly Vector3 size = new(6f, 2f, 10f);

    public void Register(Session session) => Templates.Register(FightConst.PATH_PLAYER_RIG, static () =>
    {
        var rig = new SceneObject("Plane") { Layer = FightConst.LAYER_UNIT };
        SceneObject level = rig;
        foreach (string name in (string[])[PlayerRig.Fighter, PlayerRig.FightRotate, PlayerRig.AeroRotate, PlayerRig.LayerX])
            level = new SceneObject(name, level);
        _ = new SceneObject(PlayerRig.RealModel, level);
        new SceneObject(PlayerRig.ModelMaster, level).LocalEulerAngles = new Vector3(-0.7f, 0f, 0f);
        var body = new SceneObject("Body", level) { Layer = FightConst.LAYER_UNIT };
        body.Add(new Collider { Size = size });
        body.Add<PlayerPlaneTrigger>();
        rig.Add<UnitWrap>();
        rig.Add<PlayerPlaneCompentMgr>();
        rig.Add<PlayerPlaneCtrl>();
        rig.Add<SpeedCtrl>();
        rig.Add<PlayerPlaneFlightRange>();
        rig.Add<SACtrl>();
        rig.Add<PlayerPlaneGenReady>();
        return rig;
    });
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shows where to aim at an enemy that moves on while the rounds are on their way: with the ring on the mark,
/// they meet.</summary>
public sealed class LeadCtrl : Component
{
    /// <summary>Degrees off the nose within which somebody is aimed at.</summary>
    const float Cone = 35f;

    /// <summary>Half the width of a plane: rounds that pass closer than this and their own half hit.</summary>
    const float PlaneRadius = 6f;

    FightPage.LeadMark mark = null!;
    AimCtrl aim = null!;
    MyPlaneBehaviour? plane;

    public void Init(FightPage.LeadMark view, AimCtrl ring)
    {
        (mark, aim) = (view, ring);
        this.Listen<SceneObject>(FightConst.PLAYER_CREATED, player => plane = player.Get<MyPlaneBehaviour>());
    }

    protected override void OnLateUpdate()
    {
        mark.Visible = plane.Exists() && plane.cannonProperty is { } gun && Aimed(plane, gun) is { } enemy && Place(plane.GunTrans, gun, enemy);
    }

    /// <summary>Of all in reach of the gun, the one closest to the nose.</summary>
    static UnitWrap? Aimed(MyPlaneBehaviour plane, CannAttribute gun)
    {
        UnitWrap? found = null;
        float least = Cone;
        foreach (UnitWrap enemy in FightUnitsInfo.inst.enemyUnitMangerList)
        {
            Vector3 way = enemy.Object.Position - plane.Object.Position;
            if (way.LengthSquared() > gun.fireRange * gun.fireRange || Space.Angle(plane.Object.Forward, way) is var angle && angle >= least)
                continue;
            (found, least) = (enemy, angle);
        }
        return found;
    }

    /// <summary>The ring stands beside the way of the rounds, and the camera swings: the mark stands as far beside the place
    /// where they meet the enemy.</summary>
    bool Place(SceneObject muzzle, CannAttribute gun, UnitWrap enemy)
    {
        Vector3 meeting = Meeting(muzzle.Position, gun.speed, enemy.Object.Position, enemy.Object.Forward * enemy.Speed());
        Vector3 rounds = muzzle.Position + muzzle.Forward * Vector3.Distance(meeting, muzzle.Position);
        Camera camera = BattleCamMgr.inst.CurrentCamera;
        if (!OnScreen.Find(camera, meeting, out Vector2 wanted) || !OnScreen.Find(camera, rounds, out Vector2 now))
            return false;
        mark.Position = aim.Middle + wanted - now - mark.Size / 2;
        mark.OnTarget = Vector3.Distance(meeting, rounds) < gun.bulletSize / 2f + PlaneRadius;
        return true;
    }

    /// <summary>Rounds are many times faster than planes: the second guess is close enough.</summary>
    static Vector3 Meeting(Vector3 muzzle, float roundSpeed, Vector3 place, Vector3 velocity)
    {
        Vector3 first = place + velocity * (Vector3.Distance(place, muzzle) / roundSpeed);
        return place + velocity * (Vector3.Distance(first, muzzle) / roundSpeed);
    }
}

namespace Saltwing.Battle;

/// <summary>Starts a requested manoeuvre if the plane is free to fly one. A manoeuvre that starts just before a hit shakes off the missile.</summary>
public sealed class SACtrl : Component
{
    /// <summary>Seconds before a hit in which a missile can no longer follow a manoeuvre.</summary>
    const float LastMoment = 1.2f;

    PlayerPlaneCompentMgr rig = null!;

    /// <summary>False while the autopilot or another manoeuvre flies the plane, and during an electromagnetic pulse.</summary>
    public bool CanStartManoeuvre => !rig.playerAutoPilot.IsAutoPiloting && !rig.playerControl.IsSA && !FightUnitsInfo.Instance.isApplyEP;

    /// <summary>True if a missile will hit within the given seconds and the plane is free to fly a manoeuvre.</summary>
    public bool WillHitWithin(float seconds) => CanStartManoeuvre && FindClose(seconds) is not null;

    protected override void OnAwake()
    {
        rig = Get<PlayerPlaneCompentMgr>()!;
        this.Listen(FightConst.MANOEUVRE_REQUEST, OnManoeuvreRequested);
    }

    void OnManoeuvreRequested(SAType type)
    {
        if (SAMgr.Find(type) is { } kind && CanStartManoeuvre)
        {
            while (FindClose(LastMoment) is { } missile)
                missile.SetTargetNull(shakenOff: true);
            rig.playerControl.DoSA(kind);
        }
    }

    MisBehaviorWrap? FindClose(float seconds)
    {
        FightMgr fight = FightMgr.Inst!;
        foreach (List<MisBehaviorWrap> some in (ReadOnlySpan<List<MisBehaviorWrap>>)[fight.redMissiles, fight.blueMissiles, fight.thirdPartyMissiles])
        {
            foreach (MisBehaviorWrap missile in some)
            {
                if (missile.target == Object && SecondsLeft(missile) < seconds)
                    return missile;
            }
        }
        return null;
    }

    float SecondsLeft(MisBehaviorWrap missile)
    {
        Vector3 way = Object.Position - missile.Object.Position;
        Vector3 speed = missile.Object.Forward * missile.missileBase.nowSpeed - rig.playerControl.velocity;
        return way.LengthSquared() / MathF.Max(Vector3.Dot(speed, way), 1f);
    }
}

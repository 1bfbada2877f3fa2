namespace Saltwing.Battle;

/// <summary>Lets through the manoeuvres that can begin now. One that begins in the last moment shakes off missiles.</summary>
public sealed class SACtrl : Component
{
    /// <summary>Seconds before a hit in which a missile can no longer follow a manoeuvre.</summary>
    const float LastMoment = 1.2f;

    PlayerPlaneCompentMgr rig = null!;

    /// <summary>A pulse takes the manoeuvres for its seconds.</summary>
    public bool CanStartManoeuvre => !rig.playerAutoPilot.IsAutoPiloting && !rig.playerControl.IsSA && !FightUnitsInfo.Instance.isApplyEP;

    /// <summary>A missile is so close that a manoeuvre shakes it off.</summary>
    public bool IsLastMoment => WillHitWithin(LastMoment);

    /// <summary>A missile hits in so many seconds, unless the plane does something about it.</summary>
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

using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Tracers of cannon rounds. Seen along the barrel they would be only dots, so the player's rounds seem to come from two guns beside the nose in turn.
/// In the rules they start at the muzzle.</summary>
public sealed class RoundShow : Component
{
    /// <summary>Lowest speed at which a tracer moves ahead of its plane, as a share of the round's speed.</summary>
    const float LeastLead = 0.2f;

    Vector3 gun = new(1.9f, 0.1f, -4.5f);
    MyPlaneBehaviour? plane;
    Replay? muzzle;

    protected override void OnAwake() => this.Listen<RoundFired>(Show);

    void Show(RoundFired shot)
    {
        if (shot.Round.Get<Tracer>() is not { } tracer)
            return;
        tracer.Ahead = Math.Clamp(1f - shot.Shooter.Speed() / shot.Speed, LeastLead, 1f);
        tracer.Aside = Vector3.Zero;
        if (shot.Shooter is not MyPlaneBehaviour own || !World.View.Watched)
            return;
        tracer.Aside = gun;
        Flash(own);
        gun.X = -gun.X;
    }

    void Flash(MyPlaneBehaviour own)
    {
        if (own != plane)
            (plane, muzzle) = (own, Templates.Create(FightConst.PATH_POINT_EFFECT + "muzzle", own.GunTrans)?.Get<Replay>());
        if (muzzle is null)
            return;
        muzzle.Object.LocalPosition = gun;
        muzzle.Play();
    }
}

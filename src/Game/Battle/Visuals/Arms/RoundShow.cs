using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>What the eye gets of cannon rounds. A pilot who looks along a gun would see only dots, so two guns beside the player's nose
/// seem to fire in turn. The rounds themselves fly from the muzzle.</summary>
public sealed class RoundShow : Component
{
    /// <summary>A round never leaves its plane more slowly than by this share of its speed.</summary>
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

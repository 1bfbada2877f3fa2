namespace Saltwing.Game;

public sealed class AIPlaneBehaviour : PlaneBehaviour
{
    public override float Speed() => unitProperty.CurSpeed;

    public override void Cannon() { }

    public override void Missile() { }
}

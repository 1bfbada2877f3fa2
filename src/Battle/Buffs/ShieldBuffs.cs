namespace Saltwing.Battle;

public sealed class ShieldRecBuff : BuffBase
{
    public static readonly BuffKind Kind = new(BuffType.ShieldRec, static () => new ShieldRecBuff());

    public override void Apply(MyPlaneBehaviour plane) => Shield(plane, Value);

    public static void Shield(MyPlaneBehaviour plane, float points)
    {
        plane.ShieldAdd(points);
        plane.ShieldAnimation();
        plane.RefreshShield();
    }
}

/// <summary>As much shield as a share of the greatest HP.</summary>
public sealed class ShieldRecBaseHpBuff : BuffBase
{
    public static readonly BuffKind Kind = new(BuffType.ShieldRecBaseHp, static () => new ShieldRecBaseHpBuff());

    public override void Apply(MyPlaneBehaviour plane) => ShieldRecBuff.Shield(plane, plane.planeProperty.MaxHp * Value * 0.01f);
}

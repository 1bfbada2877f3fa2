/*
 * Restores shield points through one shared Apply, while the subclasses only decide in Points how
 * many points a value is worth. HelpsAfter uses the same Points, so its forecast matches what
 * Apply adds.
 */
namespace Saltwing.Battle;

public abstract class ShieldBuff : BuffBase
{
    public override void Apply(MyPlaneBehaviour plane)
    {
        plane.ShieldAdd(Points(plane, Value));
        plane.ShieldAnimation();
        plane.RefreshShield();
    }

    /// <summary>
    /// Takes the single value, because the question is whether anything is left for the second half
    /// of a doubled buff.
    /// </summary>
    public override bool HelpsAfter(int times, MyPlaneBehaviour plane) =>
        plane.planeProperty.Shield + Points(plane, data.value) * times < plane.planeProperty.MaxShield;

    protected abstract float Points(MyPlaneBehaviour plane, int value);
}

public sealed class ShieldRecBuff : ShieldBuff
{
    public static readonly BuffKind Kind = new(BuffType.ShieldRec, static () => new ShieldRecBuff());

    protected override float Points(MyPlaneBehaviour plane, int value) => value;
}

/// <summary>Restores the shield by a percentage of the maximum HP.</summary>
public sealed class ShieldRecBaseHpBuff : ShieldBuff
{
    public static readonly BuffKind Kind = new(BuffType.ShieldRecBaseHp, static () => new ShieldRecBaseHpBuff());

    /// <summary>
    /// With 2000 maximum HP, a value of 15 gives 300 points.
    /// </summary>
    protected override float Points(MyPlaneBehaviour plane, int value) => plane.planeProperty.MaxHp * value * 0.01f;
}

/*
 * Passes a value, doubled if the player paid for that, to the matching method of the plane.
 * BuffMgr keeps these buffs because IsLasting is true and calls Apply again for each new plane, so
 * Apply must work more than once.
 */
namespace Saltwing.Battle;

public sealed class MDmgPerBuff : BuffBase
{
    public static readonly BuffKind Kind = new(BuffType.MDmgPer, static () => new MDmgPerBuff());

    public override bool IsLasting => true;

    public override void Apply(MyPlaneBehaviour plane) => plane.MDmgPerBuff(Value);
}

public sealed class CDmgPerBuff : BuffBase
{
    public static readonly BuffKind Kind = new(BuffType.CDmgPer, static () => new CDmgPerBuff());

    public override bool IsLasting => true;

    public override void Apply(MyPlaneBehaviour plane) => plane.CDmgPerBuff(Value);
}

public sealed class ERecPerBuff : BuffBase
{
    public static readonly BuffKind Kind = new(BuffType.ERecPer, static () => new ERecPerBuff());

    public override bool IsLasting => true;

    public override void Apply(MyPlaneBehaviour plane) => plane.ERecPerBuff(Value);
}

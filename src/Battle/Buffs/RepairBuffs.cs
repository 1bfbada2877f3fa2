/*
 * Repairs the plane at once or in steps. BuffMgr calls Init, then Apply, and for the stepwise buff
 * also TickBuff in each frame until it returns false.
 */
namespace Saltwing.Battle;

public sealed class HpRecBuff : BuffBase
{
    public static readonly BuffKind Kind = new(BuffType.HpRec, static () => new HpRecBuff());

    public override void Apply(MyPlaneBehaviour plane) => plane.HpRecBuff(Value);

    /// <summary>
    /// Uses the single value, even for a doubled buff. With 900 of 1000 HP and a value of 100, the
    /// repair helps (900 &lt; 1000), but doubling it does not (1000 &lt; 1000 fails).
    /// </summary>
    public override bool HelpsAfter(int times, MyPlaneBehaviour plane) =>
        plane.planeProperty.Hp + data.value * times < plane.planeProperty.MaxHp;
}

/// <summary>Repairs a part of the hull at once and another part after each period. Ends with the plane.</summary>
public sealed class HpRecGapBuff : BuffBase
{
    public static readonly BuffKind Kind = new(BuffType.HpRecDuration, static () => new HpRecGapBuff());

    float period, sinceRepair, percent;
    int left;

    public override void Init(Configs.BuffDataData row, bool doubled)
    {
        base.Init(row, doubled);
        int[] numbers = [.. row.param.Split('|').Select(static text => int.Parse(text, CultureInfo.InvariantCulture))];
        period = numbers[0];
        left = numbers[1];
        // The repair in Apply counts too: a value of 40 with "2|3" gives four repairs of 10, one
        // at once and three at intervals of 2 seconds.
        percent = (float)Value / (numbers[1] + 1);
    }

    public override void Apply(MyPlaneBehaviour plane) => Repair(plane);

    public override bool TickBuff(MyPlaneBehaviour? plane, float dt)
    {
        sinceRepair += dt;
        if (sinceRepair >= period)
        {
            sinceRepair -= period;
            left--;
            Repair(plane);
        }
        return left > 0;
    }

    void Repair(MyPlaneBehaviour? plane)
    {
        if (plane is null)
            return;
        plane.HpRecPerBuff(percent);
        Messenger.Tell(new BuffFelt(BuffType.HpRecDuration));
    }
}

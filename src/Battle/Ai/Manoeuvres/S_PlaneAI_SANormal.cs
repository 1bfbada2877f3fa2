namespace Saltwing.Battle;

/// <param name="Weight">probability that it is picked; all weights add up to 1</param>
public readonly record struct PlaneAISAOrder(PlaneAISAType Type, float Weight);

/// <summary>Evasion of normal pilots: reacts to a missile after a delay, and only with the probability that belongs to the pilot's grade.</summary>
public sealed class S_PlaneAI_SANormal : PlaneAIState
{
    static readonly PlaneAISAOrder[] orders =
        [new(PlaneAISAType.L, 0.35f), new(PlaneAISAType.R, 0.35f), new(PlaneAISAType.B, 0.2f), new(PlaneAISAType.Up, 0.1f)];

    public void Enter(PlaneAITempData d) { }

    public bool Execute(PlaneAITempData d)
    {
        if (d.manoeuvring)
        {
            PlaneAiSaApi.Fly(d, d.manoeuvre);
            return true;
        }
        if (!d.missileIncoming)
            return false;
        if (!d.threatNoticed)
        {
            d.threatNoticed = true;
            d.threatTime = d.Now;
        }
        else if (d.Now > d.threatTime + d.manoeuvreDelay)
        {
            if (d.Chance.Value > 1f - d.manoeuvreChance)
                PlaneAIAPI.StartEvasive(d, Draw(d.Chance.Value));
            else
                PlaneAIAPI.ResetEvasiveState(d);
        }
        return false;
    }

    public void Exit(PlaneAITempData d) { }

    static PlaneAISAType Draw(float value)
    {
        foreach (var (type, share) in orders)
        {
            if (value < share)
                return type;
            value -= share;
        }
        return orders[^1].Type;
    }
}

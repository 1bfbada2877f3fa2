namespace Saltwing.Game.Models;

/// <summary>Finds the plan of a plane by the model's name.</summary>
public static class Fleet
{
    public static readonly IReadOnlyDictionary<string, PlanePlan> Plans =
        new[] { Kestrel.Plan, Raven.Plan }.ToDictionary(p => p.Name);
}

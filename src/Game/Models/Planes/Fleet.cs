namespace Saltwing.Game.Models;

/// <summary>Finds the plan of a plane by the model's name.</summary>
public static class Fleet
{
    public static readonly IReadOnlyDictionary<string, PlanePlan> Plans =
        new[] { Kestrel.Plan, Swift.Plan, Osprey.Plan, Shrike.Plan, Albatross.Plan, Raven.Plan, Vulture.Plan, Pelican.Plan }.ToDictionary(p => p.Name);
}

using Saltwing.Engine;

namespace Saltwing.Journeys;

/// <summary>Listens to a battle until its object is destroyed.</summary>
sealed class Ear : Component;

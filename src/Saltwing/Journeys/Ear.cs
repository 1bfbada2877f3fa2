using Saltwing.Engine;

namespace Saltwing.Journeys;

/// <summary>Receives the events of a battle until its object is destroyed.</summary>
sealed class Ear : Component;

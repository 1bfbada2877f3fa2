using System.Numerics;

namespace Saltwing.Window;

/// <summary>A corner with four numbers whose meaning is between a pass and its shader.</summary>
readonly record struct Spot(Vector3 Place, Vector4 Kind);

/// <summary>What becomes a mesh as soon as the card has it.</summary>
sealed record Cut(Spot[] Corners, ushort[] Indices);

using System.Numerics;

namespace Saltwing.Window;

/// <summary>A vertex with four numbers, whose meaning depends on the shader.</summary>
readonly record struct Spot(Vector3 Place, Vector4 Kind);

/// <summary>Vertices and indices of a mesh that is not yet on the graphics card.</summary>
sealed record Cut(Spot[] Corners, ushort[] Indices);

/*
 * Holds four 3D vectors as one register per axis, so that `FaceTree` can test a ray against four
 * boxes or triangles without a loop.
 */
using System.Numerics;
using System.Runtime.Intrinsics;

namespace Saltwing.Engine;

/// <summary>Four vectors that the processor handles in one SIMD operation.</summary>
readonly record struct FourVectors(Vector128<float> X, Vector128<float> Y, Vector128<float> Z)
{
    /// <summary>
    /// Follows from 128 bits holding four 32-bit floats; `FaceTree` also takes it as the most
    /// triangles in a leaf.
    /// </summary>
    public const int Count = 4;

    /// <summary>Fills all four places with the same vector.</summary>
    public FourVectors(Vector3 v) : this(Vector128.Create(v.X), Vector128.Create(v.Y), Vector128.Create(v.Z)) { }

    /// <summary>
    /// Transposes: place 0 of X, Y and Z holds a, place 3 holds d, so argument order decides which
    /// bit or distance belongs to which item.
    /// </summary>
    public FourVectors(Vector3 a, Vector3 b, Vector3 c, Vector3 d)
        : this(Vector128.Create(a.X, b.X, c.X, d.X), Vector128.Create(a.Y, b.Y, c.Y, d.Y), Vector128.Create(a.Z, b.Z, c.Z, d.Z)) { }

    public static FourVectors operator -(in FourVectors a, in FourVectors b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    public static FourVectors operator *(in FourVectors a, in FourVectors b) => new(a.X * b.X, a.Y * b.Y, a.Z * b.Z);

    /// <summary>
    /// The result for NaN depends on the processor.
    /// </summary>
    public static FourVectors Min(in FourVectors a, in FourVectors b) =>
        new(Vector128.MinNative(a.X, b.X), Vector128.MinNative(a.Y, b.Y), Vector128.MinNative(a.Z, b.Z));

    public static FourVectors Max(in FourVectors a, in FourVectors b) =>
        new(Vector128.MaxNative(a.X, b.X), Vector128.MaxNative(a.Y, b.Y), Vector128.MaxNative(a.Z, b.Z));

    public static Vector128<float> Dot(in FourVectors a, in FourVectors b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;

    /// <summary>
    /// Order matters: (1,0,0) with (0,1,0) gives Z = 1·1 − 0·0 = 1, swapped −1.
    /// </summary>
    public static FourVectors Cross(in FourVectors a, in FourVectors b) =>
        new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);
}

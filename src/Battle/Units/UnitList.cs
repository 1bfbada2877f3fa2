using System.Runtime.Intrinsics;

namespace Saltwing.Battle;

/// <summary>The units of one side. Each AI pilot looks for the nearest of them in every frame. Their places are therefore kept in arrays, so that
/// distant units, which are nearly all, are skipped eight at a time.</summary>
public sealed class UnitList : List<UnitWrap>
{
    /// <summary>Highest speed of a unit in metres per second. Units fly on within the frame after their places were stored.</summary>
    const float Fastest = 500f;

    const int Lanes = 8;

    float[] x = [], y = [], z = [];
    float flown;
    int frame = -1, known;

    /// <summary>Index of the last unit before this index that may be within the distance, or −1. <see cref="KnowPlaces"/> has to be called first.</summary>
    public int Before(int index, Vector3 here, float square)
    {
        float distance = MathF.Sqrt(square) + flown;
        Vector256<float> reach = Vector256.Create(distance * distance);
        while (index > 0)
        {
            int first = (index - 1) / Lanes * Lanes;
            Vector256<float> dx = Vector256.Create(x, first) - Vector256.Create(here.X);
            Vector256<float> dy = Vector256.Create(y, first) - Vector256.Create(here.Y);
            Vector256<float> dz = Vector256.Create(z, first) - Vector256.Create(here.Z);
            uint near = Vector256.LessThan(dx * dx + dy * dy + dz * dz, reach).ExtractMostSignificantBits() & (1u << index - first) - 1;
            if (near != 0)
                return first + BitOperations.Log2(near);
            index = first;
        }
        return -1;
    }

    /// <summary>Stores the places of all units, once per frame.</summary>
    public void KnowPlaces(Clock clock)
    {
        if (frame == clock.Frame && known == Count)
            return;
        (frame, known, flown) = (clock.Frame, Count, Fastest * clock.Delta);
        if (x.Length < Count)
        {
            int room = (Count / Lanes + 1) * Lanes * 2;
            (x, y, z) = (new float[room], new float[room], new float[room]);
        }
        for (int i = 0; i < Count; i++)
        {
            Vector3 place = this[i].Object.Position;
            (x[i], y[i], z[i]) = (place.X, place.Y, place.Z);
        }
    }
}

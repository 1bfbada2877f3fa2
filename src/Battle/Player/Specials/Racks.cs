namespace Saltwing.Battle;

/// <summary>Places of the rounds below a hardpoint: left and right in turn, in pairs from top to bottom.</summary>
public static class Racks
{
    public static string Slot(int number) => $"Slot{number}";

    /// <summary>Place of a round that is the only one at its hardpoint.</summary>
    public static readonly Vector3 Middle = new(0f, -0.45f, 0f);

    /// <param name="number">number of the round at its hardpoint, from 1</param>
    public static Vector3 Place(int number) => new(number % 2 == 0 ? 0.3f : -0.3f, -0.42f - 0.2f * ((number - 1) / 2), 0f);

    /// <summary>Creates a node for each round, at the left and the right hardpoint in turn.</summary>
    public static IEnumerable<SceneObject> Hang(SceneObject left, SceneObject right, int rounds)
    {
        for (int i = 0; i < rounds; i++)
        {
            int number = i / 2 + 1;
            yield return new SceneObject(Slot(number), i % 2 == 0 ? left : right) { LocalPosition = rounds > 2 ? Place(number) : Middle };
        }
    }
}

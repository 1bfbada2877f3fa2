namespace Saltwing.Battle;

/// <summary>The places of what hangs below the wings: left and right in turn, in pairs from above.</summary>
public static class Racks
{
    public static string Slot(int number) => $"Slot{number}";

    /// <summary>Below the hardpoint, when there is only one.</summary>
    public static readonly Vector3 Middle = new(0f, -0.45f, 0f);

    /// <param name="number">from 1, on each side</param>
    public static Vector3 Place(int number) => new(number % 2 == 0 ? 0.3f : -0.3f, -0.42f - 0.2f * ((number - 1) / 2), 0f);

    /// <summary>One node a round, shared out between two hardpoints.</summary>
    public static IEnumerable<SceneObject> Hang(SceneObject left, SceneObject right, int rounds)
    {
        for (int i = 0; i < rounds; i++)
        {
            int number = i / 2 + 1;
            yield return new SceneObject(Slot(number), i % 2 == 0 ? left : right) { LocalPosition = rounds > 2 ? Place(number) : Middle };
        }
    }
}

namespace Saltwing.Battle;

/// <summary>Helpers for lists. The game does not use them.</summary>
public static partial class Utils
{
    /// <summary>A random index, drawn in proportion to the weights; the last index if all weights are 0.</summary>
    public static int WeightedRandomIndex(float[] weights)
    {
        float left = weights.Sum() * World.Current.Chance.Value;
        for (int i = 0; i < weights.Length; i++)
        {
            if (left < weights[i])
                return i;
            left -= weights[i];
        }
        return weights.Length - 1;
    }

    /// <summary>Adds the entries of source to target and replaces existing ones, except for the excluded keys.</summary>
    public static void MergeDictionary<T>(Dictionary<string, T> target, Dictionary<string, T>? source,
        List<string>? excluded = null)
    {
        if (source is null || source == target)
            return;
        foreach (var (key, value) in source)
        {
            if (excluded?.Contains(key) != true)
                target[key] = value;
        }
    }

    /// <summary>Sorts in ascending order. greater(a, b) has to return true if a is greater than b. Equal items keep their order.</summary>
    public static void Sort<T>(List<T> list, Func<T, T, bool> greater) => QuickSort(list, 0, list.Count - 1, greater);

    public static void BubbleSort<T>(List<T> list, Func<T, T, bool> greater) => Sort(list, greater);

    public static void Swap<T>(List<T> list, int i, int j) => (list[i], list[j]) = (list[j], list[i]);

    /// <summary>Sorts the part of a list between two indices, both included.</summary>
    public static void QuickSort<T>(List<T> list, int first, int last, Func<T, T, bool> greater)
    {
        T[] sorted = [.. list.Take(first..(last + 1)).Order(Comparer<T>.Create((a, b) => greater(a, b) ? 1 : greater(b, a) ? -1 : 0))];
        for (int i = 0; i < sorted.Length; i++)
            list[first + i] = sorted[i];
    }
}

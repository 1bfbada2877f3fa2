using System.Collections;

namespace Saltwing.Game.Net;

public interface TList
{
    int Count { get; }
    object? GetAt(int index);
    void Add(object item);
    void RemoveAt(int index);
    void Clear();
}

/// <summary>Positive when the first belongs after the second.</summary>
public delegate int CompareFunc<T>(T a, T b);

/// <summary>A growing array that tolerates bad indexes: removing a missing item does nothing, inserting out of
/// range appends. Only <see cref="Buffer"/> uses it.</summary>
public sealed class List<T> : TList, IEnumerable<T>
{
    const int FirstSize = 32;

    T[] buffer = [];

    public int Count { get; private set; }

    public T this[int index]
    {
        get => buffer[index];
        set => buffer[index] = value;
    }

    public object? GetAt(int index) => buffer[index];

    public void Add(T item)
    {
        if (Count == buffer.Length)
            Array.Resize(ref buffer, Math.Max(FirstSize, 2 * Count));
        buffer[Count++] = item;
    }

    void TList.Add(object item) => Add((T)item);

    public void Insert(int index, T item)
    {
        Add(item);
        if (index < 0 || index >= Count - 1)
            return;
        Array.Copy(buffer, index, buffer, index + 1, Count - 1 - index);
        buffer[index] = item;
    }

    public bool Contains(T item) => IndexOf(item) >= 0;

    public int IndexOf(T item) => Array.IndexOf(buffer, item, 0, Count);

    public bool Remove(T item)
    {
        int index = IndexOf(item);
        RemoveAt(index);
        return index >= 0;
    }

    public void RemoveAt(int index)
    {
        if (index < 0 || index >= Count)
            return;
        Count--;
        Array.Copy(buffer, index + 1, buffer, index, Count - index);
        buffer[Count] = default!;
    }

    /// <summary>Removes and returns the last item, or the default when the list is empty.</summary>
    public T? Pop()
    {
        if (Count == 0)
            return default;
        T last = buffer[Count - 1];
        RemoveAt(Count - 1);
        return last;
    }

    public void Clear() => Count = 0;

    public void Release()
    {
        Count = 0;
        buffer = [];
    }

    public void Trim() => Array.Resize(ref buffer, Count);

    /// <summary>The list's own array, not a copy.</summary>
    public T[] ToArray()
    {
        Trim();
        return buffer;
    }

    /// <summary>A stable sort.</summary>
    public void Sort(CompareFunc<T> compare)
    {
        T[] sorted = [.. this.Order(Comparer<T>.Create((a, b) => compare(a, b)))];
        sorted.CopyTo(buffer, 0);
    }

    public IEnumerator<T> GetEnumerator()
    {
        for (int i = 0; i < Count; i++)
            yield return buffer[i];
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}

namespace Saltwing.Game;

/// <summary>Pool of dots or arrows. Returned ones are used again.</summary>
sealed class ItemPool<T>(Func<T> make) where T : class
{
    readonly Stack<T> free = [];

    public List<T> Active { get; } = [];

    public T Take()
    {
        if (!free.TryPop(out T? item))
            item = make();
        Active.Add(item);
        return item;
    }

    public bool Return(T item)
    {
        if (!Active.Remove(item))
            return false;
        free.Push(item);
        return true;
    }
}

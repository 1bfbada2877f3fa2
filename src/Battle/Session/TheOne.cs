namespace Saltwing.Battle;

/// <summary>The current instance of T in the session; null once it has been destroyed.</summary>
static class TheOne<T> where T : class
{
    sealed class Holder
    {
        public T? Held;
    }

    public static T? Now
    {
        get => Session.Get<Holder>().Held is { } one and not Component { Destroyed: true } ? one : null;
        set => Session.Get<Holder>().Held = value;
    }

    /// <summary>Releases an instance that ends with its battle. Otherwise it would keep the whole battle in memory.</summary>
    public static void Forget(T one)
    {
        if (Session.Get<Holder>().Held == one)
            Session.Get<Holder>().Held = null;
    }
}

namespace Saltwing.Battle;

/// <summary>The current instance of T in the session; null once it has been destroyed.</summary>
static class TheOne<T> where T : class
{
    sealed class Holder
    {
        T? held;
        Component? component;

        public T? Held
        {
            get => component is { Destroyed: true } ? null : held;
            // units ask for it in every frame, so its type is only looked at here
            set => (held, component) = (value, value as Component);
        }
    }

    public static T? Now
    {
        get => Session.Get<Holder>().Held;
        set => Session.Get<Holder>().Held = value;
    }

    /// <summary>Releases an instance that ends with its battle. Otherwise it would keep the whole battle in memory.</summary>
    public static void Forget(T one)
    {
        if (Session.Get<Holder>().Held == one)
            Session.Get<Holder>().Held = null;
    }
}

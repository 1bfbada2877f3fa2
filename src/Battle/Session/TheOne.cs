namespace Saltwing.Battle;

/// <summary>The T that counts in the current session; none once it is destroyed.</summary>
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

    /// <summary>For what ends with its battle: held any longer, it would keep the whole battle in memory.</summary>
    public static void Forget(T one)
    {
        if (Session.Get<Holder>().Held == one)
            Session.Get<Holder>().Held = null;
    }
}

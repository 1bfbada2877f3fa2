namespace Saltwing.Battle;

/// <summary>Name of an event on <see cref="Messenger"/>. The listener's type gives the arguments of the event. Two names with the same text are the
/// same event.</summary>
public abstract record NamedEvent<TListener>(string Name) where TListener : Delegate;

public sealed record Event(string Name) : NamedEvent<Callback>(Name);
public sealed record Event<T>(string Name) : NamedEvent<Callback<T>>(Name);
public sealed record Event<T1, T2>(string Name) : NamedEvent<Callback<T1, T2>>(Name);
public sealed record Event<T1, T2, T3>(string Name) : NamedEvent<Callback<T1, T2, T3>>(Name);
public sealed record Event<T1, T2, T3, T4>(string Name) : NamedEvent<Callback<T1, T2, T3, T4>>(Name);
public sealed record Event<T1, T2, T3, T4, T5>(string Name) : NamedEvent<Callback<T1, T2, T3, T4, T5>>(Name);
public sealed record Event<T1, T2, T3, T4, T5, T6, T7>(string Name) : NamedEvent<Callback<T1, T2, T3, T4, T5, T6, T7>>(Name);

namespace Saltwing.Battle;

// Listeners of both buses. They are not declared as Action, because Action is contravariant: a listener that takes an object would be accepted for an
// event that carries a string.
public delegate void Callback();
public delegate void Callback<T>(T a);
public delegate void Callback<T1, T2>(T1 a, T2 b);
public delegate void Callback<T1, T2, T3>(T1 a, T2 b, T3 c);
public delegate void Callback<T1, T2, T3, T4>(T1 a, T2 b, T3 c, T4 d);
public delegate void Callback<T1, T2, T3, T4, T5>(T1 a, T2 b, T3 c, T4 d, T5 e);
public delegate void Callback<T1, T2, T3, T4, T5, T6, T7>(T1 a, T2 b, T3 c, T4 d, T5 e, T6 f, T7 g);

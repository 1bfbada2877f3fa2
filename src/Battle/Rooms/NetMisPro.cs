namespace Saltwing.Battle;

/// <summary>What others must know of a missile to fly a copy of it.</summary>
public abstract class NetShot<T> : NetSerBase where T : MisAttribute, new()
{
    public T misPro = new();

    /// <summary>Name of the object that it chases; empty for none. Planes are named by their user.</summary>
    public string target = "";

    public string firer = "";
    public int viewID;
    public Camps camp = Camps.NULL;

    protected NetShot() { }

    protected NetShot(string text) : base(text) { }
}

public sealed class NetMisPro : NetShot<MisAttribute>
{
    public NetMisPro() { }

    public NetMisPro(string text) : base(text) { }
}

/// <summary>For one that jumps on.</summary>
public sealed class NetChainMisPro : NetShot<ChainiMisAttribute>
{
    public NetChainMisPro() { }

    public NetChainMisPro(string text) : base(text) { }
}

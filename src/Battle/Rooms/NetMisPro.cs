namespace Saltwing.Battle;

/// <summary>Data of a missile that other machines need to fly a copy of it.</summary>
public abstract class NetShot<T> : NetSerBase where T : MisAttribute, new()
{
    public T misPro = new();

    /// <summary>Name of the object that the missile chases; empty for none. Planes are named after their user.</summary>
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

/// <summary>Data of a chain missile.</summary>
public sealed class NetChainMisPro : NetShot<ChainiMisAttribute>
{
    public NetChainMisPro() { }

    public NetChainMisPro(string text) : base(text) { }
}

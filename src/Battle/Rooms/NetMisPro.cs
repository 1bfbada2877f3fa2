namespace Saltwing.Battle;

/// <summary>What others must know of a missile to fly a copy of it.</summary>
public class NetMisPro : NetSerBase
{
    public MisAttribute misPro = new();

    /// <summary>Name of the object that it chases; empty for none. Planes are named by their user.</summary>
    public string target = "";

    public string firer = "";
    public int viewID;
    public Camps camp = Camps.NULL;

    public NetMisPro() { }

    public NetMisPro(string text) : base(text) { }
}

/// <summary>The same for one that jumps on.</summary>
public sealed class NetChainMisPro : NetSerBase
{
    public ChainiMisAttribute misPro = new();
    public string target = "";
    public string firer = "";
    public int viewID;
    public Camps camp = Camps.NULL;

    public NetChainMisPro() { }

    public NetChainMisPro(string text) : base(text) { }
}

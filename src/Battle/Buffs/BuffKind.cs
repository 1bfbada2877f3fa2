namespace Saltwing.Battle;

/// <summary>One kind of buff. Its record stands in the file that applies it, as a static field named Kind: a new kind is that one
/// file and rows of its table. Kinds without a file are given by the room server.</summary>
public sealed record BuffKind(BuffType Type, Func<BuffBase> Make)
{
    public BuffBase Build(Configs.BuffDataData row, bool doubled)
    {
        BuffBase buff = Make();
        buff.Init(row, doubled);
        return buff;
    }
}

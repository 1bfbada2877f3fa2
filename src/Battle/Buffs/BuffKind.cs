namespace Saltwing.Battle;

/// <summary>A kind of buff. Each buff class declares its own in a static field named Kind, so that a new kind needs only its class and rows in the
/// table. Kinds without a class are applied by the room server or by drones.</summary>
public sealed record BuffKind(BuffType Type, Func<BuffBase> Make)
{
    public BuffBase Build(Configs.BuffDataData row, bool doubled)
    {
        BuffBase buff = Make();
        buff.Init(row, doubled);
        return buff;
    }
}

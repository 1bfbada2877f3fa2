namespace Saltwing.Battle;

/// <summary>A kind of buff. The game and the build find a buff by the static field Kind of its class. Kinds without a class are applied by the room server
/// or by drones.</summary>
public sealed record BuffKind(BuffType Type, Func<BuffBase> Make)
{
    public BuffBase Build(Configs.BuffDataData row, bool doubled)
    {
        BuffBase buff = Make();
        buff.Init(row, doubled);
        return buff;
    }
}

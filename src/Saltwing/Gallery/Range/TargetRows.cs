using Saltwing.Battle;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>
/// Chooses the kind of targets. Strongholds of multiplayer battles are left out because only a server creates them, and drones because only planes launch them.
/// </summary>
sealed class TargetRow : RangeRow
{
    readonly UnitKind[] kinds = [.. UnitFactoryMgr.Ordered.Where(static kind => kind.Kind is not (UnitSpecificType.StrongholdPvp or UnitSpecificType.SpecialUAVIntercept))];

    public override int Order => 4;
    public override string Name => "Targets";
    public override int Count => kinds.Length;

    public override string Label(int choice) => kinds[choice].Kind.ToString();

    public override void Call(RangeTargets targets) => targets.Kind = kinds[Chosen];
}

sealed class FightRow : RangeRow
{
    public override int Order => 5;
    public override string Name => "They";
    public override int Count => 2;

    public override string Label(int choice) => choice == 0 ? "hold their fire" : "fight";

    public override void Call(RangeTargets targets) => targets.Fight = Chosen == 1;
}

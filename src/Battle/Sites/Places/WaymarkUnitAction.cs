namespace Saltwing.Battle;

/// <summary>Shows the player where to fly: a name, a distance, and nothing that could be hit.</summary>
public sealed class WaymarkUnitAction : SiteBehaviour
{
    public static readonly UnitKind Kind = new(UnitType.AIGround, UnitSpecificType.Waymark)
    {
        LockRule = Locks.Hidden, Body = static () => SiteBody.Build("Waymark", []),
    };

    public override void SetGrade(int value)
    {
        base.SetGrade(value);
        SetHp(1f);
        isGoal = true;
        Tell();
    }

    protected override void DestroySelf() => Object.Destroy();
}

namespace Saltwing.Battle;

/// <summary>A marker that shows the player where to fly, with a name and a distance. It cannot be hit.</summary>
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

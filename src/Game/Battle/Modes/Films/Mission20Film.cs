namespace Saltwing.Game;

/// <summary>Scenery of mission 20: the sea rises a little with each open lock, and to its full height after the victory.</summary>
public sealed class Mission20Film : MissionFilm
{
    public const int Mission = 20;

    /// <summary>Heights of the water in metres: after the first lock, for each further one, and after the victory.</summary>
    const float First = 0.6f, Lock = 0.9f, Full = 30f;

    /// <summary>Seconds until the water has reached a new height, after a lock and after the victory.</summary>
    const float Slowly = 14f, Quickly = 6f;

    protected override void OnAwake()
    {
        RisingSea sea = RisingSea.Add();
        int open = 0;
        this.Listen(FightConst.UNIT_DEAD_OBJECT, dead =>
        {
            if (dead.Get<UnitWrap>()?.unitAction.specificType == UnitSpecificType.Building)
                sea.Rise(First + Lock * open++, Slowly);
        });
        this.Listen<MissionEnded>(end =>
        {
            if (end.Won)
                sea.Rise(Full, Quickly);
        });
    }
}

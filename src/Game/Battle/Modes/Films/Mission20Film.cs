namespace Saltwing.Game;

/// <summary>The sea comes back: a little with each lock that is open, and in earnest when the letter is delivered.</summary>
public sealed class Mission20Film : MissionFilm
{
    public const int Mission = 20;

    /// <summary>Heights of the water: with the first lock, what each other one adds, and when all is won.</summary>
    const float First = 0.6f, Lock = 0.9f, Full = 30f;

    /// <summary>Seconds until the water stands where it should.</summary>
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

namespace Saltwing.Game;

/// <summary>The sea comes back: a little with each lock that is open, and in earnest when the letter is delivered.</summary>
public sealed class Mission20Film : MissionFilm
{
    public const int Mission = 20;

    /// <summary>Heights of the water: below the lowest sand, what each lock lets in, and when all is won.</summary>
    const float Dry = -3f, First = 0.6f, Lock = 0.9f, Full = 11f;

    /// <summary>Seconds until the water stands where it should.</summary>
    const float Slowly = 14f, Quickly = 6f;

    SceneObject sea = null!;
    int open;
    float from = Dry, to = Dry, seconds = Slowly, time;

    protected override void OnCreated()
    {
        sea = new SceneObject("The sea that comes back") { Position = new Vector3(0f, Dry, 0f), Active = false };
        sea.Add<Sea>();
        sea.Add<WScreenReflection>();
        this.Listen<SceneObject>(FightConst.UNIT_DEAD_OBJECT, dead =>
        {
            if (dead.Get<UnitWrap>()?.unitAction.specificType == UnitSpecificType.Building)
                Rise(First + Lock * open++, Slowly);
        });
        this.Listen<MissionEnded>(end =>
        {
            if (end.Won)
                Rise(Full, Quickly);
        });
    }

    protected override void OnUpdate()
    {
        if (!sea.Active || time >= seconds)
            return;
        time += Clock.Delta;
        sea.Position = new Vector3(0f, Smooth.Lerp(from, to, Smooth.Clamp01(time / seconds)), 0f);
    }

    void Rise(float height, float within)
    {
        sea.Active = true;
        (from, to, seconds, time) = (sea.Position.Y, height, within, 0f);
    }
}

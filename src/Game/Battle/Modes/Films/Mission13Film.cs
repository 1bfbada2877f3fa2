using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Scenery and weather of mission 13: three rockets on their stands. When the first one burns it begins to rain, because the mission may end
/// before the last one.</summary>
public sealed class Mission13Film : MissionFilm
{
    public const int Mission = 13;

    const int Rockets = 13031;

    const float UntilItRains = 3f, Gathering = 3f;

    /// <summary>Factor for the haze when it rains: stars disappear, mountains stay visible.</summary>
    const float Thick = 2.4f;

    static readonly Colour dull = new(0.80f, 0.83f, 0.86f);

    /// <summary>Group of planes that have changed to the player's side. To show it they rock their wings twice, then pause, each plane
    /// at its own time.</summary>
    const int Friends = 13013;
    const float Greeting = 2f, Every = 6f, Swings = 2f, Swing = 40f;

    bool rains;

    protected override void OnAwake()
    {
        Configs.MapStroyCombatData row = MapStroyCombatMgr.Instance.GetById(Rockets);
        for (int i = 0; i < row.unitCount; i++)
            Kit.Once("rocket stand", Forts.RocketStand).Place().Position = new Vector3(row.posX[i], Ground.HeightAt(row.posX[i], row.posZ[i]), row.posZ[i]);
        this.Listen(FightConst.UNIT_DEAD_OBJECT, dead =>
        {
            if (rains || dead.Get<UnitWrap>()?.unitAction.combatId != Rockets)
                return;
            rains = true;
            Run(CloudOver());
        });
    }

    protected override void OnLateUpdate()
    {
        foreach (UnitWrap friend in FightUnitsInfo.Instance.friendUnitMangerList)
        {
            if (friend.unitAction.combatId != Friends || friend.Get<PlaneAICtrl>()?.data is not { bankPivot: { } body } pilot)
                continue;
            float time = (float)((Clock.Time + friend.Object.Id) % Every);
            if (time < Greeting)
                body.LocalRotation = Space.Euler(0f, 0f, pilot.Bank + Swing * MathF.Sin(MathF.Tau * Swings * time / Greeting));
        }
    }

    IEnumerator<Wait> CloudOver()
    {
        yield return UntilItRains;
        Messenger.BroadcastEvent(Constant.RAIN_DAY, true);
        for (float time = 0f; time < Gathering && World.View.Sky is { } sky; time += Clock.Delta)
        {
            (sky.Tint, sky.HazeScale) = (Colour.Lerp(Colour.White, dull, time / Gathering), Smooth.Lerp(1f, Thick, time / Gathering));
            yield return Wait.Frame;
        }
    }
}

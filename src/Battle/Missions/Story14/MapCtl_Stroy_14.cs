namespace Saltwing.Battle;

/// <summary>A fort has the mail. Whoever carries it out of there is shot at, and comes home.</summary>
public sealed class MapCtl_Stroy_14 : StoryMission
{
    /// <summary>Percent of his hull that nobody takes from him.</summary>
    const float Enough = 5f;

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if (row is { mainTarget: 1, camp: (int)Camps.Blue })
            unit.Get<UnitWrap>()!.unitAction.SetLockHpPercentage(Enough);
    }
}

namespace Saltwing.Battle;

/// <summary>The player opens a fort, from which a friend flies out with the mail. The friend is attacked, but cannot be destroyed.</summary>
public sealed class MapCtl_Stroy_14 : StoryMission
{
    /// <summary>Percentage of its HP that the friendly unit cannot lose.</summary>
    const float Enough = 5f;

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if (row is { mainTarget: 1, camp: (int)Camps.Blue })
            unit.Get<UnitWrap>()!.unitAction.SetLockHpPercentage(Enough);
    }
}

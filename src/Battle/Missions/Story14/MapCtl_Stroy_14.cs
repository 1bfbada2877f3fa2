namespace Saltwing.Battle;

/// <summary>The player opens a fort, from which a friend flies out with the mail. The friend is attacked, but cannot be destroyed.</summary>
public sealed class MapCtl_Stroy_14 : StoryMission
{
    /// <summary>Combat row of the forts that the player took in mission 6. They stand here again, as units that never join the fight.</summary>
    const int Forts = 6061;

    /// <summary>Percentage of its HP that the friendly unit cannot lose.</summary>
    const float Enough = 5f;

    protected override IEnumerator<Wait> CreatorAllAI()
    {
        SpawnCombatRows(MapStroyCombatMgr.Instance.GetById(Forts));
        return base.CreatorAllAI();
    }

    protected override void OnJoined(SceneObject unit, Configs.MapStroyCombatData row)
    {
        base.OnJoined(unit, row);
        if (row is { mainTarget: 1, camp: (int)Camps.Blue })
            unit.Get<UnitWrap>()!.unitAction.SetLockHpPercentage(Enough);
    }
}

namespace Saltwing.Battle;

/// <summary>The flagship Pike lies there from the start. No missile sees her before her jammers are gone, and until then she does not fight.</summary>
public sealed class MapCtl_Stroy_17 : StoryMission
{
    const int Seen = 11702;

    SiteBehaviour pike = null!;

    protected override void OnWaiting(SceneObject unit, Configs.MapStroyCombatData row)
    {
        ArmPreSpawnedUnit(unit, row, doAttack: true);
        pike = (SiteBehaviour)unit.Get<UnitWrap>()!.unitAction;
        Wake(false);
    }

    /// <summary>She wakes when her own wave joins the fight.</summary>
    protected override IEnumerator<Wait> Routine(int wave)
    {
        yield return Wait.For(FirstWave());
        if (wave == Seen)
            Wake(true);
    }

    void Wake(bool on)
    {
        pike.SetIsParalysis(!on);
        pike.unitManager.targetManager!.targetType = on ? MisTgtType.air : MisTgtType.cantLock;
        foreach (UnitBehaviour part in pike.childUnits.Where(static part => part.Exists()).Select(static part => part.unitAction).Append(pike))
            part.SetLockHp(on ? UnitBehaviour.NoLock : part.unitProperty.Hp);
    }
}

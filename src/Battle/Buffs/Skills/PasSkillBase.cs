namespace Saltwing.Battle;

/// <summary>Events that can trigger a skill.</summary>
public enum PasSkillTriggerType { HP }

/// <summary>A passive skill of a refit item.</summary>
public abstract class PasSkillBase;

/// <summary>Gives a buff once, when the plane's HP fall to a percentage of the maximum.</summary>
public sealed class PasSkillHpTrigger : PasSkillBase
{
    readonly int percent;
    readonly Configs.BuffDataData bufferData;
    bool fired;

    public PasSkillHpTrigger(UnitAttribute plane, int percent, int buff)
    {
        this.percent = percent;
        bufferData = BuffDataMgr.Instance.GetBuffData(buff);
        plane.onHpChanged += OnHpChanged;
    }

    void OnHpChanged(float before, float now, float most)
    {
        if (fired || now <= 0f || !Above(before, most) || Above(now, most))
            return;
        fired = true;
        BuffMgr.Instance.BuffFactory(bufferData, false);
    }

    bool Above(float hp, float most) => hp * 100f > percent * most;
}

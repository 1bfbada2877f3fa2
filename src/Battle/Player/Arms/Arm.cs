namespace Saltwing.Battle;

/// <summary>Base of the weapons of the player's plane. The missile button fires the selected one.</summary>
public abstract class Arm : Component
{
    /// <summary>Nodes of the rounds below the wings. The node of a fired round is inactive until the round has been reloaded.</summary>
    public List<SceneObject> Rails { get; } = [];

    /// <summary>The rounds of the weapon and their reload times. The display reads them here.</summary>
    public Magazine Magazine { get; protected set; } = null!;

    /// <summary>True if the weapon needs a locked target. Otherwise it fires where the nose points.</summary>
    public virtual bool NeedsLock => true;

    public virtual void DoAction() { }

    public virtual void SwitchIn() { }

    public virtual void SwitchOut() { }

    /// <summary>Takes a round off its rail and returns the rail, or null if no round is ready.</summary>
    protected SceneObject? GetReadyMis(float reload)
    {
        int round = Magazine.Take(reload);
        if (round < 0)
            return null;
        SceneObject rail = Rails[round % Rails.Count];
        rail.Active = false;
        return rail;
    }

    protected override void OnUpdate()
    {
        while (Magazine?.Return() is >= 0 and int round)
        {
            if (Rails.Count > 0)
                Rails[round % Rails.Count].Active = true;
            OnRoundBack();
        }
    }

    protected virtual void OnRoundBack() { }
}

namespace Saltwing.Game;

/// <summary>The marker of a unit on the screen: frame, name, HP, lock.</summary>
public sealed class TargetScreenInfo : Component
{
    public ScreenRadarItem? radarItem { get; set; }

    /// <summary>The unit cannot be attacked just now.</summary>
    public bool isLocked { get; private set; }

    public void SetInfo(SceneObject unit, PlayerType side, string name, UnitSpecificType kind, UnitType type, bool goal) { }

    public void SetBlood(float share) { }

    public void SetShield(float share) { }

    public void SetTeamBuff(Dictionary<string, int> buffs) { }

    public void Invisible(InvisibleState state) { }

    public void SetDiscoveryLockVisible(bool on) { }

    public void DiscoveryLockText(int percent, string? text, Colour colour) { }

    public void Locking(float distance, float seconds) { }

    public void Locked() { }

    public void UnLock() { }

    public void HideLockFrame() { }
}

public sealed class TargetScreenInfoMgr : MonoSingleton<TargetScreenInfoMgr>
{
    public TargetScreenInfo Spawn() => new SceneObject("Marker").Add<TargetScreenInfo>();

    public void UnSpawn(TargetScreenInfo marker) => marker.Object.Destroy();

    public override void Release() { }
}

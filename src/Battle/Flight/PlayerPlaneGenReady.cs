namespace Saltwing.Battle;

/// <summary>Sent when the player gets control of the plane.</summary>
public readonly record struct ControlsGiven;

/// <summary>Holds the player's plane still until the battle is loaded and its opening scene is over.</summary>
public sealed class PlayerPlaneGenReady : MonoSingleton<PlayerPlaneGenReady>
{
    public bool IsFinished { get; private set; }

    public static bool isExisted => Exist;

    /// <summary>True if the player's plane exists and the player controls it.</summary>
    public static bool PilotFlies => Exist && Instance.IsFinished;

    public override void Release() { }

    protected override void OnStarted() => Run(WaitForLevelFullReady());

    IEnumerator<Wait> WaitForLevelFullReady()
    {
        yield return Wait.Until(() => FightMgr.Inst is { isReady: true });
        yield return Wait.While(() => FightMgr.Inst is { playEnterVideo: true });
        yield return Wait.Frame;
        IsFinished = true;
        Messenger.Tell(new ControlsGiven());
        MyDebug.Debug.Log("the controls are the player's");
    }
}

namespace Saltwing.Game;

public sealed class FighterMainWindow : SimpleWindow
{
    protected override string PackageName => "FightPage";
    protected override string ComponentName => "FighterMainFrame";
}

public sealed class FighterFadeWindow : SimpleWindow
{
    protected override string PackageName => "FightPage";
    protected override string ComponentName => "FadeFrame";

    public void FadeIn(float value) { }
}

public sealed class FightMainPageLogic : MonoSingleton<FightMainPageLogic>
{
    public JoyStick? joystickControl { get; private set; }

    public void PlayerDead(bool dead) { }

    public override void Release() { }
}

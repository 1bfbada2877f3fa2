namespace Saltwing.Game;

/// <summary>Position of the player's stick, whichever device moves it, and the settings for steering.</summary>
public sealed class FlyCtrlOutput : MonoSingleton<FlyCtrlOutput>
{
    public const int Tilt = 2;

    const int MouseStick = 1;

    /// <summary>Outside of battles half the frame rate is enough: settings from <see cref="HalvedFrom"/> on are halved, lower ones give
    /// <see cref="LeastFrames"/>.</summary>
    const int LeastFrames = 30, HalvedFrom = 62;

    /// <summary>True when the mouse pushes a stick. Otherwise the plane flies where the mouse points.</summary>
    public static bool isJoyStick => Settings.CtrlType.Value == MouseStick;

    /// <summary>True when the player steers by tilting the tablet.</summary>
    public static bool isTilt => Settings.CtrlType.Value == Tilt && World.Current.Input.Down is not null;

    public static bool isAeroBtn => !Settings.AeroType.Value;
    public static bool isYReversal => Settings.YReversal.Value;
    public static float joyAcc => Settings.JoyAcc.Value;
    public static int gameFrame => Settings.GameFrame.Value;
    public static bool isJoyAccFixed => Settings.JoyAccFixed.Value;

    // Nothing in the game calls these methods. It reads the settings directly.
    public static bool GetCtrlType() => isJoyStick;
    public static bool GetAeroType() => isAeroBtn;
    public static bool GetYReversal() => isYReversal;
    public static float GetJoyAcc() => joyAcc;
    public static int GetGameFrame() => gameFrame;
    public static bool GetJoyAccFixed() => isJoyAccFixed;
    public static void SetCtrlType(bool joyStick, bool tilt = false) => Settings.CtrlType.Value = tilt ? Tilt : joyStick ? MouseStick : 0;
    public static void SetAeroType(bool aeroBtn) => Settings.AeroType.Value = !aeroBtn;
    public static void SetYReversal(bool on) => Settings.YReversal.Value = on;
    public static void SetJoyAcc(float value) => Settings.JoyAcc.Value = value;
    public static void SetJoyAccFixed(bool on) => Settings.JoyAccFixed.Value = on;
    public static void SetGameFrame(int fps) => ShowGameFrame(Settings.GameFrame.Value = fps);

    /// <summary>True while the tutorial keeps the player from steering.</summary>
    public bool disableFlyCtrl { get; set; }

    /// <summary>Applies the frame rate of the settings at the start of the game. The other settings are read when they are needed.</summary>
    public static void InitConfig() => World.Current.TargetFrameRate = gameFrame;

    public static void ShowGameFrame(int fps) =>
        World.Current.TargetFrameRate = SceneMgr.isFightScene ? fps : fps < HalvedFrom ? LeastFrames : fps / 2;

    /// <summary>Factor by which the stick's push is amplified.</summary>
    public static float GetJoyAccPro() => Amplified(joyAcc);

    /// <summary>Sensitivity relative to its default, which is 1.</summary>
    public static float Sensitivity => GetJoyAccPro() / Amplified(Settings.JoyAcc.Usual);

    static float Amplified(float sensitivity) => sensitivity * 0.01f * 3f + 1f;

    public override void Release() { }

    /// <summary>Applies the setting that reverses up and down.</summary>
    public static Vector2 Understood(Vector2 push) => isYReversal ? push with { Y = -push.Y } : push;

    /// <summary>Position of the stick: −1 to 1, y down.</summary>
    public Vector2 Stick() => disableFlyCtrl ? Vector2.Zero : JoyStick.Pushed;

    public Vector3 GetCtlOuput() => FightMgr.Inst is { isInMovie: true } ? Vector3.Zero : new Vector3(Stick(), 0f) * PlayerPlaneFlightCtrl.ControlLimit;
}

namespace Saltwing.Game;

/// <summary>Where the player's stick is, whatever moves it, and what he chose about steering.</summary>
public sealed class FlyCtrlOutput : MonoSingleton<FlyCtrlOutput>
{
    public const int Tilt = 2;

    const int MouseStick = 1;

    /// <summary>Half the pictures are enough outside a battle, but no fewer than this.</summary>
    const int LeastFrames = 30, HalvedFrom = 62;

    /// <summary>The mouse pushes a stick; else the plane flies where it points.</summary>
    public static bool isJoyStick => Settings.CtrlType.Value == MouseStick;

    /// <summary>The plane leans as the tablet does.</summary>
    public static bool isTilt => Settings.CtrlType.Value == Tilt && World.Current.Input.Down is not null;

    public static bool isAeroBtn => !Settings.AeroType.Value;
    public static bool isYReversal => Settings.YReversal.Value;
    public static float joyAcc => Settings.JoyAcc.Value;
    public static int gameFrame => Settings.GameFrame.Value;
    public static bool isJoyAccFixed => Settings.JoyAccFixed.Value;

    // Nothing in the game calls these: it asks the settings.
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

    /// <summary>The tutorial holds the stick still with this.</summary>
    public bool disableFlyCtrl { get; set; }

    /// <summary>What the player chose about steering is asked for where it matters; the pace of the pictures begins with the game.</summary>
    public static void InitConfig() => World.Current.TargetFrameRate = gameFrame;

    public static void ShowGameFrame(int fps) =>
        World.Current.TargetFrameRate = SceneMgr.isFightScene ? fps : fps < HalvedFrom ? LeastFrames : fps / 2;

    /// <summary>How much the stick is amplified.</summary>
    public static float GetJoyAccPro() => Amplified(joyAcc);

    /// <summary>1 where the player left it alone.</summary>
    public static float Sensitivity => GetJoyAccPro() / Amplified(Settings.JoyAcc.Usual);

    static float Amplified(float sensitivity) => sensitivity * 0.01f * 3f + 1f;

    public override void Release() { }

    /// <summary>What hands do, as the player wants it understood.</summary>
    public static Vector2 Understood(Vector2 push) => isYReversal ? push with { Y = -push.Y } : push;

    /// <summary>As a pilot gives it: shares of the way to the rim.</summary>
    public Vector2 Stick() => disableFlyCtrl ? Vector2.Zero : JoyStick.Pushed;

    public Vector3 GetCtlOuput() => FightMgr.Inst is { isInMovie: true } ? Vector3.Zero : new Vector3(Stick(), 0f) * PlayerPlaneFlightCtrl.ControlLimit;
}

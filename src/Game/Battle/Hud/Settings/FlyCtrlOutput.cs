namespace Saltwing.Game;

/// <summary>Where the player's stick is, whatever moves it, and what he chose about steering.</summary>
public sealed class FlyCtrlOutput : MonoSingleton<FlyCtrlOutput>
{
    const float DefaultAcc = 20f;
    const int DefaultFrame = 60, Tilt = 2;
    const float UsualPro = DefaultAcc * 0.01f * 3f + 1f;

    /// <summary>Outside a battle the game needs half the pictures; below this it needs just these.</summary>
    const int FullRateFrom = 62, LobbyFrame = 30;

    sealed class Options
    {
        public bool isJoyStick, isTilt, isAeroBtn, isYReversal, isJoyAccFixed;
        public float joyAcc = DefaultAcc;
        public int gameFrame = DefaultFrame;
    }

    static Options Chosen => Session.Get<Options>();

    static SettingsStore Store => World.Current.Settings;

    /// <summary>The mouse pushes a stick; else the plane flies where it points.</summary>
    public static bool isJoyStick { get => Chosen.isJoyStick; set => Chosen.isJoyStick = value; }

    /// <summary>The plane leans as the tablet does.</summary>
    public static bool isTilt => Chosen.isTilt && World.Current.Input.Down is not null;

    public static bool isAeroBtn { get => Chosen.isAeroBtn; set => Chosen.isAeroBtn = value; }

    public static bool isYReversal => Chosen.isYReversal;

    public static float joyAcc => Chosen.joyAcc;

    public static int gameFrame => Chosen.gameFrame;

    public static bool isJoyAccFixed => Chosen.isJoyAccFixed;

    /// <summary>The tutorial holds the stick still with this.</summary>
    public bool disableFlyCtrl { get; set; }

    public static void InitConfig()
    {
        (Chosen.isJoyStick, Chosen.isTilt) = (GetCtrlType(), Store.GetInt(SettingsKeys.CtrlType) == Tilt);
        Chosen.isAeroBtn = GetAeroType();
        GetYReversal();
        GetJoyAcc();
        GetGameFrame();
        GetJoyAccFixed();
    }

    public static bool GetCtrlType() => Store.GetInt(SettingsKeys.CtrlType) == 1;

    public static bool GetAeroType() => Store.GetInt(SettingsKeys.AeroType) == 0;

    public static bool GetYReversal() => Chosen.isYReversal = Store.GetInt(SettingsKeys.YReversal) == 1;

    public static float GetJoyAcc() => Chosen.joyAcc = Store.GetFloat(SettingsKeys.JoyAcc, DefaultAcc);

    public static int GetGameFrame() => Chosen.gameFrame = Store.GetInt(SettingsKeys.GameFrame, DefaultFrame);

    public static bool GetJoyAccFixed() => Chosen.isJoyAccFixed = Store.GetInt(SettingsKeys.JoyAccFixed) == 1;

    public static void SetCtrlType(bool joyStick, bool tilt = false)
    {
        (Chosen.isJoyStick, Chosen.isTilt) = (joyStick, tilt);
        Store.Set(SettingsKeys.CtrlType, tilt ? Tilt : joyStick ? 1 : 0);
    }

    public static void SetAeroType(bool aeroBtn)
    {
        Chosen.isAeroBtn = aeroBtn;
        Store.Set(SettingsKeys.AeroType, aeroBtn ? 0 : 1);
    }

    public static void SetYReversal(bool on)
    {
        Chosen.isYReversal = on;
        Store.Set(SettingsKeys.YReversal, on ? 1 : 0);
    }

    public static void SetJoyAcc(float value)
    {
        Chosen.joyAcc = value;
        Store.Set(SettingsKeys.JoyAcc, value);
    }

    public static void SetJoyAccFixed(bool on)
    {
        Chosen.isJoyAccFixed = on;
        Store.Set(SettingsKeys.JoyAccFixed, on ? 1 : 0);
    }

    public static void SetGameFrame(int fps)
    {
        Chosen.gameFrame = fps;
        Store.Set(SettingsKeys.GameFrame, fps);
        World.Current.TargetFrameRate = SceneMgr.isFightScene ? fps : fps < FullRateFrom ? LobbyFrame : fps / 2;
    }

    /// <summary>How much the stick is amplified.</summary>
    public static float GetJoyAccPro() => joyAcc * 0.01f * 3f + 1f;

    /// <summary>1 where the player left it alone.</summary>
    public static float Sensitivity => GetJoyAccPro() / UsualPro;

    public override void Release() { }

    /// <summary>What hands do, as the player wants it understood.</summary>
    public static Vector2 Understood(Vector2 push) => isYReversal ? push with { Y = -push.Y } : push;

    /// <summary>As a pilot gives it: shares of the way to the rim.</summary>
    public Vector2 Stick() => disableFlyCtrl ? Vector2.Zero : JoyStick.Pushed;

    public Vector3 GetCtlOuput() => FightMgr.Inst is { isInMovie: true } ? Vector3.Zero : new Vector3(Stick(), 0f) * PlayerPlaneFlightCtrl.ControlLimit;
}

/*
 * Holds the steering choices and turns the stick or the tilt into one steering value. The choices
 * are static and live in the session's Options; InitConfig fills them from the settings store, and
 * the setters write to both. UpdateCtlOutput has to run before Stick or GetCtlOuput for the tilt
 * to be current.
 */
namespace Saltwing.Game;

/// <summary>Where the player's stick is, whatever moves it, and what he chose about steering.</summary>
public sealed class FlyCtrlOutput : MonoSingleton<FlyCtrlOutput>
{
    const float DefaultAcc = 20f;
    const int DefaultFrame = 60;

    /// <summary>Outside a battle the game needs half the pictures; below this it needs just these.</summary>
    const int FullRateFrom = 62, LobbyFrame = 30;

    sealed class Options
    {
        public bool isJoyStick, isAeroBtn, isYReversal, isJoyAccFixed;
        public float joyAcc = DefaultAcc;
        public int gameFrame = DefaultFrame;
    }

    static Options Chosen => GameSession.Get<Options>();

    static SettingsStore Store => World.Current.Settings;

    /// <summary>Steering by stick, else by tilt.</summary>
    public static bool isJoyStick { get => Chosen.isJoyStick; set => Chosen.isJoyStick = value; }

    public static bool isAeroBtn { get => Chosen.isAeroBtn; set => Chosen.isAeroBtn = value; }

    public static bool isYReversal => Chosen.isYReversal;

    public static float joyAcc => Chosen.joyAcc;

    public static int gameFrame => Chosen.gameFrame;

    public static bool isJoyAccFixed => Chosen.isJoyAccFixed;

    /// <summary>The tutorial holds the stick still with this.</summary>
    public bool disableFlyCtrl { get; set; }

    public static void InitConfig()
    {
        Chosen.isJoyStick = GetCtrlType();
        Chosen.isAeroBtn = GetAeroType();
        GetYReversal();
        GetJoyAcc();
        GetGameFrame();
        GetJoyAccFixed();
    }

    /// <summary>
    /// Here and for AeroType a stored 0 means true, the reverse of YReversal and JoyAccFixed; the
    /// setters must keep to the same coding.
    /// </summary>
    public static bool GetCtrlType() => Store.GetInt(SettingsKeys.CtrlType) == 0;

    public static bool GetAeroType() => Store.GetInt(SettingsKeys.AeroType) == 0;

    /// <summary>
    /// Unlike the two getters above, this one and those below also overwrite the value in Chosen
    /// with the stored one.
    /// </summary>
    public static bool GetYReversal() => Chosen.isYReversal = Store.GetInt(SettingsKeys.YReversal) == 1;

    public static float GetJoyAcc() => Chosen.joyAcc = Store.GetFloat(SettingsKeys.JoyAcc, DefaultAcc);

    public static int GetGameFrame() => Chosen.gameFrame = Store.GetInt(SettingsKeys.GameFrame, DefaultFrame);

    public static bool GetJoyAccFixed() => Chosen.isJoyAccFixed = Store.GetInt(SettingsKeys.JoyAccFixed) == 1;

    public static void SetCtrlType(bool joyStick)
    {
        Chosen.isJoyStick = joyStick;
        Store.Set(SettingsKeys.CtrlType, joyStick ? 0 : 1);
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
        // A battle gets the full rate. Elsewhere 60 gives 30, while 62 gives 31 and 120 gives 60.
        // The scene is checked only during this call, and InitConfig loads the rate without
        // applying it.
        World.Current.TargetFrameRate = SceneMgr.isFightScene ? fps : fps < FullRateFrom ? LobbyFrame : fps / 2;
    }

    /// <summary>How much the stick is amplified.</summary>
    public static float GetJoyAccPro() => joyAcc * 0.01f * 3f + 1f;

    /// <summary>
    /// With the default joyAcc of 20 the stick's gain is 1.6 and this one 0.96. Gyroscope
    /// multiplies the tilt by it before clamping.
    /// </summary>
    public static float GetGyroscopePro() => GetJoyAccPro() * 0.6f;

    /// <summary>
    /// Nothing to drop, as the choices belong to the session and not to this instance.
    /// </summary>
    public override void Release() { }

    public void UpdateCtlOutput()
    {
        if (!isJoyStick)
            Gyroscope.SampleTilt();
    }

    /// <summary>As a pilot gives it: shares of the way to the rim.</summary>
    public Vector2 Stick()
    {
        if (disableFlyCtrl)
            return Vector2.Zero;
        // Tilt is clamped to ControlLimit, so dividing by it gives -1 to 1: a tilt of 0.14 with a
        // limit of 0.28 is 0.5.
        Vector2 stick = isJoyStick ? JoyStick.Pushed : new Vector2(Gyroscope.TiltControl.X / Gyroscope.ControlLimit.X, Gyroscope.TiltControl.Y / Gyroscope.ControlLimit.Y);
        return isYReversal ? stick with { Y = -stick.Y } : stick;
    }

    /// <summary>
    /// Differs from Stick in that tilt keeps its own scale, up to ControlLimit, and that a movie
    /// also forces zero here.
    /// </summary>
    public Vector3 GetCtlOuput()
    {
        if (disableFlyCtrl || FightMgr.Inst is { isInMovie: true })
            return Vector3.Zero;
        Vector3 stick = isJoyStick ? JoyStick.CurrentAcceleration : Gyroscope.TiltControl;
        return isYReversal ? stick with { Y = -stick.Y } : stick;
    }
}

using System.Globalization;
using System.Numerics;
using qxmsg;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Game.Models;
using Saltwing.Tables;

namespace Saltwing.Gallery;

/// <summary>Screens of the lobby as a player sees them after some evenings: with things in them.</summary>
static partial class Evening
{
    const int Own = 1012;

    static readonly Dictionary<string, Action> all = new()
    {
        ["evening-menu"] = Menu,
        ["evening-stages"] = Stages,
        ["evening-hangar"] = Real<HangarMainView>(),
        ["evening-loadouts"] = Real<HangarBeforeBattleView>(),
        ["evening-loadout"] = Real<HangarBattleView>(PlaneEquipmentType.Missile, 0),
        ["evening-chips"] = Real<HangarBattleView>(PlaneEquipmentType.clips, 0),
        ["evening-parts"] = Real<PartMainView>(Own, PlaneUpGradeType.Engine),
        ["evening-plane-level"] = Real<PlaneLevelMainView>(Own),
        ["evening-plane-learns"] = Real<PlaneExpSettlementMainView>(new PvpResultDetailItemData { planeCode = "1012", killNum = 9, deadNum = 5, assitsNum = 8 }),
        ["evening-storage"] = Real<BagView>(3),
        ["evening-shop"] = Shop,
        ["evening-result"] = Result,
        ["evening-teams"] = Teams,
        ["evening-mail"] = () => Mail(true),
        ["evening-mail-empty"] = () => Mail(false),
    };

    public static string Names => string.Join(", ", all.Keys);

    /// <param name="name">with "-walk" behind it: tries whether arrow keys lead everywhere, and ends</param>
    public static bool Open(string name)
    {
        const string walk = "-walk";
        bool walks = name.EndsWith(walk);
        if (walks)
            name = name[..^walk.Length];
        if (!all.TryGetValue(name, out Action? show))
            return false;
        _ = new GameSession(World.Current);
        I18n.Instance.Init();
        SignIn();
        show();
        if (walks)
            Walk(name);
        return true;
    }

    /// <summary>Level 12, three missions won, three planes.</summary>
    internal static void SignIn()
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        (player.strNick, player.nIconId, player.nLevel, player.nExp, player.llGold, player.llDia) = ("Marlow", "7002", 12, 2840, 18450, 320);
        foreach (int stage in (int[])[10001, 10002, 10003])
            GameDataManager.gameDataStageDic[stage] = 3;
        GameDataManager.curSingleModeId = 10003;
        foreach (var (plane, level) in ((int, int)[])[(Own, 9), (1015, 4), (1021, 2)])
            GameDataManager.planeInfoDic[plane] = new MSG_QX_GAME_UPDATE_PLANE_R { nItemId = plane, nLevel = level, nExp = 640 };
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        (loadout.nPlaneId, loadout.nMisId, loadout.nCanId) = (Own, 2001, 3001);
    }

    /// <summary>The plane on its turntable, moved aside for what stands before it.</summary>
    static void Floor(string plane, Vector3 eye, Vector3 target, float view = 38.5f, float heading = 0f)
    {
        HangarHall.Place();
        SceneObject made = PlaneModels.Park(PlaneModels.Get(plane).Place());
        made.SetPose(new Vector3(0, HangarHall.WheelHeight(plane) * 0.86f, 0), Space.Euler(0f, heading, 0f));
        made.LocalScale = new Vector3(0.86f);
        var camera = new SceneObject("Camera");
        camera.SetPose(eye, Space.Look(target - eye));
        camera.Add(new Camera { FieldOfView = view, Near = 0.3f });
    }

    static T Show<T>(string package, Func<T> make) where T : UiComponent
    {
        UIWindowManager.Instance.AddUIPackage(package);
        T screen = make();
        UiObject.Root.AddChild(screen);
        screen.FillRoot();
        return screen;
    }

    static bool Chinese => TableSet.Current.Language == Language.zhCN;

    /// <summary>What these screens say beyond the texts of the game.</summary>
    static string Say(string english, string chinese) => Chinese ? chinese : english;

    static string Text(double number, string form = "N0") => number.ToString(form, CultureInfo.InvariantCulture);

    static Configs.PlaneCodeData Plane(int id) => PlaneConfigureMgr.GetInst().GetPlaneCode(Text(id, "0"))!;

    static float Value(int plane, string key) => PlayerPlaneCustomAttrMgr.GetInst().Get(Text(plane, "0")).GetWithBase(key);

    static string NameOf(string attribute) => I18n.Translate("attribute/" + attribute);
}

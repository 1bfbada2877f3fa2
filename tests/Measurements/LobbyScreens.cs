using System.Numerics;
using qxmsg;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Gallery;
using Saltwing.Game;
using Saltwing.Game.Models;
using Saltwing.Tables;
using Saltwing.Window;

namespace Saltwing.Measurements;

/// <summary>The lobby of a player after some evenings.</summary>
sealed class Lobby : IDisposable
{
    const float Frame = 1f / 60f;

    readonly World world = new(new WorldOptions { Repeatable = true });
    readonly GameWindow window;
    readonly GameSession session;

    public Lobby()
    {
        window = new(world);
        session = new(world);
        I18n.Instance.Init();
        Evening.SignIn();
        Evening.Furnish();
        Evening.Stock();
        // the menu begins to load these in the background
        foreach (string plane in Fleet.Plans.Keys)
            PlaneModels.Get(plane);
        Loading hangar = world.Scenes.LoadBeside(SceneNames.Hangar);
        while (!hangar.Done)
            world.Step(Frame);
    }

    public void Dispose()
    {
        session.Dispose();
        window.Dispose();
        world.Dispose();
    }

    /// <summary>Draws one picture, as a machine with thirty frames a second does.</summary>
    public void Draw()
    {
        do
            window.Frame(1f / 30f);
        while (world.View.Painted < 1f);
    }

    /// <summary>Time from the press of a button until everything is in its place.</summary>
    public double Open(string screen, params object?[] parameters)
    {
        UIWindowManager.Instance.CloseAllWindows();
        return Cpu.Time(() =>
        {
            UIWindowManager.Instance.OpenWindow(screen, null, parameters);
            world.Step(Frame);
        });
    }
}

/// <summary>Time to open the slowest screen that the menu leads to. Each is opened for the first time.</summary>
public sealed class LobbyScreens : Measurement
{
    static readonly string[] screens =
    [
        nameof(HangarMainView), nameof(HangarBeforeBattleView), nameof(HangarBattleView), nameof(PartMainView), nameof(PlaneLevelMainView),
        nameof(PlaneInfoMainView), nameof(ChipBagView), nameof(BagView), nameof(SynthesizeShoppingMainView), nameof(TaskMainView), nameof(ActivitiesView),
        nameof(MoonCarMainView), nameof(MailMainView), nameof(FriendMainView), nameof(RankMainView), nameof(UserInfoMainView), nameof(ChatView),
        nameof(MainMenuBattleView), nameof(SingleModeView), nameof(SurvivalModeView),
    ];

    public override string Name => "slowest lobby screen";
    public override string Unit => "ms";
    public override double Limit => 100;
    public override int Runs => 1;

    public override double Run()
    {
        using var lobby = new Lobby();
        lobby.Open(nameof(MainMenuView));
        return screens.Max(screen => lobby.Open(screen));
    }
}

/// <summary>Number of rows that a bag with 1,000 chips creates while the player scrolls through it.</summary>
public sealed class FullBag : Measurement
{
    public override string Name => "1,000 chips, new rows";
    public override string Unit => "rows";
    public override double Limit => 0;
    public override int Runs => 1;

    public override double Run()
    {
        const int Chip = 900011, count = 1000, Step = 20;
        using var lobby = new Lobby();
        BasicGameProxy.Instance.ReceiveGameUpdateItem(new MSG_QX_GAME_UPDATE_ITEM_R { nItemId = Chip, nNum = count });
        lobby.Open(nameof(ChipBagView));
        UiList list = ((Game.Hangar.ChipBagFrame)UIWindowManager.Instance.GetWindow<ChipBagView>().ContentPane!).BagChipList;
        // half a row further, two rows are cut off, so there are never more than now
        list.Scroll!.Position = new Vector2(0f, list.Children[0].Height / 2f);
        var rows = new HashSet<UiObject>(list.Children);
        int before = rows.Count;
        for (float y = Step; y < list.Scroll.ContentSize.Y; y += Step)
        {
            list.Scroll.Position = new Vector2(0f, y);
            rows.UnionWith(list.Children);
        }
        return rows.Count - before;
    }
}

using Saltwing.Engine;
using Saltwing.Game;
using Saltwing.Game.MainMenu;
using Saltwing.Game.Models;
using Saltwing.Tables;
using Saltwing.Window;
using System.Numerics;

namespace Saltwing.Measurements;

/// <summary>The hangar with the main menu before it, against the same bare picture as the battle.</summary>
public sealed class MenuPicture : Measurement
{
    const int WarmUp = 40;
    const float Frame = 1f / 30f;

    public override string Name => "menu picture";
    public override string Unit => "of bare";
    public override double Limit => 1;
    public override int Runs => 1;

    public override double Run()
    {
        using var world = new World(new WorldOptions { Repeatable = true });
        using var window = new GameWindow(world);
        using var session = new GameSession(world);
        I18n.Instance.Init();
        HangarHall.Place();
        SceneObject plane = PlaneModels.Park(PlaneModels.Get("kestrel").Place());
        plane.Position = new Vector3(0f, HangarHall.WheelHeight("kestrel"), 0f);
        var eye = new SceneObject("Camera");
        eye.SetPose(new Vector3(-9.6f, 4.9f, 15f), Space.Look(new Vector3(10.6f, -3.8f, -14.8f)));
        eye.Add(new Camera { FieldOfView = 38.5f, Near = 0.3f });
        UIWindowManager.Instance.OpenWindow(nameof(MainMenuView));
        do
            window.Frame(0f);
        while (world.View.Painted < 1f);
        for (int i = 0; i < WarmUp; i++)
            window.Frame(Frame);
        (double menu, double bare) = BattlePicture.Compare(() => window.Frame(Frame));
        return menu / bare;
    }
}

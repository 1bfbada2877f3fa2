/*
 * Opens the window for choosing a mission over two pictures made at run time. Stages paints the
 * chart and has Place set up a camera that draws a battle map into a render target, and only then
 * opens the window and overwrites its texts.
 */
using Saltwing.Tables;
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Engine.Ui;
using Saltwing.Game;
using Saltwing.Game.Maps;
using Saltwing.Game.SingleModesView;

namespace Saltwing.Gallery;

static partial class Evening
{
    const int ChartWidth = 1720, ChartHeight = 720;

    static void Stages()
    {
        // The picture is registered under its name before the window opens, so it can be found
        // from the start.
        World.Current.View.LivePictures["chart"] = WorldChart.Paint(ChartWidth, ChartHeight, 1.25f);
        Place(BattleMaps.All["Map_Plateau"], new Vector3(900, 900, -4600), new Vector3(-500, 320, 600));
        var window = (SingleModeView)UIWindowManager.Instance.OpenWindow(nameof(SingleModeView))!;
        var f = (SingleModesFrame)window.ContentPane!;
        // The name after "target:" has to equal that of the render target created in Place.
        f.singleModelLevelRwdCom.loaderComapainImg.Url = "target:place";
        f.singleModelLevelRwdCom.txtPlace.Text = Say("Highland, noon, light wind", "高地　正午　微风");
        f.txtLetter.Text = Say("Letter 26. Dear neighbours, the pier is now longer than the lake. We are told that this is a record.", "第26封信。亲爱的邻居：码头现在比湖还长。据说这是个纪录。");
        f.btnSingleModesStart.Greyed = false;
        f.btnSingleModesStart.Title = I18n.Translate("menu/startStage");
        f.btnSingleModesStart.Icon = "";
    }

    /// <summary>A view of a battle map in its own light, as a small picture.</summary>
    static void Place(BattleMap map, Vector3 eye, Vector3 target)
    {
        TerrainScenes.Place(map);
        var camera = new SceneObject("Place");
        // Look takes a direction, not a point, so the eye is subtracted and must differ from the
        // target.
        camera.SetPose(eye, Space.Look(target - eye));
        camera.Add(new Camera { FieldOfView = 36f, Target = new RenderTarget("place", 748, 376) });
    }
}

/*
 * Exercises the hangar: the models on its turntable, the arms they carry, the camera, and the
 * windows opened over them. The constructor loads the hangar scene and sets an equipped loadout;
 * the tests then ask the showroom for a model or open a window, let time pass where something
 * moves, and inspect scene objects or bounds. The equipped loadout and the table of owned planes
 * are reached through shared managers, so a test sets what it needs before it opens a window.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Models;

namespace Saltwing.Game.Tests.Lobby;

public sealed class HangarTests : IDisposable
{
    const int Kestrel = 1012, Osprey = 1021, Missile = 2001, OtherMissile = 2003, Special = 5000002;

    readonly GameStage stage = new();

    public HangarTests()
    {
        // The scene is loaded and given half a second before a test touches the showroom. The
        // loadout set afterwards has one missile type and one special weapon, in the first place.
        stage.World.Scenes.LoadBeside(SceneNames.Hangar);
        stage.Run(0.5f);
        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nPlaneId = Kestrel, nMisId = Missile, nSpecId0 = Special };
    }

    /// <summary>
    /// Looked up at each use, because a static field would keep whichever instance the first test
    /// had met.
    /// </summary>
    static HangerPlaneMgr Showroom => HangerPlaneMgr.Instance;

    /// <summary>
    /// Asking again for the same type and id returns the same object and shows it, while the model
    /// shown before is hidden. The frame for missiles follows the missile's visibility.
    /// </summary>
    [Fact]
    public void AModelIsMadeOnceAndOnlyOneIsSeen()
    {
        SceneObject plane = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel)!;
        SceneObject missile = Showroom.CreateModelByPos(GoodsType.MISSILE_TYPE, Missile)!;
        Assert.False(plane.ActiveInHierarchy);
        Assert.True(missile.ActiveInHierarchy && Showroom.missileframeObj.Active);
        Assert.Same(plane, Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel));
        Assert.False(missile.ActiveInHierarchy || Showroom.missileframeObj.Active);
        // A destroyed model must not be handed out again, so the next request has to build another
        // one.
        plane.Destroy();
        Assert.NotSame(plane, Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel));
    }

    [Fact]
    public void TheEquippedPlaneCarriesItsArmsAndDropsThemAgain()
    {
        SceneObject plane = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel)!;
        // Both mounts are looked up once and stay valid below, because later requests for this
        // plane reuse the same model.
        SceneObject wing = plane.FindDeep(PlaneParts.MissileLeft)!, pylon = plane.FindDeep(PlaneParts.Special(1, 'A'))!;
        Assert.Equal(Missile.ToString(), Assert.Single(wing.Children).Name);
        // Copied into an array, so that the comparison after the next change is with the parts as
        // they were now.
        SceneObject[] arms = [.. pylon.Children];
        Assert.Equal(3, arms.Length);

        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nPlaneId = Kestrel, nMisId = OtherMissile, nSpecId0 = Special };
        // Changing the data alone does not rearm the model; asking for it again does.
        Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel);
        Assert.Equal(OtherMissile.ToString(), Assert.Single(wing.Children).Name);
        // Only the missile was changed, so the pylon must still hold the very same parts.
        Assert.Equal(arms, pylon.Children);

        // The special weapon is left at 0, which means none, and the pylon must become empty.
        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nPlaneId = Kestrel, nMisId = OtherMissile };
        Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel);
        Assert.Empty(pylon.Children);

        // The loadout belongs to the other plane, so this one stands without special weapons.
        SceneObject other = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Osprey)!;
        Assert.Empty(other.FindDeep(PlaneParts.Special(1, 'A'))!.Children);
    }

    /// <summary>Two loadouts can have the same plane. Weapons that the player has only looked at must not appear on it.</summary>
    [Fact]
    public void APlaneCarriesTheArmsOfTheLoadoutThatIsShown()
    {
        // The first loadout fills special place 1 and the second place 2: nSpecId0 belongs to
        // Special(1, 'A') and nSpecId1 to Special(2, 'A').
        const int Rails = 5000014, Firework = 5000004;
        qxmsg.MSG_QX_PLANE_CFG_DATA_R first = BasicPlaneProxy.Instance.curEquipedPlaneData,
            second = new() { nPos = 1, nPlaneId = Kestrel, nMisId = OtherMissile, nSpecId1 = Rails };
        SceneObject plane = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel)!;
        // Joins the names of all parts under the left wing, so an empty string means no missile,
        // and a leftover beside the new one would show up as a second name.
        string Missiles() => string.Join(' ', plane.FindDeep(PlaneParts.MissileLeft)!.Children.Select(static part => part.Name));
        int Arms(int position) => plane.FindDeep(PlaneParts.Special(position, 'A'))!.Children.Count;

        Showroom.ShowArmed(second);
        Assert.Equal((OtherMissile.ToString(), 0), (Missiles(), Arms(1)));
        // The rails carry the loadout's own missile, one level deeper than the other arms, so the
        // search goes through the children of each rail.
        Assert.Contains(OtherMissile.ToString(),
            plane.FindDeep(PlaneParts.Special(2, 'A'))!.Children.SelectMany(static rail => rail.Children).Select(static part => part.Name));
        // The firework goes on place 2 and is then dropped. The first loadout has nothing there,
        // so place 2 must count 0 again.
        Showroom.ShowArmed(new() { nPlaneId = Kestrel, nMisId = Missile, nSpecId1 = Firework });
        Showroom.ShowArmed(first);
        Assert.Equal((Missile.ToString(), 3, 0), (Missiles(), Arms(1), Arms(2)));

        // another player's plane, of which only the skin is known
        Showroom.ShowArmed(new() { nPlaneId = Kestrel });
        Assert.Equal(("", 0, 0), (Missiles(), Arms(1), Arms(2)));
    }

    [Fact]
    public void APreviewOfPaintEndsThatOfACloak()
    {
        const int Paint = 6001203;
        SceneObject plane = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel)!;
        // Takes the first part whose material has a skin, since parts without one say nothing
        // about the paint.
        Colour Tint()
        {
            var parts = new List<MeshRenderer>();
            plane.Collect(parts);
            return parts.First(static part => part.Material.Skin is not null).Material.Tint;
        }

        void Hide(bool on) => Messenger.BroadcastEvent(FightConst.HANGAR_PLANE_SELECTED, Kestrel.ToString(), "5000009", on);
        Hide(true);
        // The cloak gets four seconds to change the tint, and the check below proves that it did.
        stage.Run(4f);
        Assert.NotEqual(Colour.White, Tint());
        // No time passes between the end of the cloak and the paint, so the tint must be white at
        // once and not after a slow return.
        Hide(false);
        Showroom.CreateModelByPos(GoodsType.SKIN_TYPE, Paint);
        Assert.Equal(Colour.White, Tint());
    }

    [Fact]
    public void EachScreenHasAWayBack()
    {
        GameDataManager.planeInfoDic[Kestrel] = new() { nItemId = Kestrel, nLevel = 1 };
        // Windows are opened by class name, and nameof keeps this list in step when a class is
        // renamed. The name is also the failure message, as the loop covers several screens.
        foreach (string screen in (string[])[nameof(HangarMainView), nameof(HangarBeforeBattleView), nameof(HangarBattleView), nameof(PartMainView),
            nameof(PlaneLevelMainView), nameof(PlaneInfoMainView), nameof(HangarReformView), nameof(ChipBagView), nameof(BagView)])
        {
            Assert.True(UIWindowManager.Instance.OpenWindow(screen)!.BackButton is not null, screen);
        }
    }

    [Fact]
    public void PlanesShareTheWidthOfTheWindow()
    {
        GameDataManager.planeInfoDic[Kestrel] = new() { nItemId = Kestrel, nLevel = 1 };
        UiList planes = ((Hangar.HangarMainFrame)UIWindowManager.Instance.OpenWindow<HangarMainView>().ContentPane!).lstPlane;
        // The narrowest width comes last, after the widest, so the cards must shrink as well as
        // grow.
        foreach (float width in (float[])[1280f, 2560f, 960f])
        {
            stage.World.Ui.Resize(width, 720f);
            stage.Run(0.1f);
            // Each card may fall short by up to one unit, as rounding would cause. With seven
            // cards in a list 1280 wide, the last one must end between 1273 and 1280.
            Assert.InRange(planes.Children[^1].Bounds.Right, planes.Width - planes.Children.Count, planes.Width);
        }
    }

    /// <summary>No panel may cover a wing and no wall the model, whatever the model's length and the window's width.</summary>
    [Fact]
    public void EachModelFitsTheFreeSpaceOfItsScreen()
    {
        // The two limits have different units: the sway is a margin on the screen around the free
        // space, the wall a position of the camera along X in the hall.
        const float Sway = 24f, Wall = 31f;
        GameDataManager.planeInfoDic[Kestrel] = new() { nItemId = Kestrel, nLevel = 1 };
        SceneObject eye = stage.World.Scenes.Find(SceneNames.Hangar)!.RootObjects.First(static thing => thing.Name == HangerPlaneMgr.CameraRoot)
            .GetBelow<Camera>()!.Object;
        foreach (string screen in (string[])[nameof(HangarMainView), nameof(HangarBattleView), nameof(HangarBeforeBattleView), nameof(PlaneLevelMainView)])
        {
            UiObject place = UIWindowManager.Instance.OpenWindow(screen)!.ContentPane!.GetChild("planeContainer")!;
            foreach (float width in (float[])[1280f, 960f, 1707f])
            {
                stage.World.Ui.Resize(width, 720f);
                foreach (int id in (int[])[Osprey, Kestrel, Missile])
                {
                    SceneObject thing = Showroom.CreateModelByPos(id == Missile ? GoodsType.MISSILE_TYPE : GoodsType.PLANE_TYPE, id)!;
                    // The camera gets a second to move to the new model before its corners are
                    // measured.
                    stage.Run(1f);
                    var parts = new List<MeshRenderer>();
                    // Hidden parts are left out, as they cannot cover anything.
                    thing.Collect(parts, inactiveToo: false);
                    Rect room = place.Bounds;
                    // one vertex in ten is enough
                    foreach (Vector3 seen in parts.SelectMany(part => part.Mesh!.Places.Where(static (_, i) => i % 10 == 0)
                        .Select(corner => eye.Get<Camera>()!.ToScreen(part.Object.ToWorld(corner)))))
                    {
                        // The camera counts the screen's height from the bottom and the interface
                        // from the top. In a window 720 high, 700 becomes 20.
                        float down = stage.World.View.ScreenSize.Y - seen.Y;
                        Assert.True(seen.X > room.X - Sway && seen.X < room.Right + Sway && down > room.Y - Sway && down < room.Bottom + Sway,
                            $"{id} reaches {seen.X:0}, {down:0} in {screen}, {width:0} wide");
                    }
                    // A quarter turn must not carry the camera through a side wall, so its X is
                    // checked again here.
                    Showroom.OnRotatePlane(90f);
                    stage.Run(0.1f);
                    Assert.InRange(eye.Position.X, -Wall, Wall);
                    // Sets the screen's camera anew after the turn, before the next model is
                    // measured.
                    Showroom.SetCamera(screen);
                }
            }
        }
    }

    /// <summary>In a high window the camera is far back, where the roof is low, and it sways.</summary>
    [Fact]
    public void TheCameraNeverLeavesTheHall()
    {
        // The roof is lowest at the walls and rises by 0.6 for each metre towards the middle:
        // 15.75 where X is 31.5, and 15.75 + 0.6 * 31.5 = 34.65 where X is 0. The sway here is a
        // time in seconds, during which the camera is checked once a second.
        const float Wall = 31.5f, RoofAtTheWall = 15.75f, Slope = 0.6f, Sway = 36f;
        stage.World.Ui.Resize(960f, 720f);
        SceneObject eye = stage.World.Scenes.Find(SceneNames.Hangar)!.RootObjects.First(static thing => thing.Name == HangerPlaneMgr.CameraRoot)
            .GetBelow<Camera>()!.Object;
        Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel);
        for (float passed = 0f; passed < Sway; passed++)
        {
            stage.Run(1f);
            float roof = RoofAtTheWall + Slope * (Wall - MathF.Abs(eye.Position.X));
            Assert.True(eye.Position.Y < roof, $"{eye.Position} is above the roof, {roof:0.0}");
        }
    }

    /// <summary>A coroutine opens the menu before the camera has been placed.</summary>
    [Fact]
    public void TheFirstPictureOfTheLobbyShowsThePlane()
    {
        SceneObject eye = stage.World.Scenes.Find(SceneNames.Hangar)!.RootObjects.First(static thing => thing.Name == HangerPlaneMgr.CameraRoot)
            .GetBelow<Camera>()!.Object;
        // The routine waits for one frame, so the model is created inside a step of the world and
        // not before it.
        stage.World.Run(Open());
        stage.World.Step(0.02f);
        Assert.True(Showroom.planeObj!.ActiveInHierarchy);
        Assert.InRange(Vector3.Distance(eye.Position, Showroom.planeObj.Position), 20f, 80f);
        (Vector3 at, Quaternion towards) = (eye.LocalPosition, eye.LocalRotation);
        // A second step must leave the camera exactly where it was, which shows that the first
        // picture already had the final pose.
        stage.World.Step(0.02f);
        Assert.Equal((at, towards), (eye.LocalPosition, eye.LocalRotation));

        static IEnumerator<Wait> Open()
        {
            yield return Wait.Frame;
            Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel);
        }
    }

    [Fact]
    public void AFilmClosesBeforeItsScreen()
    {
        GameDataManager.planeInfoDic[Kestrel] = new() { nItemId = Kestrel, nLevel = 1 };
        // The editor is opened for loadout 0, so that entry must exist in the table.
        BasicPlaneProxy.Instance.planeCfgDataDic[0] = BasicPlaneProxy.Instance.curEquipedPlaneData;
        HangarBattleView editor = UIWindowManager.Instance.OpenWindow<HangarBattleView>(null, PlaneEquipmentType.maneuverAct, 0);
        var pane = (Hangar.HangarBattleFrame)editor.ContentPane!;
        pane.ShowBtn.Click();
        Assert.True(pane.ManeuverActionShowInfo.Visible);
        // The first press may close only the film. The editor reacts to the second one.
        stage.World.Ui.Press(UiKey.Back);
        Assert.True(editor.IsShowing && !pane.ManeuverActionShowInfo.Visible);
        stage.World.Ui.Press(UiKey.Back);
        Assert.False(editor.IsShowing);
    }

    [Fact]
    public void EveryPlaneStandsOnItsWheels()
    {
        foreach (Configs.PlaneCodeData plane in PlaneConfigureMgr.Instance.GetAllPlanes().Where(p => p.showInHangar == 1))
        {
            SceneObject model = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, int.Parse(plane.id))!;
            // The wheel height is in the model's own units and has to be scaled before it is
            // subtracted. With a scale of 2 and a wheel height of 1.5, the model must stand at 3
            // for the wheels to touch the floor at 0.
            float wheels = model.Position.Y - HangarHall.WheelHeight(plane.model) * model.Scale.Y;
            Assert.True(MathF.Abs(wheels) < 0.05f, $"the wheels of {plane.model} are {wheels:0.00} above the floor");
        }
    }

    /// <summary>Planes and weapons are shown on the turntable. Other things with a model are shown in windows.</summary>
    [Fact]
    public void EachItemWithAModelCanBeShownAndAnUnknownOneIsSkipped()
    {
        foreach (Configs.itemData item in ItemMgr.Instance.tableData.mDataMap.Values)
        {
            var type = (GoodsType)item.type;
            // The two lists differ: a skin is shown on the turntable but has no model for a
            // window.
            bool stands = type is GoodsType.PLANE_TYPE or GoodsType.SKIN_TYPE or GoodsType.MISSILE_TYPE or GoodsType.CANNON_TYPE or GoodsType.FLAMEMISSILE_TYPE;
            bool turns = type is not (GoodsType.SKIN_TYPE or GoodsType.SPECIALSKILL_TYPE or GoodsType.PORTRAITS_TYPE or GoodsType.CURRENCY_TYPE or GoodsType.ITEM_TYPE);
            // The pattern is evaluated before the comparison and is false for null, so a missing
            // model and a hidden one both count as not standing there.
            Assert.True(stands == Showroom.CreateModelByPos(type, item.id) is { ActiveInHierarchy: true }, $"{type} {item.id} on the turntable");
            Assert.True(turns == DataTool.GetGoodsModel(item.id, type) is not null, $"{type} {item.id} in a window");
        }
        Assert.Null(Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, 77));
        Assert.Null(Showroom.CreateModelByPos(GoodsType.SKIN_TYPE, 77));
    }

    /// <summary>Runs each film for seven seconds. An error in one of them would stop the drawing of the interface.</summary>
    [Fact]
    public void EverySpecialWeaponCanBeWatched()
    {
        foreach (Configs.SpecialWeaponData row in SpecialWeaponMgr.Instance.tableData.mDataMap.Values)
        {
            // This local hides the field of the same name, so the world is stepped through
            // "this.stage".
            var stage = new SceneObject("Stage");
            SpecialScript script = SpecialScript.Of(Enum.Parse<SpecialWeaponType>(row.weaponType));
            stage.Add(new SpecialFilm(script, "kestrel"));
            int fallen = 0;
            for (int i = 0; i < 70; i++)
            {
                this.stage.World.Step(0.1f);
                // Keeps the highest number of enemies that were inactive together, so one that is
                // switched on again later does not lower the result.
                fallen = Math.Max(fallen, stage.Children.Count(static thing => thing is { Name: "Enemy", Active: false }));
            }
            Assert.True(fallen == script.Enemies.Length, $"{row.weaponType} leaves {script.Enemies.Length - fallen} in the air");
            // The film must go before the next begins, or both would run in the same world.
            stage.Destroy();
        }
    }

    [Theory]
    [InlineData(GoodsType.PLANE_TYPE, "1012", "plane:kestrel", "Kestrel")]
    [InlineData(GoodsType.MISSILE_TYPE, "2003", "item:missile-3", "Martin")]
    public void AButtonShowsAnItemByItsId(GoodsType type, string id, string picture, string name)
    {
        UIWindowManager.Instance.AddUIPackage("Hangar");
        Hangar.ObjChgBtn button = Hangar.ObjChgBtn.CreateInstance();
        button.Init(id, type, this);
        Assert.Equal((picture, name), (button.Icon, button.Title));
        // A currency without an owner changes the stored id but leaves the picture and title as
        // they were.
        button.Init("1", GoodsType.CURRENCY_TYPE, null);
        Assert.Equal((picture, name, "1"), (button.Icon, button.Title, button.objId));
    }

    [Fact]
    public void TheGlassAppearsAFrameAfterItsPictureWasTaken()
    {
        View view = stage.World.View;
        // The glass needs two steps: the first asks for the picture, which can only be taken when
        // a frame is drawn, and the second puts it in use. Returning to the menu removes it within
        // one step.
        Showroom.SetCamera("BagView");
        stage.World.Step(0.02f);
        Assert.True(view.GlassShot && view.Glass is null);
        stage.World.Step(0.02f);
        Assert.NotNull(view.Glass);
        Showroom.SetCamera("MainMenuView");
        stage.World.Step(0.02f);
        Assert.Null(view.Glass);
        // nothing was drawn meanwhile
        Assert.False(view.GlassShot);
    }

    public void Dispose() => stage.Dispose();
}

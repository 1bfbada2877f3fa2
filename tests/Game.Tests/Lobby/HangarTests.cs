using Saltwing.Engine.Ui;
using Saltwing.Game.Models;

namespace Saltwing.Game.Tests.Lobby;

public sealed class HangarTests : IDisposable
{
    const int Kestrel = 1012, Osprey = 1021, Missile = 2001, OtherMissile = 2003, Special = 5000002;

    readonly GameStage stage = new();

    public HangarTests()
    {
        stage.World.Scenes.LoadBeside(SceneNames.Hangar);
        stage.Run(0.5f);
        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nPlaneId = Kestrel, nMisId = Missile, nSpecId0 = Special };
    }

    static HangerPlaneMgr Showroom => HangerPlaneMgr.Instance;

    [Fact]
    public void AModelIsMadeOnceAndOnlyOneIsSeen()
    {
        SceneObject plane = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel)!;
        SceneObject missile = Showroom.CreateModelByPos(GoodsType.MISSILE_TYPE, Missile)!;
        Assert.False(plane.ActiveInHierarchy);
        Assert.True(missile.ActiveInHierarchy && Showroom.missileframeObj.Active);
        Assert.Same(plane, Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel));
        Assert.False(missile.ActiveInHierarchy || Showroom.missileframeObj.Active);
        plane.Destroy();
        Assert.NotSame(plane, Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel));
    }

    [Fact]
    public void TheEquippedPlaneCarriesItsArmsAndDropsThemAgain()
    {
        SceneObject plane = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel)!;
        SceneObject wing = plane.FindDeep(PlaneParts.MissileLeft)!, pylon = plane.FindDeep(PlaneParts.Special(1, 'A'))!;
        Assert.Equal(Missile.ToString(), Assert.Single(wing.Children).Name);
        SceneObject[] arms = [.. pylon.Children];
        Assert.Equal(3, arms.Length);

        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nPlaneId = Kestrel, nMisId = OtherMissile, nSpecId0 = Special };
        Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel);
        Assert.Equal(OtherMissile.ToString(), Assert.Single(wing.Children).Name);
        Assert.Equal(arms, pylon.Children);

        BasicPlaneProxy.Instance.curEquipedPlaneData = new() { nPlaneId = Kestrel, nMisId = OtherMissile };
        Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Kestrel);
        Assert.Empty(pylon.Children);

        SceneObject other = Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, Osprey)!;
        Assert.Empty(other.FindDeep(PlaneParts.Special(1, 'A'))!.Children);
    }

    [Fact]
    public void EachScreenHasAWayBack()
    {
        GameDataManager.planeInfoDic[Kestrel] = new() { nItemId = Kestrel, nLevel = 1 };
        foreach (string screen in (string[])[nameof(HangarMainView), nameof(HangarBeforeBattleView), nameof(HangarBattleView), nameof(PartMainView),
            nameof(PlaneLevelMainView), nameof(PlaneInfoMainView), nameof(HangarReformView), nameof(ChipBagView), nameof(BagView)])
        {
            Assert.True(UIWindowManager.Instance.OpenWindow(screen)!.BackButton is not null, screen);
        }
    }

    [Fact]
    public void WhatIsWatchedClosesBeforeItsScreen()
    {
        GameDataManager.planeInfoDic[Kestrel] = new() { nItemId = Kestrel, nLevel = 1 };
        BasicPlaneProxy.Instance.planeCfgDataDic[0] = BasicPlaneProxy.Instance.curEquipedPlaneData;
        var editor = UIWindowManager.Instance.OpenWindow<HangarBattleView>(null, PlaneEquipmentType.maneuverAct, 0);
        var pane = (Hangar.HangarBattleFrame)editor.ContentPane!;
        pane.ShowBtn.Click();
        Assert.True(pane.ManeuverActionShowInfo.Visible);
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
            float wheels = model.Position.Y - HangarHall.WheelHeight(plane.model) * model.Scale.Y;
            Assert.True(MathF.Abs(wheels) < 0.05f, $"the wheels of {plane.model} are {wheels:0.00} above the floor");
        }
    }

    [Fact]
    public void EveryKindOfThingCanBeShownAndAnUnknownOneIsSkipped()
    {
        foreach (Configs.itemData item in ItemMgr.Instance.tableData.mDataMap.Values)
        {
            var type = (GoodsType)item.type;
            SceneObject? shown = Showroom.CreateModelByPos(type, item.id);
            bool has = type is not (GoodsType.SPECIALSKILL_TYPE or GoodsType.PORTRAITS_TYPE or GoodsType.CURRENCY_TYPE or GoodsType.ITEM_TYPE);
            Assert.True(has == shown is { ActiveInHierarchy: true }, $"{type} {item.id}");
        }
        Assert.Null(Showroom.CreateModelByPos(GoodsType.PLANE_TYPE, 77));
        Assert.Null(Showroom.CreateModelByPos(GoodsType.SKIN_TYPE, 77));
    }

    [Fact]
    public void GlassStandsAFrameAfterThePictureForItWasTaken()
    {
        View view = stage.World.View;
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

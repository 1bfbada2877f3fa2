using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>The plane is built and painted, and a beginner's first battle begun, while the player still reads the first window.</summary>
public static class FirstModels
{
    /// <summary>Begins on other threads and waits for nothing.</summary>
    public static void WarmUp()
    {
        if (World.Current.Repeatable)
            return;
        _ = Build(Settings.LastPlaneModel.Value);
        // others see the menu first, and it can wait until then
        if (!Settings.TutorialDone.Value)
            BattleAhead.Prepare(PreFightInfo.Instance.TerrainName);
    }

    /// <summary>The paint follows as soon as the window has it.</summary>
    public static Task Build(string plane, int skin = 1)
    {
        View view = World.Current.View;
        view.SkinsAhead.UnionWith([PlaneSkins.Of(plane, skin), WornSheet.Skin]);
        return Task.Run(() => view.Watched ? PlaneModels.Get(plane).Prepare() : Task.CompletedTask);
    }

    /// <summary>The plane that stands in the hangar when the lobby opens.</summary>
    public static Task PrepareEquipped()
    {
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        if (PlaneConfigureMgr.Instance.tableData.Find(loadout.nPlaneId) is not { } row)
            return Task.CompletedTask;
        Settings.LastPlaneModel.Value = row.model;
        return Build(row.model, PlaneSkins.NumberOf(loadout.nSkin == 0 ? row.defaultSkinId : loadout.nSkin));
    }
}

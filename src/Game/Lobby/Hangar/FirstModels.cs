using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Prepares the models of the player's plane, and a beginner's first battle, while the first window is open.</summary>
public static class FirstModels
{
    /// <summary>Starts the work on other threads and returns at once.</summary>
    public static void WarmUp()
    {
        if (World.Current.Repeatable)
            return;
        _ = Build(Settings.LastPlaneModel.Value);
        // other players see the menu first, which prepares their battle
        if (!Settings.TutorialDone.Value)
            BattleAhead.Prepare(PreFightInfo.Instance.TerrainName);
    }

    /// <summary>Builds the model on another thread. The window renders the paint as soon as it can.</summary>
    public static Task Build(string plane, int skin = 1)
    {
        View view = World.Current.View;
        view.SkinsAhead.UnionWith([PlaneSkins.Of(plane, skin), WornSheet.Skin]);
        return Task.Run(() => view.Watched ? PlaneModels.Get(plane).Prepare() : Task.CompletedTask);
    }

    /// <summary>Prepares the plane that is in the hangar when the lobby opens.</summary>
    public static Task PrepareEquipped()
    {
        MSG_QX_PLANE_CFG_DATA_R loadout = BasicPlaneProxy.Instance.curEquipedPlaneData;
        if (PlaneConfigureMgr.Instance.tableData.Find(loadout.nPlaneId) is not { } row)
            return Task.CompletedTask;
        Settings.LastPlaneModel.Value = row.model;
        return Build(row.model, PlaneSkins.NumberOf(loadout.nSkin == 0 ? row.defaultSkinId : loadout.nSkin));
    }
}

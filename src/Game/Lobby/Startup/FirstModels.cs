using Saltwing.Game.Models;

namespace Saltwing.Game;

/// <summary>Planes are built and painted while the player still reads the first window.</summary>
public static class FirstModels
{
    const string FirstPlane = "kestrel";

    /// <summary>The one that stood in the hangar last.</summary>
    public static string Last => World.Current.Settings.GetText(SettingsKeys.LastPlaneModel, FirstPlane);

    /// <summary>Begins on other threads and waits for nothing.</summary>
    public static void WarmUp()
    {
        if (!World.Current.Repeatable)
            _ = PlaneModels.Prepare(Last);
    }

    /// <summary>The plane that stands in the hangar when the lobby opens.</summary>
    public static Task PrepareEquipped()
    {
        string id = BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId.ToString(CultureInfo.InvariantCulture);
        if (PlaneConfigureMgr.GetInst().GetPlaneCode(id) is not { } row)
            return Task.CompletedTask;
        World.Current.Settings.Set(SettingsKeys.LastPlaneModel, row.model);
        return PlaneModels.Prepare(row.model);
    }
}

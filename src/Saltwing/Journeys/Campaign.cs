using System.Collections;
using System.Globalization;
using qxmsg;
using Saltwing.Game;
using Saltwing.Tables;

namespace Saltwing.Journeys;

/// <summary>Takes a journey to any stage within seconds: wins all stages before it, puts on the equipment that it recommends, and begins it.</summary>
static class Campaign
{
    /// <summary>Longest wait for the server in seconds of real time, because the server needs them however fast the game runs.</summary>
    const float Patience = 60f;

    public static IEnumerator Begin(Traveller who, int stage)
    {
        if (GamestageMgr.Instance.tableData.Find(stage) is not { } wanted)
            throw new JourneyFailure($"there is no stage {stage}");
        yield return EnterMenu(who);
        yield return WinUntil(who, stage);
        yield return Wear(who, wanted.recommendLoadout);
        PreFightInfo.Instance.SetGameData(stage.ToString(CultureInfo.InvariantCulture));
        SceneMgr.EnterFightScene();
        yield return null;
    }

    /// <summary>Opens the main menu from any screen that the game shows after its start.</summary>
    static IEnumerator EnterMenu(Traveller who)
    {
        double end = who.World.Clock.Wall + 2 * Patience;
        while (who.Top is not MainMenuView)
        {
            string? button = who.Top switch
            {
                InitSceneWindow when who.Top.ContentPane?.FindDeep("startButton") is { IsShown: true } => "startButton",
                CommonRenameView => "okBtn",
                _ => null,
            };
            if (button is not null)
                yield return who.Touch(button);
            if (who.World.Clock.Wall > end)
                throw new JourneyFailure("the menu never opened");
            yield return null;
        }
    }

    static IEnumerator WinUntil(Traveller who, int stage)
    {
        for (int next = Rows.FirstStage; next < stage; next = StageRules.Next(next))
        {
            int won = next;
            BasicGameProxy.Instance.SendLogEvent(LogType.Stroy, won.ToString(CultureInfo.InvariantCulture));
            Requests.NetSendUpdateGameStage(won);
            double end = who.World.Clock.Wall + Patience;
            while (!GameDataManager.gameDataStageDic.ContainsKey(won))
            {
                if (who.World.Clock.Wall > end)
                    throw new JourneyFailure($"the server does not know of the victory in stage {won}");
                yield return null;
            }
        }
        // don't show the rewards for these stages
        BasicGameProxy.Instance._msg_qx_game_reward_list_r = null;
    }

    static IEnumerator Wear(Traveller who, string loadout)
    {
        int[] arms = [.. loadout.Split('|').Select(static id => int.Parse(id, CultureInfo.InvariantCulture))];
        MSG_QX_PLANE_CFG_DATA_R Own() => BasicPlaneProxy.Instance.curEquipedPlaneData;
        int slot = Own().nPos;
        // some missions bring a plane of their own
        bool borrowed = PlaneConfigureMgr.Instance.GetPlaneCode(arms[0].ToString(CultureInfo.InvariantCulture))?.planeType == (int)PlaneType.Transport;
        if (!borrowed)
            BasicPlaneProxy.Instance.SendPlaneCfgSetPlane(new() { nPos = slot, nPlaneId = arms[0] });
        BasicPlaneProxy.Instance.SendPlaneCfgSetMisid(new() { nPos = slot, nMisId = arms[1] });
        BasicPlaneProxy.Instance.SendPlaneCfgSetCanid(new() { nPos = slot, nCanId = arms[2] });
        double end = who.World.Clock.Wall + Patience;
        while (Own().nCanId != arms[2] || Own().nMisId != arms[1] || (Own().nPlaneId != arms[0] && !borrowed))
        {
            if (who.World.Clock.Wall > end)
                throw new JourneyFailure($"the player cannot wear {loadout}, only {Own().nPlaneId}|{Own().nMisId}|{Own().nCanId}");
            yield return null;
        }
    }
}

using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shows the seconds of a search for others, and whom it calls, in the menu and in a room.</summary>
public abstract class SearchClock : UiComponent
{
    public void StartMatchTimer()
    {
        (Alpha, Visible) = (1f, true);
        if (Root.Timers.Has(OnMatchTick))
            return;
        OnMatchTick();
        Root.Timers.Add(1f, 0, OnMatchTick);
    }

    public void StopMatchTimer()
    {
        (Alpha, Visible) = (0f, false);
        Root.Timers.Remove(OnMatchTick);
    }

    public override void Dispose()
    {
        Root.Timers.Remove(OnMatchTick);
        base.Dispose();
    }

    void OnMatchTick()
    {
        MSG_QX_FIGHT_ORD_TEAM_DATA_ADD_PIPEI_R search = BasicFightProxy.Instance._msg_qx_fight_ord_team_data_add_pipei_r;
        string text = search.nCalled switch { 0 => "menu/matching", 1 => "menu/callingOne", _ => "menu/calling" };
        Child<UiText>("txt_MatchTime").Text =
            I18n.Translate(text, GameDataManager.basicTeamDataInfo.SearchSeconds, search.nCalled == 1 ? search.strNick : search.nCalled);
    }
}

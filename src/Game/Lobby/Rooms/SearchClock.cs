using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Shows the duration of a search for opponents, in the menu and in a room.</summary>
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

    void OnMatchTick() =>
        Child<UiText>("txt_MatchTime").Text = I18n.Translate("menu/matching", GameDataManager.basicTeamDataInfo.SearchSeconds);
}

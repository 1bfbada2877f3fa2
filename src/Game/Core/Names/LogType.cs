namespace Saltwing.Game;

/// <summary>Kinds of events for the server's statistics.</summary>
public enum LogType
{
    GoBattleBtn = 1,
    PvpMode,
    StroyMode,
    SurvivalMode,
    RoomMode,
    ShopView,
    HangarView,
    GuideOutClick,
    AppResume,
    Guide,
    GuideEnd,
    Stroy,
    StroyWave,
    Active = 18,
    HangarBattle,
    CreateRole,
}

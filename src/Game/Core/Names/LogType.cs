namespace Saltwing.Game;

/// <summary>What the server's statistics count.</summary>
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

using Saltwing.Content.Tables.Rules;

namespace Saltwing.Content.Tables;

/// <summary>Rules that need more than one column. A new rule is a method in the class for its subject, and is listed here.</summary>
static class TableRules
{
    public static readonly Action<TableCheck>[] All =
    [
        AccountRules.Levels, AccountRules.Items, AccountRules.Words, AccountRules.Unlocks,
        PlaneRules.Catalogue, PlaneRules.Attributes, PlaneRules.Mastery,
        PartRules.Levels, PartRules.Chips, PartRules.Refit,
        WeaponRules.Arms, WeaponRules.Manoeuvres, WeaponRules.Specials, WeaponRules.Buffs,
        AiRules.Grades, AiRules.GroundAndSea, AiRules.Moves,
        StageRules.Chapters, StageRules.Stages, StageRules.Survival, StartRules.Points, StartRules.Lesson,
        WaveRules.Waves, WaveRules.Units, CallRules.Units, WaveRules.Dialogues, MissionRules.Missions, MissionRules.First, BossRules.Stages, PlaceRules.Units,
        LobbyRules.Modes, LobbyRules.Ranks, LobbyRules.Shop, LobbyRules.Tasks,
        EconomyRules.Shop, EconomyRules.Luck, EconomyRules.Activities, EconomyRules.Loadouts,
    ];
}

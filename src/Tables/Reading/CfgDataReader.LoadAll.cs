/*
 * Calls InitTable on a fixed list of table managers, so that their tables are requested at
 * start-up and not at first use. The calls add work to a queue, so the return of this method does
 * not mean that the tables are loaded. Managers left out, such as ChipPlanMgr, BattlePageMgr and
 * planeXpScoreMgr, are not part of this start-up work. A manager added here takes its place in the
 * queue from its place in the list.
 */
namespace Saltwing.Tables;

partial class CfgDataReader
{
    /// <summary>
    /// Loads all tables that the game needs from the start, in this order. Each is a separate action in the queue of the table set, so that
    /// start-up can show its progress. All other tables load when they are first used.
    /// </summary>
    public static void LoadAllTables()
    {
        LoginServerMgr.InitTable(false);
        PlayerArgsMgr.InitTable(false);
        AIComAgrsMgr.InitTable(false);
        AiActionParamMgr.InitTable(false);
        AiPlaneAttrMgr.InitTable(false);
        // This load throws when the table has no row, so an empty base table shows up at start-up
        // and not later as attributes of 0.
        PlayerPlaneBaseAttributeMgr.InitTable(false);
        // Its rows are differences from the base row requested just before; GetWithBase adds the
        // two.
        PlayerPlaneCustomAttrMgr.InitTable(false);
        WeaponComArgsMgr.InitTable(false);
        WeaponAttrMgr.InitTable(false);
        MultiMisAttrMgr.InitTable(false);
        ChainMisAttrMgr.InitTable(false);
        SpecialCanAttrMgr.InitTable(false);
        SpecialUAVMgr.InitTable(false);
        RocketShellMgr.InitTable(false);
        MisJamingAttrMgr.InitTable(false);
        FlameMisDataMgr.InitTable(false);
        InvisibleWeaponMgr.InitTable(false);
        OilEquipmentMgr.InitTable(false);
        AddMisEquipmentMgr.InitTable(false);
        HoverEquipmentMgr.InitTable(false);
        AntiInvisibleEquipMgr.InitTable(false);
        PlaneConfigureMgr.InitTable(false);
        TeamBuffDataMgr.InitTable(false);
        PlayerPlaneSettingMgr.InitTable(false);
        AIKeepDirMgr.InitTable(false);
        AIMoveStateMgr.InitTable(false);
        // This call and the one for Map_GuideDataMgr leave the parameter of InitTable at its
        // default, while the others pass false. Making them alike could change how these two load.
        GenPosMgr.InitTable();
        AAMissileAttrMgr.InitTable(false);
        AAGunAttrMgr.InitTable(false);
        Map_SurvivalDataMgr.InitTable(false);
        PvpMapParamMgr.InitTable(false);
        Map_GuideDataMgr.InitTable();
        BuffDataMgr.InitTable(false);
        ModeDataMgr.InitTable(false);
        NameConfigMgr.InitTable(false);
        MapDataMgr.InitTable(false);
        PayDataMgr.InitTable(false);
        PassiveSkillMgr.InitTable(false);
        StroyDataMgr.InitTable(false);
        ShipAttrMgr.InitTable(false);
        LockedTankMgr.InitTable(false);
        SubmarineAttrMgr.InitTable(false);
        RadarAttrMgr.InitTable(false);
        BuidingAttrMgr.InitTable(false);
        UAVAttrMgr.InitTable(false);
        LandmineAttrMgr.InitTable(false);
        MapStroyMgr.InitTable(false);
        MapStroyCombatMgr.InitTable(false);
        PlaneUpGradeMgr.InitTable(false);
        PlaneUpGradeAttrMgr.InitTable(false);
        PlaneSkinMgr.InitTable(false);
        GamestageMgr.InitTable(false);
        ChipMgr.InitTable(false);
        ChipAttrMgr.InitTable(false);
        ChipLevelMgr.InitTable(false);
        EquipmentMgr.InitTable(false);
        EquipmentAttrMgr.InitTable(false);
        GameChapterMgr.InitTable(false);
        BossPlaneAttrMgr.InitTable(false);
        StrongholdAttrMgr.InitTable(false);
        WarShipAttrMgr.InitTable(false);
        PassiveStroyMgr.InitTable(false);
        RankMgr.InitTable(false);
        LevelUpMgr.InitTable(false);
        ItemConfigMgr.InitTable(false);
        PlaneMasterMgr.InitTable(false);
        // PlaneLvMgr.Highest reads a row of parameterMagr, which comes after it here. That works
        // because the value is looked up at each use and not while this table loads.
        PlaneLvMgr.InitTable(false);
        parameterMagr.InitTable(false);
        SpecialWeaponMgr.InitTable(false);
        ManeuverActionMgr.InitTable(false);
        SurvivalStageMgr.InitTable(false);
        SurvivalModeMgr.InitTable(false);
        FunctionMgr.InitTable(false);
    }
}

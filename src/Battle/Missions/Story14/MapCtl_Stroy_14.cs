namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_14 : StoryMission;

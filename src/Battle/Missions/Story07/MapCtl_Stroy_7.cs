namespace Saltwing.Battle;

public sealed class MapCtl_Stroy_7 : StoryMission;
